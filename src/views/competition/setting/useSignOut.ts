import { onScopeDispose, ref } from 'vue'
import { useServerAction } from '@/components/common/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { host } from '@/utils/host'

/** Signs the player out. Answers to contests go first; who would leave some behind is asked. */
export function useSignOut() {
  const store = useCompetitionStore()
  const { run } = useServerAction()
  /** How many answers have stayed here, while the player is asked about them. */
  const left = ref(0)

  /** A contest may call the player away while answers are sent. */
  let isHere = true
  onScopeDispose(() => {
    isHere = false
  })

  const signOut = () =>
    run(async () => {
      await store.logout()
      host().showLogin()
    })

  async function logoutHandle() {
    await run(async () => {
      left.value = await store.handInAnswers()
    })
    if (left.value === 0 && isHere) await signOut()
  }

  return { left, logoutHandle, signOut }
}
