import type { Router } from 'vue-router'
import { LostFile } from '@/utils/files'

const PAUSE = 2000

/** Opens a screen whose code did not come, for want of a network, as soon as it does. */
export function recoverScreens(router: Router) {
  let timer: ReturnType<typeof setTimeout> | undefined
  router.onError((error: unknown, to) => {
    if (!(error instanceof LostFile)) return
    clearTimeout(timer)
    timer = setTimeout(() => void router.push(to).catch(() => {}), PAUSE)
  })
  // The player may find another way meanwhile.
  router.afterEach((_to, _from, failure) => {
    if (!failure) clearTimeout(timer)
  })
}
