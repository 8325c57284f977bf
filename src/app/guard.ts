import type { RouteLocationNormalized, Router } from 'vue-router'
import type { FrontEnd } from './frontEnd'
import { beforeLeavingDialog } from '@/utils/dialogs'
import type { AppStore } from '@/utils/host'

/** Asks before a route is left that wants it so. */
const beforeRedirectConfirm = (
  _newpath: RouteLocationNormalized,
  oldpath: RouteLocationNormalized,
) => (oldpath.meta.beforeRedirectConfirm ? beforeLeavingDialog() : Promise.resolve(true))

/** The side menu shows unless the route hides it. */
const setVisibleMenuBar = (store: AppStore, newpath: RouteLocationNormalized) =>
  store.SET_RT_CTL_VISIBLE_ASIDE?.(!newpath.meta.invisibleAside)

/** The check that every navigation passes, the first one of the page included. */
export function validateLogin(
  { isContest, signIn }: Pick<FrontEnd, 'isContest' | 'signIn'>,
  store: AppStore,
  router: Router,
) {
  router.beforeEach(async (to, from) => {
    // Somebody whom the server has signed out can save nothing on that page any more.
    if (store.token && !(await beforeRedirectConfirm(to, from))) return false

    const isSignIn = signIn.routes.includes(String(to.name))
    if (store.token && isSignIn) return signIn.home
    const isOpen = isSignIn || signIn.openRoutes.includes(String(to.name))
    if (!store.token && !isOpen && router.hasRoute('login')) return { name: 'login' }
    if (!isContest) setVisibleMenuBar(store, to)
    return true
  })
}
