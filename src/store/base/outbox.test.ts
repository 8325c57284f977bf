import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { ServerFailure } from '@/utils/serverFailure'
import { deliver } from './deliveries'
import { useOutbox } from './outbox'
import { createPersistence } from './persistence'

const KEY = 'app'
const lost = new ServerFailure('', { isLost: true })
const stumbled = new ServerFailure('', { isLost: true, response: { status: 500, data: null } })
const refused = new ServerFailure('no such homework', { code: 1 })

/** All that arrives at the server, in order; `faults` says which saves fail, and how. */
let arrivals: string[]
let faults: Record<string, Error | undefined>

async function serve(name: string) {
  arrivals.push(name)
  await Promise.resolve()
  if (faults[name]) throw faults[name]
  return `${name} saved`
}

beforeEach(() => {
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
    stage: async (right: number) => serve(`stage ${right}, ${await serve('stars')}`),
  })
  persistence.persist({ systemLocalStore: ref(true), outbox: outbox.savedEntries })
  persistence.share({ outbox: outbox.savedEntries })
  const sendWaiting = () => deliver(outbox.waiting(), () => user.value)
  return { ...outbox, user, sendWaiting }
}

it('keeps a save from before its first request until it is taken, for its own user', async () => {
  const answers = ['1', '2']
  const first = start()
  const saving = first.save('homework', { answers })
  expect(localStorage.getItem(KEY)).toContain('"answers":["1","2"]')
  answers.pop()
  expect(await saving).toBe('1,2 saved')
  expect(first.entries.value).toEqual([])

  faults['3'] = lost
  await expect(first.save('homework', { answers: ['3'] })).rejects.toBe(lost)
  faults = {}
  arrivals = []
  expect(await start('bo').sendWaiting()).toEqual([])
  const again = start()
  await Promise.all([again.sendWaiting(), again.sendWaiting()])
  expect(await start().sendWaiting()).toEqual([])
  expect(arrivals).toEqual(['3'])
})

it('sends the saves of one thing in their order; what a newer one has replaced is dropped', async () => {
  const { save, sendWaiting, entries } = start()
  const put = (answer: string) => save('homework', { answers: [answer] }, 'part 7')

  faults = { a: lost }
  const both = [put('a'), put('b')]
  for (const saving of both) await expect(saving).rejects.toBe(lost)
  expect(arrivals).toEqual(['a'])

  faults = { a: refused, b: refused }
  expect(await sendWaiting()).toEqual([false])
  faults = { a: refused }
  arrivals = []
  const newest = put('c')
  await Promise.all([newest, sendWaiting()])
  expect(arrivals).toEqual(['a', 'b', 'c'])
  expect(entries.value).toEqual([])
})

it('passes an older save only when the server stumbles over it again and again', async () => {
  vi.useFakeTimers()
  const { save, entries } = start()
  const put = (answer: string) => save('homework', { answers: [answer] }, 'part 7')
  faults = { a: stumbled }
  await expect(put('a')).rejects.toBe(stumbled)

  const second = put('b')
  await vi.advanceTimersByTimeAsync(100)
  expect(arrivals).toEqual(['a', 'a'])
  faults = {}
  await vi.runAllTimersAsync()
  expect(await second).toBe('b saved')
  expect(arrivals).toEqual(['a', 'a', 'a', 'b'])

  faults = { c: stumbled }
  await expect(put('c')).rejects.toBe(stumbled)
  const last = put('d')
  await vi.runAllTimersAsync()
  expect(await last).toBe('d saved')
  expect(entries.value).toEqual([])
  vi.useRealTimers()
})

it('never sends an old save of a thing while a newer one is under way', async () => {
  const { save, sendWaiting } = start()
  faults = { a: refused }
  await expect(save('homework', { answers: ['a'] }, 'part 7')).rejects.toBe(refused)
  const newer = save('homework', { answers: ['b'] }, 'part 7')
  await vi.waitFor(() => expect(arrivals).toEqual(['a', 'a', 'b']), { interval: 0 })
  faults = {}
  await Promise.all([newer, sendWaiting()])
  expect(arrivals).toEqual(['a', 'a', 'b'])
})

it('counts every run of a stage, and completes it when it goes out', async () => {
  const { save, sendWaiting } = start()
  faults = { stars: lost }
  await expect(save('stage', 8)).rejects.toBe(lost)
  faults = {}
  await save('stage', 9)
  expect(await sendWaiting()).toEqual([true])
  const sent = arrivals.filter((name) => name !== 'stars')
  expect(sent).toEqual(['stage 9, stars saved', 'stage 8, stars saved'])
})

/** Hands what is on the device to all tabs, as the browser does it for the others. */
function tellTabs(newValue = localStorage.getItem(KEY)) {
  window.dispatchEvent(new StorageEvent('storage', { key: KEY, newValue }))
}

it('sends nothing again that a tab brings back which has started meanwhile', async () => {
  const { save, sendWaiting } = start()
  faults = { a: lost }
  await expect(save('homework', { answers: ['a'] })).rejects.toBe(lost)
  const before = localStorage.getItem(KEY)
  faults = {}
  expect(await sendWaiting()).toEqual([true])
  tellTabs(before)
  expect(await sendWaiting()).toEqual([])
})

it('loses nothing that another tab of the app has left here', async () => {
  const tab = start()
  const other = start()
  faults = { a: lost }
  await expect(tab.save('homework', { answers: ['a'] })).rejects.toBe(lost)
  tellTabs()
  await other.save('homework', { answers: ['b'] })
  faults = {}
  expect(await start().sendWaiting()).toEqual([true])
  expect(arrivals).toEqual(['a', 'b', 'a'])
})

it('starts with a broken entry among others', async () => {
  const entry = { user: 'an', kind: 'homework', data: { answers: ['1'] } }
  const saved = { outbox: [null, 7, {}, { ...entry, kind: 'constructor' }, entry] }
  localStorage.setItem(KEY, JSON.stringify(saved))
  expect(await start().sendWaiting()).toEqual([false, true])
})
