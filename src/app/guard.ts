import {
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationNormalized,
  type Router,
} from 'vue-router'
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
  const isSignIn = ({ name }: RouteLocationNormalized) => signIn.routes.includes(String(name))
  /** Whether the page is closed to them until they sign in. */
  const isBarred = (to: RouteLocationNormalized) =>
    !store.token &&
    !isSignIn(to) &&
    !signIn.openRoutes.includes(String(to.name)) &&
    router.hasRoute('login')

  router.beforeEach(async (to, from) => {
    // Somebody whom the server has signed out can save nothing on that page any more.
    if (store.token && !(await beforeRedirectConfirm(to, from))) return false

    if (store.token && isSignIn(to)) return signIn.home
    if (isBarred(to)) return { name: 'login' }
    if (!isContest) setVisibleMenuBar(store, to)
    return true
  })

  // Who presses the open page's own button on the way to the sign-in breaks it off, and would stay.
  router.afterEach((to, _from, failure) => {
    const isThere = isNavigationFailure(failure, NavigationFailureType.duplicated)
    if (isThere && isBarred(to)) void router.replace({ name: 'login' })
  })
}
