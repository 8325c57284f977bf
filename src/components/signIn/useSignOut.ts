import { useRouter } from 'vue-router'
import { useServerAction } from '../page/useServerAction'

/** Signs the user out, once the server agrees. No step back leads to the screen that was left. */
export function useSignOut({ logout }: { logout: () => Promise<unknown> }) {
  const router = useRouter()
  const { run } = useServerAction()

  return () =>
    run(async () => {
      await logout()
      await router.replace({ name: 'login' })
    })
}
