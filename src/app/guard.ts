import type { RouteLocationNormalized, Router } from 'vue-router'
import { beforeLeavingDialog } from '@/utils/dialogs'
import type { AppStore } from '@/utils/host'

/** Asks before a route is left that wants it so. */
export const beforeRedirectConfirm = (
  _newpath: RouteLocationNormalized,
  oldpath: RouteLocationNormalized,
) => (oldpath.meta.beforeRedirectConfirm ? beforeLeavingDialog() : Promise.resolve(true))

/** The side menu shows unless the route hides it. */
export const setVisibleMenuBar = (store: AppStore, newpath: RouteLocationNormalized) =>
  store.SET_RT_CTL_VISIBLE_ASIDE(!newpath.meta.invisibleAside)

/** The check that every navigation passes, the first one of the page included. */
export function validateLogin(store: AppStore, router: Router) {
  const isContest = !router.hasRoute('student') && !router.hasRoute('teacher')

  router.beforeEach(async (to, from) => {
    if (!(await beforeRedirectConfirm(to, from))) return false

    const signedIn = Boolean(store.token)
    if (isContest) {
      const isSignIn = to.name === 'login' || to.name === 'index'
      return isSignIn && signedIn ? '/competition/info' : true
    }
    if (to.name !== 'login' && !signedIn) return { name: 'login' }
    if (to.name === 'login' && signedIn) return '/'
    setVisibleMenuBar(store, to)
    return true
  })
}
