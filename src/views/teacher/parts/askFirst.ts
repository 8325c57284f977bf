import { ask } from '@/utils/dialogs'

let latest = new AbortController()

/**
 * Asks before something is lost. On another screen it would read as a question about that one, and a second
 * press beside it is no answer. While the box is still on its way, the last press counts.
 */
export function askFirst(question: string) {
  latest.abort()
  latest = new AbortController()
  const { signal } = latest
  return ask(question, { closeOnHashChange: true, closeOnClickModal: false, signal })
}
