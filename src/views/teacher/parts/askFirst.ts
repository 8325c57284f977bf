import { ask } from '@/utils/dialogs'

/**
 * Asks before something is lost. On another screen it would read as a question about that one, and a second
 * press beside it is no answer.
 */
export const askFirst = (question: string) =>
  ask(question, { closeOnHashChange: true, closeOnClickModal: false })
