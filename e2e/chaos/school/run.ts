/*
 * Plays an app of the school, as students on two tablets or a teacher on one, against a sandbox
 * server while troubles break in, and returns the faults with the story of the run. The seed sets
 * up the school and the tablets; after that a turn is repeated in which the player acts, the
 * troubles take their turn, and the tablets and the server move on in time. Once the player is
 * done, the troubles are calmed and quiet turns follow until nothing is waiting or the turns run
 * out. The player's own reckoning comes last and is added to the faults of the story.
 */
import { setTimeout as sleep } from 'node:timers/promises'
import type { Group, School } from '../../../sandbox/school/school'
import { createWorld } from '../../../sandbox/world'
import { createService } from '../../fixtures'
import { openDevice } from '../device'
import { createJournal, createStory, type Journal } from '../journal'
import { diceFor } from '../plan'
import { pressAround } from '../presses'
import { createServerTime } from '../serverTime'
import {
  createTroubles,
  lineOf,
  networkTroubles,
  storageTroubles,
  tabletTroubles,
  type Calls,
  type Trouble,
} from '../troubles'
import { createStudents } from './students'
import { createTasks } from './tasks'
import { createTeacher } from './teacher'
import type { Player, Surroundings } from './user'

interface App {
  frontEnd: string
  calls: Calls
  groupOf(school: School): Group
  /** Of the tablets on which it is used. */
  tabletNames: readonly string[]
  createPlayer(school: School, tablets: readonly Surroundings[]): Player
  /** What those who press everything leave alone, since they do it of their own will. */
  spared: string
}

/**
 * A space at the end gives an empty last call, so the bare path joins the list: 'homework through
 * ' becomes the path with homework, the path with through, and the path alone. A call named twice
 * stays in the list twice.
 */
const below = (path: string, calls: string) => calls.split(' ').map((call) => path + call)

/** What the calls of both apps have in common. */
const OF_SERVER = {
  servers: ['/school/', '/drills'],
  refusal: { code: 1, data: null, msg: '系统繁忙' },
}

const student: App = {
  frontEnd: 'student',
  calls: {
    ...OF_SERVER,
    any: [
      ...below(
        '/school/student/',
        'homework/save homework/save studentThrough/save setting homework through ',
      ),
      '/drills',
    ],
    vital: [...below('/school/student/', 'homework through studentThrough setting'), '/drills'],
    saves: below('/school/student/', 'homework/save studentThrough/save'),
  },
  groupOf: ({ students }) => students,
  tabletNames: ['A ', 'B '],
  createPlayer: createStudents,
  spared:
    '.practiceFrame .confirm, .result-main .push-button, .work-card button, .circle-row button, [role=alertdialog] button',
}

const teacher: App = {
  frontEnd: 'teacher',
  calls: {
    ...OF_SERVER,
    any: [
      ...below('/school/teacher/', 'homework/save studentHomework userTask classes homework '),
      '/drills',
    ],
    vital: below('/school/teacher/', 'homework studentHomework classes userTask'),
    saves: below('/school/teacher/', 'homework/save studentHomework/submitComment'),
  },
  groupOf: ({ teachers }) => teachers,
  tabletNames: [''],
  createPlayer: createTeacher,
  spared:
    '.step-card footer button, .comment-box button, .task-box button, .chakanzuoye td button, .banjiguanli button',
}

const HOUR = 3_600_000
/** So many turns in which nothing gets done are a dead end. */
const DEAD_END = 800
/** Turns in which the last results have to arrive. */
const LAST_TURNS = 400

/** Milliseconds of the tablet that pass at a sight. */
const PACE: Record<string, number> = { keypad: 350, firstOfTwo: 350, secondOfTwo: 350 }
const USUAL_PACE = 250

