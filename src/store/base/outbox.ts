import { delay } from 'es-toolkit'
import { computed, shallowRef, type Ref } from 'vue'
import { ownEntry } from '@/utils/ownEntry'
import { inOneTab } from '@/utils/oneTab'
import { isFinal, isOutage, isStumble, ServerFailure } from '@/utils/serverFailure'
import { joinSends, type Delivery } from './deliveries'
import type { Persistence } from './persistence'
import { isRecord } from './stateParts'

/** Something that a user has done, until the server has saved it. */
export interface Entry {
  user: string
  /** Names the function that sends it. */
  kind: string
  data: unknown
  /** What it is a save of, where a newer save takes its place: a homework part, for one. */
  thing?: string
  /** The server has refused it for good. It waits for an occasion to ask once more. */
  isRefused?: boolean
}

/**
 * The functions that send entries, by kind. One that needs more than the entry holds, such as a table of
 * the server, asks for it each time: the entry stays as it was.
 */
type Senders = Record<string, (data: never) => Promise<unknown>>

/** How often the server may stumble over a save before newer ones of its thing pass it. */
const TRIES = 3
const PAUSE = 500

/**
 * Keeps on the device what the server has to save. Saves of one thing go out in their order. The app
 * says when what waits is sent once more: it hands `waiting` to `deliver`.
 */
export function useOutbox<All extends Senders>(
  { mutation }: Persistence,
  /** Whose saves are made and sent now. */
  user: Readonly<Ref<string>>,
  senders: All,
  /** Reads an entry that another version has stored. */
  restore: (saved: Record<string, unknown>) => unknown = (saved) => saved,
) {
  const entries = shallowRef<Entry[]>([])
  const stumbles = new WeakMap<Entry, number>()
  /** What this tab has sent, as texts. A tab that was just starting may bring it back. */
  const taken = new Set<string>()

  /** The waiting saves of what an entry saves, oldest first. */
  const savesLike = ({ user, kind, thing }: Entry) =>
    entries.value.filter((one) => one.user === user && one.kind === kind && one.thing === thing)

  function olderThan(entry: Entry) {
    const saves = entry.thing === undefined ? [] : savesLike(entry)
    return saves.slice(0, Math.max(saves.indexOf(entry), 0))
  }

  /** The latest save of a thing takes those before it along; after it, they would undo it. */
  const isLatest = (entry: Entry) =>
    entry.thing === undefined ? entries.value.includes(entry) : savesLike(entry).at(-1) === entry

  const add = mutation((entry: Entry) => {
    entries.value = [...entries.value, entry]
  })
  const drop = mutation((entry: Entry) => {
    const done = [entry, ...olderThan(entry)]
    for (const one of done) taken.add(JSON.stringify(one))
    entries.value = entries.value.filter((one) => !done.includes(one))
  })

  const markRefused = mutation((entry: Entry) => {
    entry.isRefused = true
    entries.value = [...entries.value]
  })

  /** Whether a save that newer ones wait for is worth another try: once they are taken, it is lost. */
  function isWorthAnother(older: Entry, error: unknown) {
    const count = (stumbles.get(older) ?? 0) + 1
    stumbles.set(older, count)
    return isStumble(error) && count < TRIES
  }

  async function sendBefore(entry: Entry, older: Entry): Promise<void> {
    let isAnotherDue = false
    try {
      await send(older)
    } catch (error) {
      if (isOutage(error)) throw error
      console.error(`The server did not take an earlier ${older.kind}:`, String(error))
      isAnotherDue = isWorthAnother(older, error)
    }
    if (isAnotherDue) await delay(PAUSE)
    if (user.value !== entry.user) throw new ServerFailure('The user has left', { told: true })
    if (isAnotherDue && entries.value.includes(older)) await sendBefore(entry, older)
  }

  async function post(entry: Entry, hasWaited: boolean) {
    // Another tab has sent it: there is no reply.
    if (hasWaited && !entries.value.includes(entry)) return
    try {
      const sendIt = ownEntry(senders, entry.kind)
      if (!sendIt) throw new ServerFailure('Another version has stored it')
      const reply = await sendIt(entry.data as never)
      drop(entry)
      return reply
    } catch (error) {
      if (isFinal(error) && !entry.isRefused) markRefused(entry)
      throw error
    }
  }

  async function submit(entry: Entry) {
    const older = olderThan(entry).at(-1)
    if (older) await sendBefore(entry, older)
    return inOneTab(`${entry.user}/${entry.kind}/${entry.thing}`, (hasWaited) =>
      post(entry, hasWaited),
    )
  }

  const { send } = joinSends(submit)

  /** Puts a save on the device, so that several are there before the first request. */
  function put<Kind extends keyof All & string>(
    kind: Kind,
    data: Parameters<All[Kind]>[0],
    thing?: string,
  ) {
    // A copy, just as a restart would find it: the caller may go on with its own.
    const copy: unknown = JSON.parse(JSON.stringify(data))
    const entry: Entry = { user: user.value, kind, data: copy, thing }
    add(entry)
    /** Sends it. */
    return () => send(entry) as Promise<Awaited<ReturnType<All[Kind]>>>
  }

  return {
    entries,
    /**
     * The entries for `persist` and `share`: what comes from the device is brought into form. What is
     * here already stays itself, for it may be under way.
     */
    savedEntries: computed({
      get: () => entries.value,
      set(saved: unknown[]) {
        const known = new Map(entries.value.map((entry) => [JSON.stringify(entry), entry]))
        const restored = saved.filter(isRecord).map(restore) as Entry[]
        entries.value = restored.flatMap((entry) => {
          const text = JSON.stringify(entry)
          return known.get(text) ?? (taken.has(text) ? [] : entry)
        })
      },
    }),

    put,

    /** Hands over what was saved under a name by which a user was known for want of a better one. */
    rename: mutation((name: string, better: string) => {
      for (const entry of entries.value) if (entry.user === name) entry.user = better
      entries.value = [...entries.value]
    }),

    /** Sends a save that is on the device by then. Resolves with the reply; after a failure it waits. */
    save: async <Kind extends keyof All & string>(
      kind: Kind,
      data: Parameters<All[Kind]>[0],
      thing?: string,
    ) => put(kind, data, thing)(),

    /** What the present user's earlier saves have left here, with or without those that were refused. */
    waiting: (withRefused = true) =>
      entries.value
        .filter((entry) => entry.user === user.value && isLatest(entry))
        .filter((entry) => withRefused || !entry.isRefused)
        .map((entry): Delivery => ({
          what: `a ${entry.kind}`,
          isWaiting: () => isLatest(entry),
          send: () => send(entry),
        })),
  }
}
