import type { Router } from 'vue-router'
import { BlockedFile, LostFile } from '@/utils/files'
import { renewPage } from '@/utils/page'

const PAUSE = 2000

/**
 * Opens a screen whose code did not come, for want of a network, as soon as it does. Where this page
 * won't get it any more, it is loaded anew.
 */
export function recoverScreens(router: Router) {
  let timer: ReturnType<typeof setTimeout> | undefined
  router.onError((error: unknown, to) => {
    if (!(error instanceof LostFile)) return
    clearTimeout(timer)
    const tryAgain = () => (error instanceof BlockedFile ? renewPage() : router.push(to))
    timer = setTimeout(() => void tryAgain().catch(() => {}), PAUSE)
  })
  // The player may find another way meanwhile.
  router.afterEach((_to, _from, failure) => {
    if (!failure) clearTimeout(timer)
  })
}
