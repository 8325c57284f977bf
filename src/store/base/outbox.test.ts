/*
 * Tests the outbox, which keeps each save on the device until the server has taken it, together
 * with the real delivery loop and persistence. A start builds the app from what localStorage
 * holds, so starting twice stands for a restart or a second tab. The faults decide how a save
 * ends, and the arrivals show what was sent and in which order. Pauses between attempts are driven
 * by a clock that moves only when a test moves it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { ServerFailure } from '@/utils/serverFailure'
import { deliver } from './deliveries'
import { useOutbox } from './outbox'
import { createPersistence } from './persistence'

/**
 * Mocks are set up before the imports run, so the object that this one reads has to be hoisted
 * with it. It is not reset between tests; they only add to it.
 */
const time = vi.hoisted(() => ({ now: 0 }))
vi.mock('@/utils/hiddenTime', () => ({ clock: () => time.now }))

const KEY = 'app'
const lost = new ServerFailure('', { isLost: true })
const stumbled = new ServerFailure('', { isLost: true, response: { status: 500, data: null } })
const givenUp = new ServerFailure('', { isLost: true, response: { status: 504, data: null } })
const refused = new ServerFailure('no such homework', { code: 1 })

/** All that arrives at the server, in order; `faults` says which saves fail, and how: some without end. */
let arrivals: string[]
/**
 * An error is thrown, a promise that never settles leaves the save without a reply, and a missing
 * entry lets it through.
 */
let faults: Record<string, Error | Promise<never> | undefined>

async function serve(name: string) {
  // Noted before the fault strikes, so failed attempts count as arrivals too.
  arrivals.push(name)
  const fault = await faults[name]
  if (fault) throw fault
  return `${name} saved`
}

beforeEach(() => {
  // Also gives back the real date, which one test moves ahead.
  vi.useRealTimers()
  localStorage.clear()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  arrivals = []
  faults = {}
})

/** The app as it starts with what is on the device. */
function start(name = 'an') {
  const persistence = createPersistence(KEY)
  const user = ref(name)
  const outbox = useOutbox(persistence, user, {
    homework: ({ answers }: { answers: string[] }) => serve(answers.join()),
    // The inner call runs first, so a stage arrives as two requests: 'stars', then for 9 'stage 9,
    // stars saved'. If the stars fail, the stage itself does not go out.
    stage: async (right: number) => serve(`stage ${right}, ${await serve('stars')}`),
  })
  persistence.persist({ systemLocalStore: ref(true), outbox: outbox.savedEntries })
  persistence.share({ outbox: outbox.savedEntries })
  const sendWaiting = () => deliver(outbox.waiting(), () => user.value)
  const sendDue = (isOccasion = false) => deliver(outbox.due(isOccasion), () => user.value)
  return { ...outbox, user, sendWaiting, sendDue }
}

it('keeps a save from before its first request until it is taken, for its own user', async () => {
  const answers = ['1', '2']
  const first = start()
  const saving = first.save('homework', { answers })
  // Nothing has been awaited yet: the save must be on the device before its request can be lost.
  expect(localStorage.getItem(KEY)).toContain('"answers":["1","2"]')
  // The caller changes its own array while the save is under way. The outbox must send what it was
  // given, so '1,2' is still expected.
  answers.pop()
  expect(await saving).toBe('1,2 saved')
  expect(first.entries.value).toEqual([])

  faults['3'] = lost
  await expect(first.save('homework', { answers: ['3'] })).rejects.toBe(lost)
  faults = {}
  arrivals = []
  // The entry belongs to 'an', so another user finds nothing to send.
  expect(await start('bo').sendWaiting()).toEqual([])
  const again = start()
  // Two rounds at once must share one request, hence the single '3' among the arrivals.
  await Promise.all([again.sendWaiting(), again.sendWaiting()])
  expect(await start().sendWaiting()).toEqual([])
  expect(arrivals).toEqual(['3'])
})

it('sends the saves of one thing in their order', async () => {
  const { save, sendWaiting, entries } = start()
  const put = (answer: string) => save('homework', { answers: [answer] }, 'part 7')
  faults = { a: lost }
  const both = [put('a'), put('b')]
  // The second save fails with the error of the first without having been sent, as it may not
  // overtake it.
  for (const saving of both) await expect(saving).rejects.toBe(lost)
  expect(arrivals).toEqual(['a'])

  faults = {}
  await Promise.all([put('c'), sendWaiting()])
  expect(arrivals).toEqual(['a', 'a', 'b', 'c'])
  expect(entries.value).toEqual([])
})

it.each([
  ['refuses', refused, 0],
  ['stumbles over', stumbled, 1],
])('passes an older save that the server %s for more than a minute', async (_, no, count) => {
  const { save, sendDue, waiting, entries } = start()
  const put = (answer: string) => save('homework', { answers: [answer] }, 'part 7')
  faults = { a: no }
  await expect(put('a')).rejects.toBe(no)
  await expect(put('b')).rejects.toBe(no)
  // Both saves are still kept, yet a refused one counts 0 here and one that met a 500 counts 1.
  expect(waiting(false)).toHaveLength(count)
  // The steps of 1, 2, 4, 8, 16 and 32 seconds make 63. The last check that 'b' is held back comes
  // after 31, so it goes out in the step that passes the minute.
  for (let seconds = 1; seconds < 60; seconds *= 2) {
    expect(arrivals).not.toContain('b')
    time.now += seconds * 1000
    await sendDue()
  }
  expect(arrivals.at(-1)).toBe('b')
  expect(entries.value).toEqual([])
})

