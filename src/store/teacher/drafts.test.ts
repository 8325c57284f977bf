/*
 * Exercises form drafts through the whole teacher store and `localStorage`. A new Pinia stands for
 * a fresh start of the app or for another tab, an effect scope for a screen, and stopping that
 * scope for leaving it. The tests follow a draft from the save, through the screen that takes it
 * over, to the drop that removes it. Those about sending use fake timers, because a sender counts
 * as alive only by the clock.
 */
import { delay } from 'es-toolkit'
import { createPinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { storageKey as key, useTeacherStore } from '.'
import { isSending } from './drafts'

type Store = ReturnType<typeof useTeacherStore>

/** The app as it starts with what is on the device. */
const start = () => useTeacherStore(createPinia())

/**
 * The name of a draft is fixed from the user when a form opens, so a test signs in before it opens
 * one.
 */
function signIn(store: Store, account: string) {
  store.SET_TOKEN(`token of ${account}`)
  store.SET_USERINFO({ userInfo: { account } })
}

/** A screen with a form of one field. */
function open(store: Store) {
  // `keepDraft` watches the token inside this scope. Once the scope stops, a sign-out saves
  // nothing of the form.
  const screen = effectScope()
  const tasks = ref<string[]>([])
  const isSent = ref(false)
  screen.run(() => store.keepDraft('form', { tasks }, () => !isSent.value))
  return { tasks, isSent, leave: () => screen.stop() }
}

beforeEach(() => {
  // Drafts outlive a store here, so what one test left would fill in the forms of the next.
  localStorage.clear()
  vi.useRealTimers()
})

it('gives a half-filled form back to its own teacher, once', () => {
  const store = start()
  signIn(store, 't01')
  const form = open(store)
  form.tasks.value.push('sums')
  // The sign-out has to come before the leaving: the watcher saves at the moment the token
  // empties, and a stopped scope has no watcher any more.
  store.LOGOUT()
  form.leave()

  const later = start()
  signIn(later, 't02')
  const other = open(later)
  expect(other.tasks.value).toEqual([])
  other.leave()
  later.LOGOUT()

  // Starts while the draft still lies on the device, so this tab holds it too when `later` takes
  // it over.
  const otherTab = start()
  signIn(later, 't01')
  const again = open(later)
  expect(again.tasks.value).toEqual(['sums'])
  again.leave()
  expect(open(later).tasks.value).toEqual([])
  // Another tab, which saves its whole state, has heard of it.
  window.dispatchEvent(new StorageEvent('storage', { key, newValue: localStorage.getItem(key) }))
  otherTab.LOGOUT()
  expect(localStorage.getItem(key)).not.toContain('sums')
})

it('keeps nothing of a form that was sent or left', () => {
  const store = start()
  signIn(store, 't01')
  // Two ways to save nothing at the sign-out: one screen is still there but no longer unfinished,
  // the other is unfinished but its watcher is gone.
  const [sent, left] = [open(store), open(store)]
  for (const form of [sent, left]) form.tasks.value.push('sums')
  sent.isSent.value = true
  left.leave()
  store.LOGOUT()
  signIn(store, 't01')
  expect(open(store).tasks.value).toEqual([])
})

it('gives a form to the last screen that has taken it over', () => {
  const store = start()
  signIn(store, 't01')
  const tasks = ref(['sums'])
  const former = effectScope().run(() => store.openDraft('form', { tasks }, () => true))!
  expect(former.save()).toBe(true)

  const taken = ref<string[]>([])
  const later = effectScope().run(() => store.openDraft('form', { tasks: taken }, () => true))!
  later.takeOver(later.others()[0])
  expect(taken.value).toEqual(['sums'])
  // `former` has saved before and finds no draft under its holder, which tells it that the form
  // was taken over. Saving again would bring back a second copy.
  expect([former.save(), later.save()]).toEqual([false, true])
  later.drop()
  expect([former.save(), former.others()]).toEqual([false, []])
})

it('tells other screens for how long a form is being sent', async () => {
  vi.useFakeTimers()
  const store = start()
  signIn(store, 't01')
  const [sender, other] = [1, 2].map(() =>
    effectScope().run(() => store.openDraft('form', {}, () => true))!,
  )
  const isSent = () => other.others().some(isSending)
  void sender.whileSending(
    () => delay(60_000),
    () => 1,
  )
  // The sender renews its claim every 2.5 seconds, the last time at 50 seconds, so it now holds
  // until 60. Ten seconds later nothing is left of it; with the clock an hour back, far more than
  // ten seconds seem left, which does not count either.
  await vi.advanceTimersByTimeAsync(50_000)
  expect(isSent()).toBe(true)
  // The app is gone, or the clock was put back.
  vi.setSystemTime(Date.now() + 10_000)
  expect(isSent()).toBe(false)
  vi.setSystemTime(Date.now() - 3_600_000)
  expect(isSent()).toBe(false)
})

// The numbers are the milliseconds of sending, the pieces left and the milliseconds waited. A
// negative length sends for that long and then keeps the draft, as a failure does; zero ends at
// once and keeps it too.
it.each([
  ['waits until all of a form is out', 6000, 0, 6000],
  ['has waited long enough after ten seconds', 60_000, 3, 10_000],
  ['hears that the sending has failed', -6000, 3, 6000],
  ['is not held up by what lies there since yesterday', 0, 0, 0],
])('a teacher who leaves %s', async (_, length, unsent, wait) => {
  vi.useFakeTimers()
  const store = start()
  signIn(store, 't01')
  const screen = effectScope().run(() => store.openDraft('form', {}, () => true))!
  async function send() {
    await delay(Math.abs(length))
    if (length > 0) screen.drop()
  }
  // `whileSending` clears its claim without saving. This save makes the end visible to
  // `awaitForm`, which looks again only when the drafts change and would otherwise wait for its
  // timeout.
  void screen.whileSending(send, () => 3).then(() => length <= 0 && screen.save())
  // Lets a sending of no length end before the waiting begins.
  await vi.advanceTimersByTimeAsync(0)

  const begin = Date.now()
  const told = store.awaitForm('form').then((count) => [count, Date.now() - begin])
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await told).toEqual([unsent, wait])
  store.LOGOUT()
  signIn(store, 't02')
  expect(await store.awaitForm('form')).toBe(0)
})
