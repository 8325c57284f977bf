import type { Router } from 'vue-router'

const PAUSE = 2000

/** Fetches styles that did not come until they do. Vite itself asks for them once. */
function recoverStyles() {
  const retry = ({ target: link }: Event) => {
    if (link instanceof HTMLLinkElement && link.rel === 'stylesheet') {
      setTimeout(() => link.replaceWith(link.cloneNode()), PAUSE)
    }
  }
  // Such events do not bubble.
  window.addEventListener('error', retry, { capture: true })
}

/** Opens a screen whose code did not come, for want of a network, as soon as it does. */
export function recoverScreens(router: Router) {
  recoverStyles()
  const lost = new WeakSet<Error>()
  window.addEventListener('vite:preloadError', ({ payload }) => lost.add(payload))

  let timer: ReturnType<typeof setTimeout> | undefined
  router.onError((error: Error, to) => {
    if (!lost.has(error)) return
    clearTimeout(timer)
    timer = setTimeout(() => void router.push(to).catch(() => {}), PAUSE)
  })
  // The player may find another way meanwhile.
  router.afterEach((_to, _from, failure) => {
    if (!failure) clearTimeout(timer)
  })
}
