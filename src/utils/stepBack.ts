import type { Router } from 'vue-router'

/** One step back. A screen that the app was opened with has none before it: then it is `home`. */
export function stepBack(router: Router, home = '/') {
  const { location, state } = router.options.history
  if (state.back && state.back !== location) router.back()
  else void router.replace(home)
}