/** An app of the school is used while things break. All follows from the seed. */
const play =
  ({ frontEnd, calls, groupOf, tabletNames, createPlayer, spared }: App) =>
  async (seed: number, isPressed = false) => {
    const plan = diceFor(seed, 0)
    const school = createTasks(seed)
    const story = createStory()
    // The server's time gets this array while it is empty and setUp fills it later, so it has to
    // stay the same array.
    const journals: Journal[] = []
    const serverTime = createServerTime(journals)
    const world = createWorld({ school })
    const service = await createService({ world, frontEnd, wait: serverTime.wait })

    /** Each tablet has dice of its own. */
    async function setUp(name: string, index: number) {
      // Each setUp runs up to its first await before the next one starts, so the picks and the
      // journals keep the order of the tablets. A tablet's clock may be an hour behind, right, or
      // an hour ahead.
      const journal = createJournal(Date.now() + plan.pick([-HOUR, 0, HOUR]), story, name)
      journals.push(journal)
      const device = await openDevice(service.url, journal, isPressed, frontEnd)
      // The numbers keep the dice apart: the plan has 0, the first tablet 1 to 5, the second 11 to
      // 15. A use of 10 or more would share its dice with the next tablet.
      const dice = (use: number) => diceFor(seed, 10 * index + use)
      return { journal, device, dice }
    }
    const tablets = await Promise.all(tabletNames.map(setUp))
    const player = createPlayer(
      school,
      tablets.map(({ dice, ...rest }) => ({ ...rest, dice: dice(1), isImpatient: isPressed })),
    )

    const isAllThere = () => !player.isWaiting()
    // Clearing the tokens ends the sign-ins of the whole group, so the player is told in the same
    // step and does not take what follows for a fault.
    const expired: Trouble = async () => {
      groupOf(school).tokens.clear()
      player.expire()
    }
    const presses: Trouble = async ({ device, dice }) => {
      if (device === player.device) await pressAround(device, dice, spared)
    }
    const hasRoom = !plan.onceIn(4)

    function troublesOf({ journal, device, dice }: (typeof tablets)[number], index: number) {
      const trouble = (kinds: Record<string, Trouble>, patience: number, use: number) =>
        createTroubles(kinds, patience, {
          ...{ service, calls, device, journal, isAllThere },
          dice: dice(use),
        })
      // Presses come without any other trouble, and so do storage troubles, which fill about one
      // in four of the other runs. What remains gets a line of network troubles and those of the
      // tablet.
      if (isPressed) return [trouble({ presses }, 6, 5)]
      if (!hasRoom) return [trouble(storageTroubles, 60, 4)]
      // There is one server.
      const { offline } = networkTroubles
      const { kinds, patience } = lineOf(seed)
      const line = index === 0 ? trouble(kinds, patience, 2) : trouble({ offline }, 40, 2)
      // The tokens are cleared for all tablets together, so it is enough that the first one
      // carries this trouble.
      const others = index === 0 ? { ...tabletTroubles, expired } : tabletTroubles
      return [line, trouble(others, 120, 3)]
    }
    let troubles = tablets.flatMap(troublesOf)
    let idle = 0

    async function turn() {
      // Loads and deeds are read before the act, because the turn compares them with what they are
      // afterwards.
      const loads = tablets.map(({ device }) => device.loads)
      const { deeds } = player
      const { sight, text } = await player.act()
      const isNew = player.deeds > deeds
      for (const trouble of troubles) await trouble.turn(isNew)
      await Promise.all(tablets.map(({ device }) => device.pass(PACE[sight] ?? USUAL_PACE)))
      serverTime.turn()
      // The player forgets a tablet only if it was loaded during this very turn and has lost its
      // memory; a load from an earlier turn does not count again.
      for (const [index, { device }] of tablets.entries()) {
        if (device.loads > loads[index] && device.hasForgotten) player.forget(device)
      }
      // Calls take real time.
      await sleep(5)
      idle = isNew ? 0 : idle + 1
      // The count starts over with each deed, so it takes 801 turns in a row without one to get
      // here.
      if (idle > DEAD_END) throw new Error(`Nothing goes on at ${sight}: ${text}`)
    }

    try {
      while (!player.isDone) await turn()
      for (const trouble of troubles) await trouble.calm()
      await service.endFaults()
      // The turn reads this variable each time, so the last turns run without troubles.
      troubles = []
      for (let turns = 0; turns < LAST_TURNS && player.isWaiting(); turns++) await turn()
    } catch (error) {
      // An error ends the play but not the run: it goes to the first tablet's journal, and the
      // tablets and the server are still closed before the reckoning.
      tablets[0].journal.fail(String(error))
    }
    for (const { device } of tablets) await device.close()
    await service.stop()
    const faults = [...story.faults, ...player.reckon()]
    return { faults, story: tablets[0].journal.tell(faults) }
  }

export const playStudents = play(student)
export const playTeacher = play(teacher)
