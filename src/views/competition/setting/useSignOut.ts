import { onScopeDispose, ref } from 'vue'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { host } from '@/utils/host'

/** Signs the player out. Answers to contests go first; who would leave some behind is asked. */
export function useSignOut() {
  const store = useCompetitionStore()
  const { run } = useServerAction()
  /** How many answers have stayed here, while the player is asked about them. */
  const left = ref(0)

  /** A contest may call the player away while answers are sent. Then nobody is signed out. */
  const calledAway = new Promise<undefined>((resolve) => {
    onScopeDispose(() => resolve(undefined))
  })

  async function leave() {
    await store.logout()
    host().showLogin()
  }

  const logoutHandle = () =>
    run(async () => {
      const count = await Promise.race([store.handInAnswers(), calledAway])
      if (count === 0) await leave()
      else left.value = count ?? 0
    })

  return { left, logoutHandle, signOut: () => run(leave) }
}
