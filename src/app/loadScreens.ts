import type { RouteRecordRaw } from 'vue-router'

/**
 * Loads the code of all screens, one after another, once there is time: later ones must not need a
 * network that may be gone by then.
 */
export async function loadScreens(routes: readonly RouteRecordRaw[]) {
  for (const { component, children = [] } of routes) {
    try {
      if (typeof component === 'function') await (component as () => Promise<unknown>)()
    } catch (error) {
      console.error('A screen cannot be loaded in advance:', String(error))
      return
    }
    await loadScreens(children)
  }
}
