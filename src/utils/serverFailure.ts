interface Details {
  /** The reply's code, when the server refused. */
  code?: unknown
  /** The reply, when there was one with an HTTP error status. */
  response?: { status: number; data: unknown }
}

/**
 * Why a server call failed. It carries neither the request nor its headers: what is written to
 * the console must not hold a token or a password.
 */
export class ServerFailure extends Error {
  readonly code: unknown
  readonly response: Details['response']

  constructor(message: string, { code, response }: Details = {}) {
    super(message)
    this.name = 'ServerFailure'
    this.code = code
    this.response = response
  }

  /** The sign-in has expired and the sign-in screen is on its way: nothing is left to say. */
  get signedOut() {
    return this.response?.status === 401
  }
}