it('gives up no save for a newer one that has not arrived either', async () => {
  const { save, sendDue } = start()
  faults = { a: stumbled, b: stumbled }
  for (const answer of ['a', 'b']) {
    await expect(save('homework', { answers: [answer] }, 'part 7')).rejects.toBe(stumbled)
  }
  // These steps add up to 1023 seconds, far beyond the minute after which a newer save may pass.
  // As 'b' fails too, 'a' has to be kept, and both go out in their order at the end.
  for (let seconds = 1; seconds < 600; seconds *= 2) {
    time.now += seconds * 1000
    await sendDue()
  }
  faults = {}
  time.now += 600_000
  await sendDue()
  expect(arrivals.slice(-2)).toEqual(['a', 'b'])
})

it('leaves a save alone only while the server may still be at it', async () => {
  const { save } = start()
  const put = (name: string) => save('homework', { answers: [name] }, name)
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  faults = { offline: lost, cut: lost, 'given up': givenUp }
  for (const [name, fault] of Object.entries(faults)) {
    await expect(put(name)).rejects.toBe(fault)
    // Only the first save fails while the device is offline. That one cannot have reached the
    // server, so it may go out again at once; the others may still be in work there.
    isOnline.mockReturnValue(true)
  }
  faults.unheard = new Promise(() => {})
  void put('unheard')
  await vi.waitFor(() => expect(arrivals).toContain('unheard'))
  // The app is closed before the last reply.
  const { sendDue } = start()
  faults = {}
  arrivals = []
  for (const isOccasion of [false, true]) await sendDue(isOccasion)
  expect(arrivals).toEqual(['offline'])
  // Moves the date alone, not the mocked clock: ten seconds by the date are enough to release the
  // saves whose fate was unknown.
  vi.setSystemTime(Date.now() + 10_000)
  await sendDue()
  expect(arrivals).toEqual(['offline', 'cut', 'given up', 'unheard'])
})

it('asks again about what was refused: last, after growing pauses, and when there is an occasion', async () => {
  const first = start()
  faults = { a: refused, b: refused }
  for (const name of ['a', 'b']) {
    await expect(first.save('homework', { answers: [name] }, name)).rejects.toBe(refused)
  }
  const { save, sendDue, entries } = start()
  faults = { ...faults, c: stumbled }
  await expect(save('homework', { answers: ['c'] }, 'c')).rejects.toBe(stumbled)
  arrivals = []
  time.now += 1000
  // Only 'c' is due by time. The occasion below brings 'a' and 'b' as well, after 'c'; their
  // repeated refusal adds no outcome, so the result is again a single false.
  expect(await sendDue()).toEqual([false])
  expect(await sendDue(true)).toEqual([false])
  expect(arrivals).toEqual(['c', 'c', 'a', 'b'])

  // However often somebody looks, the pauses alone make a refusal last.
  for (let count = 0; count < 20; count++) await sendDue(true)
  // The mocked clock stood still during the twenty rounds, so the counts must not have grown with
  // them.
  expect(entries.value.map(({ refusals }) => refusals)).toEqual([1, 1, 2])
  faults = {}
  time.now += 1000
  expect(await sendDue()).toEqual([true, true, true])
})

it('counts every run of a stage, and completes it when it goes out', async () => {
  const { save, sendWaiting } = start()
  faults = { stars: lost }
  await expect(save('stage', 8)).rejects.toBe(lost)
  faults = {}
  // The newer run goes out although the older one still waits: runs saved without a name for their
  // thing neither replace nor hold up one another.
  await save('stage', 9)
  expect(await sendWaiting()).toEqual([true])
  const sent = arrivals.filter((name) => name !== 'stars')
  expect(sent).toEqual(['stage 9, stars saved', 'stage 8, stars saved'])
})

/** Hands what is on the device to all tabs, as the browser does it for the others. */
function tellTabs(newValue = localStorage.getItem(KEY)) {
  // A browser fires this event only in the other tabs. Here all starts share one window, so the
  // sender hears it too.
  window.dispatchEvent(new StorageEvent('storage', { key: KEY, newValue }))
}

it('sends nothing again that a tab brings back which has started meanwhile', async () => {
  const { save, sendWaiting } = start()
  faults = { a: lost }
  await expect(save('homework', { answers: ['a'] })).rejects.toBe(lost)
  const before = localStorage.getItem(KEY)
  faults = {}
  expect(await sendWaiting()).toEqual([true])
  // The old text still lists the save that has been taken since. Taking it over unchecked would
  // send it twice.
  tellTabs(before)
  expect(await sendWaiting()).toEqual([])
})

it('loses nothing that another tab of the app has left here', async () => {
  const tab = start()
  const other = start()
  faults = { a: lost }
  await expect(tab.save('homework', { answers: ['a'] })).rejects.toBe(lost)
  // The other tab started before 'a' was saved. It has to take it over now, or its own save of 'b'
  // would write a list without it.
  tellTabs()
  await other.save('homework', { answers: ['b'] })
  faults = {}
  expect(await start().sendWaiting()).toEqual([true])
  expect(arrivals).toEqual(['a', 'b', 'a'])
})

it('starts with a broken entry among others', async () => {
  const entry = { user: 'an', kind: 'homework', data: { answers: ['1'] } }
  // The first three are dropped without an outcome. The fourth has a kind that every plain object
  // inherits as a property, so it must not pass for a known one: it yields false and does not hold
  // up the good entry.
  const saved = { outbox: [null, 7, {}, { ...entry, kind: 'constructor' }, entry] }
  localStorage.setItem(KEY, JSON.stringify(saved))
  expect(await start().sendWaiting()).toEqual([false, true])
})
