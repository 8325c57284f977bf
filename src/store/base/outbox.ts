import { partition } from 'es-toolkit'
import { computed, shallowRef, type Ref } from 'vue'
import { ownEntry } from '@/utils/ownEntry'
import { inOneTab } from '@/utils/oneTab'
import { uuid2 } from '@/utils/random'
import { isFinal, isOutage, ServerFailure } from '@/utils/serverFailure'
import { joinSends, userHasLeft, type Delivery } from './deliveries'
import type { Persistence } from './persistence'
import { pauseAfter, useTurns, type Refusable } from './refusals'
import { isRecord } from './stateParts'

/** Something that a user has done, until the server has saved it. `refusals` counts stumbles too. */
export interface Entry extends Refusable {
  id: string
  user: string
  /** Names the function that sends it. */
  kind: string
  data: unknown
  /** What it is a save of, where a newer save takes its place: a homework part, for one. */
  thing?: string
  /** The server has looked at it and said no. It may say yes another time. */
  isRefused?: boolean
  /** The time of day at which the server may last have begun with it. */
  sentAt?: number
}

/**
 * The functions that send entries, by kind. One that needs more than the entry holds, such as a table of
 * the server, asks for it each time: the entry stays as it was. `isFirst`: the server can't have it yet.
 */
type Senders = Record<string, (data: never, isFirst: boolean) => Promise<unknown>>

/** Milliseconds for which a server may still be at a save whose reply nobody waits for any more. */
const LATENESS = 10_000

/** A gateway waits no longer for its server, which may have begun only now. */
const isGivenUp = (error: unknown) =>
  error instanceof ServerFailure && [502, 504].includes(Number(error.response?.status))

/** The server has said no to a save for so long that newer ones of its thing go past it. */
const isStubborn = ({ refusals = 0 }: Entry) => pauseAfter(refusals) > 60_000

/**
 * Keeps on the device what the server has to save. Saves of one thing go out in their order. The app
 * says when what waits is sent once more: it hands `due`, or `waiting`, to `deliver`.
 */
export function useOutbox<All extends Senders>(
  { mutation }: Persistence,
  /** Whose saves are made and sent now. */
  user: Readonly<Ref<string>>,
  senders: All,
  /** Reads an entry that another version has stored. */
  restore: (saved: Record<string, unknown>) => object = (saved) => saved,
) {
  const entries = shallowRef<Entry[]>([])
  /** What this tab has sent. A tab that was just starting may bring it back. */
  const taken = new Set<string>()
  const turns = useTurns()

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
  /** What has arrived takes along the older ones that it has gone past. */
  const drop = mutation((entry: Entry) => {
    const done = [entry, ...olderThan(entry)]
    for (const { id } of done) taken.add(id)
    entries.value = entries.value.filter((one) => !done.includes(one))
  })

  /** Without a network nothing leaves the device. */
  const noteStart = mutation((entry: Entry) => {
    if (navigator.onLine) entry.sentAt = Date.now()
  })
  /** A connection that breaks stops no server: only one that has answered is done. */
  const noteFailure = mutation((entry: Entry, error: unknown) => {
    if (isGivenUp(error)) entry.sentAt = Date.now()
    if (isOutage(error)) return
    entry.sentAt = 0
    // What has gone out ahead of its turn is not refused for good the sooner.
    if (!entry.refusals || turns.next([entry])) entry.refusals = (entry.refusals ?? 0) + 1
    entry.isRefused ||= isFinal(error)
    turns.noteRefusal()
    entries.value = [...entries.value]
  })

  async function sendBefore(older: Entry) {
    try {
      await send(older)
    } catch (error) {
      if (isOutage(error) || !isStubborn(older)) throw error
      console.error(`The server does not take an earlier ${older.kind}:`, String(error))
    }
  }

  async function post(entry: Entry, isFirst: boolean) {
    if (user.value !== entry.user) throw userHasLeft()
    const sendIt = ownEntry(senders, entry.kind)
    if (!sendIt) throw new ServerFailure('Another version has stored it')
    const reply = await sendIt(entry.data as never, isFirst)
    drop(entry)
    return reply
  }

  async function submit(entry: Entry, isFirst = false) {
    noteStart(entry)
    try {
      const older = olderThan(entry).at(-1)
      if (older) await sendBefore(older)
      return await inOneTab(`${entry.user}/${entry.kind}/${entry.thing}`, async (hasWaited) => {
        // Another tab may have sent it: there is no reply.
        if (!hasWaited || entries.value.includes(entry)) return post(entry, isFirst)
      })
    } catch (error) {
      noteFailure(entry, error)
      throw error
    }
  }

  const { send } = joinSends(submit)

  const deliveryOf = (entry: Entry): Delivery => ({
    what: `a ${entry.kind}`,
    isWaiting: () => isLatest(entry),
    send: () => send(entry),
    refusals: entry.isRefused ? entry.refusals : 0,
  })

  /** What the present user's earlier saves have left here; what was refused, apart. */
  const ownEntries = () =>
    partition(
      entries.value.filter((entry) => entry.user === user.value && isLatest(entry)),
      (entry) => !entry.isRefused,
    )

  /** The server can't be at it any more. The device's clock may have been put right. */
  const isIdle = ({ sentAt = 0 }: Entry) => Math.abs(Date.now() - sentAt) >= LATENESS

  /** Puts a save on the device, so that several are there before the first request. */
  function put<Kind extends keyof All & string>(
    kind: Kind,
    data: Parameters<All[Kind]>[0],
    thing?: string,
  ) {
    // A copy, just as a restart would find it: the caller may go on with its own.
    const copy: unknown = JSON.parse(JSON.stringify(data))
    const entry: Entry = { id: uuid2(), user: user.value, kind, data: copy, thing }
    add(entry)
    /** Sends it. */
    return () => send(entry, true) as Promise<Awaited<ReturnType<All[Kind]>>>
  }

  /** An entry as the device has it. One that is here already stays itself, for it may be under way. */
  function takeOver(saved: Record<string, unknown>) {
    const entry = { id: JSON.stringify(saved), ...restore(saved) } as Entry
    const own = entries.value.find(({ id }) => id === entry.id)
    return own ? Object.assign(own, { ...entry, data: own.data }) : entry
  }

  return {
    entries,
    /** The entries for `persist` and `share`: what comes from the device is brought into form. */
    savedEntries: computed({
      get: () => entries.value,
      set(saved: unknown[]) {
        entries.value = saved
          .filter(isRecord)
          .map(takeOver)
          .filter(({ id }) => !taken.has(id))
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

    /** All that waits, with or without what was refused. */
    waiting: (withRefused = true) => {
      const [others, refused] = ownEntries()
      return [...others, ...(withRefused ? refused : [])].map(deliveryOf)
    },

    /**
     * What may go out by itself: nothing that the server may still be at. What was refused comes last, and
     * has its turns; `isOccasion`: all of it is asked about now.
     */
    *due(isOccasion = false) {
      const [others, refused] = ownEntries()
      yield* others.filter(isIdle).map(deliveryOf)
      if (isOccasion) return yield* refused.filter(isIdle).map(deliveryOf)
      const next = () => turns.next(ownEntries()[1].filter(isIdle))
      for (let entry = next(); entry; entry = next()) yield deliveryOf(entry)
    },
  }
}
