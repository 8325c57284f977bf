import type { Router } from 'vue-router'

/** One step back. A page that the app was opened with has none before it: then it is `home`. */
export function stepBack(router: Router, home = '/') {
  if (router.options.history.state.back) router.back()
  else void router.replace(home)
}
