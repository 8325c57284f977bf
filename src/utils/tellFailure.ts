import { ServerFailure } from './serverFailure'
import { toast, type ToastOptions } from './toast'

/** Shows why something failed, unless the sign-in screen is already on its way. */
export function tellFailure(error: unknown, { kind = 'error', ...options }: FailureOptions = {}) {
  if (error instanceof ServerFailure && error.signedOut) return
  toast(kind, error instanceof Error ? error.message : '', options)
}

type FailureOptions = ToastOptions & { kind?: 'error' | 'warning' }
