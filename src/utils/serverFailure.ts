interface Details {
  /** The reply's code, when the server refused. */
  code?: unknown
  /** The reply, when there was one with an HTTP error status. */
  response?: { status: number; data: unknown }
  /** The HTTP client has shown the failure, or leads to the sign-in screen. */
  told?: boolean
  /** The server itself has not answered: it or the network is gone or overrun, or a hall's portal replied. */
  isLost?: boolean
}

/**
 * Why a server call failed. It carries neither the request nor its headers: what is written to
 * the console must not hold a token or a password.
 */
export class ServerFailure extends Error {
  readonly code: unknown
  readonly response: Details['response']
  readonly told: boolean
  readonly isLost: boolean

  constructor(message: string, { code, response, told = false, isLost = false }: Details = {}) {
    super(message)
    this.name = 'ServerFailure'
    this.code = code
    this.response = response
    this.told = told
    this.isLost = isLost
  }
}

/** The server has looked at the call and said no; a lost connection or a broken server says nothing. */
export const isRefusal = (error: unknown) => error instanceof ServerFailure && !error.isLost

/** Other calls, too, would fail now. A 500 may be the fault of one call alone. */
export const isOutage = (error: unknown) =>
  error instanceof ServerFailure && error.isLost && error.response?.status !== 500
