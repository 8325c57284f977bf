import { useTimeoutFn } from '@vueuse/core'
import { useRouter, type RouteRecordRaw } from 'vue-router'
import { loadMessageBox } from '@/utils/dialogs'

/** The first screen comes first, with its pictures and fonts. */
const DELAY = 3000

/** Loads the code of all screens in advance: the network may be gone when a player needs them. */
export function useScreensAhead() {
  const { routes } = useRouter().options

  async function loadScreens(routes: readonly RouteRecordRaw[]) {
    for (const { component, children = [] } of routes) {
      if (typeof component === 'function') await (component as () => Promise<unknown>)()
      await loadScreens(children)
    }
  }

  const { start } = useTimeoutFn(async () => {
    try {
      await loadMessageBox()
      await loadScreens(routes)
    } catch (error) {
      console.error('Not all screens could be loaded in advance:', String(error))
      start()
    }
  }, DELAY)
}
