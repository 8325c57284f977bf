import type { Account } from './school'

export interface SchoolCall {
  query: Record<string, string>
  body: unknown
  token: string
  /** Gives the caller a token in the reply's header. */
  sendToken(token: string): void
}

/**
 * Calls on one subject, each under its method and path. What a function returns is the reply's `data`; a
 * `Refusal` that it throws is the whole reply.
 */
export interface GroupCalls {
  open?: Record<string, (call: SchoolCall) => unknown>
  /** Calls that need a token of the group. */
  signedIn?: Record<string, (call: SchoolCall & { user: Account }) => unknown>
}
