import { useCompetitionStore } from '@/store/competition'
import { copyText } from '@/utils/clipboard'
import { toast } from '@/utils/toast'

const SLICE_LENGTH = 1000
/** The device's code, which the bridge calls `uuid`, is all that an ordered sign-in takes. */
const SECRETS = [
  'token',
  'password',
  'accountList',
  'accountName',
  'cosCredentials',
  'device_code',
  'uuid',
]
/** What is asked, and what is read aloud of it. A paper is on the device before it begins. */
const PAPER = ['questions', 'trainCacheTts']
const LEFT_OUT = [...SECRETS, ...PAPER]

/**
 * The state as text, without anything that would let its reader sign in, fetch files or know a question.
 * Answers that wait are there: somebody may be looking for a lost one.
 */
const diagnosticText = (state: object) =>
  JSON.stringify(state, (field, value: unknown) => (LEFT_OUT.includes(field) ? undefined : value))

/**
 * Copies the app's state for those who look for a fault, one slice a tap: the chats in which it
 * is sent on cut long messages.
 */
export function useDiagnosticCopy() {
  const store = useCompetitionStore()
  let textCount = 0

  async function copyHandle() {
    const text = diagnosticText(store.$state)
    if (textCount >= text.length) {
      toast('success', 'copied: over')
      return
    }
    const slice = text.slice(textCount, textCount + SLICE_LENGTH)
    textCount += slice.length
    const note = `${textCount} / ${text.length}`
    try {
      await copyText(slice)
      toast('success', `copied: ${note}`, { duration: 10_000, customClass: 'myMsg' })
    } catch (error) {
      toast('error', `Failed to copy: ${String(error)}`)
    }
  }

  return { copyHandle }
}
