import { ServerFailure } from './serverFailure'
import { toast, type ToastOptions } from './toast'

interface FailureOptions extends ToastOptions {
  kind?: 'error' | 'warning'
  /** What has failed. It is shown when the error gives the user no reason. */
  text?: string
}

/**
 * Our own errors hold a sentence for the user; those of the browser and of libraries do not. That of a
 * time that has run out is a `DOMException`, though it bears the name of ours.
 */
function reasonIn(error: unknown): string {
  if (error instanceof ServerFailure) return error.isUnexplained ? '' : error.message
  const isOurs =
    error instanceof Error && error.name === 'Error' && !(error instanceof DOMException)
  if (isOurs) return error.message
  console.error('An operation has failed:', error)
  return ''
}

/** Shows why something failed, unless the user knows already. `onClose` runs in either case. */
export function tellFailure(
  error: unknown,
  { kind = 'error', text, ...options }: FailureOptions = {},
) {
  const failure = error instanceof ServerFailure ? error : undefined
  if (failure?.told) options.onClose?.()
  else toast(kind, reasonIn(error) || text || (failure?.message ?? ''), options)
}
