import { useTimeoutFn } from '@vueuse/core'
import { useRouter, type RouteRecordRaw } from 'vue-router'
import { loadMessageBox } from '@/utils/dialogs'

/** The first screen comes first, with its pictures and fonts. */
const DELAY = 3000

/**
 * Loads the code of all screens and practice modes in advance. When a player needs them, the network
 * may be gone, or the server may have a newer version and this one's files no more.
 */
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
      const { loadModes } = await import('@/components/practice/modes')
      await loadModes()
    } catch (error) {
      console.error('Not all screens could be loaded in advance:', String(error))
      start()
    }
  }, DELAY)
}
