interface Details {
  /** The reply's code, when the server refused. */
  code?: unknown
  /** The reply, when there was one with an HTTP error status. */
  response?: { status: number; data: unknown }
  /** The HTTP client has shown the failure, or leads to the sign-in screen. */
  told?: boolean
  /** The server itself has not answered: it or the network is gone or overrun, or a hall's portal replied. */
  isLost?: boolean
  /** The time for the call has run out, here or at a gateway. The server may be at it still. */
  isLate?: boolean
  /** The server has refused without a word. Who made the call knows more than the message says. */
  isUnexplained?: boolean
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
  readonly isLate: boolean
  readonly isUnexplained: boolean

  constructor(message: string, details: Details = {}) {
    super(message)
    const { code, response, told = false, isUnexplained = false } = details
    const { isLost = false, isLate = false } = details
    this.name = 'ServerFailure'
    this.code = code
    this.response = response
    this.told = told
    this.isLost = isLost
    this.isLate = isLate
    this.isUnexplained = isUnexplained
  }
}

/** The same failure in words of the app. */
export const reworded = (error: unknown, text: string) =>
  error instanceof ServerFailure
    ? new ServerFailure(text, { ...error, isUnexplained: false })
    : new Error(text, { cause: error })

/** Gives a failure without a reason, which would leave the user wondering, the text for it. */
export const withReason = (error: unknown, text: string) =>
  error instanceof ServerFailure && (error.isUnexplained || !error.message)
    ? reworded(error, text)
    : error

/** By these codes a server says that the sign-in has expired; others answer with the status 401. */
export const SIGNED_OUT_CODES: unknown[] = [50008, 50012, 50014]

const isSignedOut = ({ code, response }: ServerFailure) =>
  response?.status === 401 || SIGNED_OUT_CODES.includes(code)

/**
 * The server has looked at the call and said no. A lost connection or a broken server says nothing, and
 * after an expired sign-in the same call works once the user is back.
 */
export const isRefusal = (error: unknown) =>
  error instanceof ServerFailure && !error.isLost && !isSignedOut(error)

/** The server has stumbled over this call, and says so by its status or in the envelope. */
export const isStumble = (error: unknown) =>
  error instanceof ServerFailure && String(error.code ?? error.response?.status) === '500'

/** The server has answered, and has done nothing of what was asked. Any other failure leaves that open. */
export const isNotDone = (error: unknown) =>
  error instanceof ServerFailure && !error.isLost && !isStumble(error)

/** The call needs more time than it had. */
export const isLate = (error: unknown) => error instanceof ServerFailure && error.isLate

/** Nothing gets through: other calls, too, would fail now. */
export const isOutage = (error: unknown) =>
  error instanceof ServerFailure && !isStumble(error) && !isRefusal(error)

/** The same call would be refused again. */
export const isFinal = (error: unknown) => isRefusal(error) && !isStumble(error)
