import { range } from 'es-toolkit'
import type { Fault } from '../../sandbox/control/faults'
import type { Service } from '../fixtures'
import type { Device } from './device'
import type { Journal } from './journal'
import type { Dice } from './plan'

const HOUR = 3_600_000

/**
 * Paths of calls: those that may fail for some time, those that an app lives on, and those that save what
 * cannot be done again.
 */
export interface Calls {
  any: readonly string[]
  vital: readonly string[]
  saves: readonly string[]
  /** Where all of them begin. */
  servers: readonly string[]
  /** What their server says when it does not do something. */
  refusal: unknown
}

interface Scene {
  service: Service
  calls: Calls
  device: Device
  dice: Dice
  journal: Journal
  /** Whether every confirmed answer has arrived. */
  isAllThere(): boolean
}

/** Begins something that goes wrong, and gives what ends it. */
export type Trouble = (scene: Scene) => Promise<(() => Promise<unknown>) | void>

const ofContest = (calls: string) =>
  calls.split(' ').map((call) => `/api/competitionPlayer/${call}`)

export const contestCalls: Calls = {
  any: [...ofContest('answer answer startAnswering finishAnswering questions training '), '/api/'],
  servers: ['/api/'],
  vital: ofContest('info poll questions startAnswering answer finishAnswering'),
  saves: ofContest('answer startAnswering finishAnswering training/save'),
  refusal: { code: '1', msg: '系统繁忙' },
}

async function disturb({ service }: Scene, faults: Fault[]) {
  for (const fault of faults) await service.disturb(fault, '')
  return service.endFaults
}

/** Calls that fail: a few of them, or all for some time. */
const failing =
  (faultFrom: (scene: Scene) => Omit<Fault, 'path'>): Trouble =>
  async (scene) => {
    const { calls, dice } = scene
    const path = dice.pick(calls.any)
    return disturb(scene, [{ path, times: dice.pick([1, 2, 5, undefined]), ...faultFrom(scene) }])
  }

/** What a server says that has too much to do, in turn. */
const STUMBLES: readonly Omit<Fault, 'path'>[] = [
  { status: 500 },
  { envelope: { code: '500', msg: '系统繁忙' } },
  { status: 429 },
  { drop: 'before' },
  { delay: 500, drop: 'after' },
]

export const networkTroubles: Record<string, Trouble> = {
  busy: (scene) =>
    disturb(
      scene,
      scene.calls.vital.flatMap((path) =>
        STUMBLES.map((fault) => ({ path, isInTurn: true, ...fault })),
      ),
    ),
  late: failing(({ dice }) => ({ delay: dice.between(100, 12_000) })),
  stumbling: failing(() => ({ envelope: { code: '500', msg: '系统繁忙' } })),
  refused: failing(({ calls }) => ({ envelope: calls.refusal })),
  renewed: failing(() => ({ status: 404 })),
  broken: failing(({ dice }) => ({ status: dice.pick([500, 502, 503]) })),
  cutBefore: failing(() => ({ drop: 'before' })),
  cutAfter: failing(() => ({ drop: 'after' })),
  async restart({ service }) {
    await service.stop()
    return service.start
  },
  async offline({ device }) {
    await device.setOffline(true)
    return () => device.setOffline(false)
  },
}

/** How saves end in turn: well, or refused for now, or done though their replies are lost. */
const saveEnding = ({ calls, dice }: Scene): Omit<Fault, 'path'> =>
  dice.pick([
    {},
    {},
    { envelope: calls.refusal },
    { status: 404 },
    { drop: 'silently' },
    { drop: 'after', delay: dice.between(100, 12_000) },
    // The server is done by the time at which an app may ask it what it has.
    { status: dice.pick([502, 504]), actsAfter: dice.between(100, 8000) },
  ])

/** Saves are rare: these last until the next ones, or the end of the play. */
const saveTroubles: Record<string, Trouble> = {
  async saves(scene) {
    await scene.service.endFaults()
    const faults = scene.calls.saves.flatMap((path) =>
      range(6).map(() => ({ path, isInTurn: true, ...saveEnding(scene) })),
    )
    await disturb(scene, faults)
  },
}

/** Every reply takes long. */
const slowness: Record<string, Trouble> = {
  slow(scene) {
    const delay = scene.dice.pick([4000, 11_000])
    return disturb(
      scene,
      scene.calls.servers.map((path) => ({ path, delay })),
    )
  },
}

/** What is wrong with the way to the server, by the seed, and how long it may stay so. */
export const lineOf = (seed: number) =>
  [
    { kinds: networkTroubles, patience: 40 },
    { kinds: slowness, patience: 400 },
    { kinds: networkTroubles, patience: 40 },
    { kinds: saveTroubles, patience: 100 },
  ][seed % 4]

export const tabletTroubles: Record<string, Trouble> = {
  reload: ({ device }) => device.reload(),
  killed: ({ device }) => device.kill(),
  asleep: ({ device, dice }) => device.sleep(dice.between(1, 300) * 1000),
  async wrongClock({ device, dice }) {
    const error = dice.pick([-HOUR, HOUR])
    await device.setClock(error)
    return () => device.setClock(-error)
  },
  full: ({ device }) => device.fillStorage(),
}

/** With no place for an answer on the tablet, its way to the server has to be free. */
export const storageTroubles: Record<string, Trouble> = {
  ...tabletTroubles,
  async fullAndKilled({ device, isAllThere }) {
    const makeRoom = await device.fillStorage()
    return async () => {
      if (isAllThere()) await device.kill()
      await makeRoom()
    }
  },
}

/** One trouble after another. Each begins, and ends, within so many turns. */
export function createTroubles(kinds: Record<string, Trouble>, patience: number, scene: Scene) {
  const { dice, journal } = scene
  const names = Object.keys(kinds)
  let end: Awaited<ReturnType<Trouble>>
  let turns = dice.between(1, patience)
  /** How long it waits to strike at the moment of an answer. */
  let watch = 0

  async function calm() {
    await end?.()
    end = undefined
  }

  return {
    calm,
    async turn(isAnswered: boolean) {
      turns -= 1
      if (turns > 0 || (turns > -watch && !isAnswered)) return
      turns = dice.between(1, patience)
      watch = dice.pick([0, 20])
      if (end) {
        journal.note('the trouble is over')
        return calm()
      }
      const name = dice.pick(names)
      journal.note(`TROUBLE: ${name}`)
      end = await kinds[name](scene)
    },
  }
}
