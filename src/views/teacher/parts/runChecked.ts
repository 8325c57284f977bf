import type { useServerAction } from '@/components/page/useServerAction'
import { toast } from '@/utils/toast'

interface Checked {
  /** What the user has to mend first. */
  flaw: () => string | false | undefined
  act: () => Promise<unknown>
  failText?: string
}

/** Asks the server once nothing is missing. While another operation runs, nothing happens at all. */
export async function runChecked(
  { lockUp, run }: ReturnType<typeof useServerAction>,
  { flaw, act, failText }: Checked,
): Promise<boolean> {
  if (lockUp.value) return false
  const text = flaw()
  if (!text) return run(act, failText)
  toast('warning', text)
  return false
}
