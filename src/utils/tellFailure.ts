import { ServerFailure } from './serverFailure'
import { toast, type ToastOptions } from './toast'

/** Shows why something failed, unless the user knows already. `onClose` runs in either case. */
export function tellFailure(error: unknown, { kind = 'error', ...options }: FailureOptions = {}) {
  if (error instanceof ServerFailure && error.told) options.onClose?.()
  else toast(kind, error instanceof Error ? error.message : '', options)
}

type FailureOptions = ToastOptions & { kind?: 'error' | 'warning' }
