/*
 * Runs `validateLogin` on a real router with its history in memory, and checks where a navigation
 * ends up. `open` builds router and store afresh for each case, and its `goTo` gives the path that
 * is open afterwards, whether the navigation was let through, redirected or refused.
 */
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { beforeLeavingDialog } from '@/utils/dialogs'
import type { AppStore } from '@/utils/host'
import type { FrontEnd } from './frontEnd'
import { validateLogin } from './guard'

// The dialog's functions become mocks, so no test waits for an answer from a person.
vi.mock('@/utils/dialogs')

/**
 * For this front end `index` belongs to the sign-in, so somebody with a token is led away from it;
 * for the student below it is an ordinary page.
 */
const contest = { routes: ['login', 'index'], openRoutes: ['terms'], home: '/page' }
const student = { routes: ['login'], openRoutes: [], home: '/page' }

function open(signIn: FrontEnd['signIn'], token: string) {
  const page = { component: {} }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/login', name: 'login', ...page },
      { path: '/index', name: 'index', ...page },
      { path: '/terms', name: 'terms', ...page },
      { path: '/page', name: 'page', ...page },
      { path: '/exercise', meta: { beforeRedirectConfirm: true }, ...page },
      { path: '/wide', meta: { invisibleAside: true }, ...page },
    ],
  })
  const SET_RT_CTL_VISIBLE_ASIDE = vi.fn()
  // The guard reads the token anew on each navigation, so a test signs somebody out by emptying it
  // here.
  const store = { token, SET_RT_CTL_VISIBLE_ASIDE } as unknown as AppStore & { token: string }
  // The contest is recognised by identity: a copy of `contest` would count as a student's front
  // end.
  validateLogin({ isContest: signIn === contest, signIn }, store, router)
  const place = () => router.currentRoute.value.path
  const goTo = async (path: string) => {
    await router.push(path)
    return place()
  }
  return { store, goTo, place, menu: SET_RT_CTL_VISIBLE_ASIDE }
}

it.each([
  ['contestant', contest, 'token', '/index', '/page'],
  ['contestant', contest, '', '/index', '/index'],
  ['contestant', contest, '', '/terms', '/terms'],
  ['contestant', contest, '', '/page', '/login'],
  ['student', student, 'token', '/index', '/index'],
  ['student', student, 'token', '/login', '/page'],
  ['student', student, '', '/page', '/login'],
])('leads a %s, %o, with the token "%s" from %s to %s', async (_, signIn, token, path, place) => {
  expect(await open(signIn, token).goTo(path)).toBe(place)
})

it('asks before an exercise is left, but nobody who has been signed out', async () => {
  const { store, goTo } = open(student, 'token')
  // The answer stays "no" for the whole test. The second navigation gets through because the guard
  // doesn't ask without a token.
  vi.mocked(beforeLeavingDialog).mockResolvedValue(false)
  await goTo('/exercise')
  expect(await goTo('/page')).toBe('/exercise')
  store.token = ''
  expect(await goTo('/login')).toBe('/login')
})

it('leads to the sign-in though the page that is open is pressed again on the way', async () => {
  const { store, goTo, place } = open(student, 'token')
  await goTo('/page')
  store.token = ''
  // Not awaited, so that this navigation is still on its way when the next one starts.
  const way = goTo('/login')
  // Pressing the open page is a duplicate, which also cancels the way to `/login`. The guard's
  // `afterEach` sees that the page is barred without a token, and starts the way again.
  await goTo('/page')
  await way
  // That second start is not awaited by the guard, so the path has to be polled.
  await vi.waitFor(() => expect(place()).toBe('/login'))
})

it('hides the side menu on the routes that want it so', async () => {
  const { goTo, menu } = open(student, 'token')
  await goTo('/wide')
  await goTo('/page')
  // One call for each navigation: hidden on `/wide`, and shown again on `/page`, whose route says
  // nothing about the menu.
  expect(menu.mock.calls).toEqual([[false], [true]])
})
