import { setTimeout as sleep } from 'node:timers/promises'
import type { Group, School } from '../../../sandbox/school/school'
import { createWorld } from '../../../sandbox/world'
import { createService } from '../../fixtures'
import { openDevice } from '../device'
import { createJournal } from '../journal'
import { diceFor } from '../plan'
import { pressAround } from '../presses'
import {
  createTroubles,
  networkTroubles,
  storageTroubles,
  tabletTroubles,
  type Calls,
  type Trouble,
} from '../troubles'
import { createStudent } from './student'
import { createTasks } from './tasks'
import { createTeacher } from './teacher'
import type { Player, Surroundings } from './user'

interface App {
  frontEnd: string
  calls: Calls
  groupOf(school: School): Group
  createPlayer(school: School, surroundings: Surroundings): Player
  /** What those who press everything leave alone, since they do it of their own will. */
  spared: string
}

const below = (path: string, calls: string) => calls.split(' ').map((call) => path + call)

const student: App = {
  frontEnd: 'student',
  calls: {
    any: [
      ...below('/school/student/', 'homework/save studentThrough/save setting homework through '),
      '/drills',
    ],
    vital: [...below('/school/student/', 'homework through studentThrough setting'), '/drills'],
  },
  groupOf: ({ students }) => students,
  createPlayer: createStudent,
  spared:
    '.practiceFrame .confirm, .result-main .push-button, .work-card button, .circle-row button',
}

const teacher: App = {
  frontEnd: 'teacher',
  calls: {
    any: [
      ...below('/school/teacher/', 'homework/save studentHomework userTask classes homework '),
      '/drills',
    ],
    vital: below('/school/teacher/', 'homework studentHomework classes userTask'),
  },
  groupOf: ({ teachers }) => teachers,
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

/** An app of the school is used on one tablet while things break. All follows from the seed. */
const play =
  ({ frontEnd, calls, groupOf, createPlayer, spared }: App) =>
  async (seed: number, isPressed = false) => {
    const plan = diceFor(seed, 0)
    const school = createTasks(seed)
    const service = await createService({ world: createWorld({ school }), frontEnd })
    const journal = createJournal(Date.now() + plan.pick([-HOUR, 0, HOUR]))
    const device = await openDevice(service.url, journal, isPressed, frontEnd)
    const dice = diceFor(seed, 1)
    const player = createPlayer(school, { device, journal, dice, isImpatient: isPressed })

    const isAllThere = () => !player.isWaiting()
    const scene = { service, calls, device, journal, isAllThere }
    const expired: Trouble = async () => groupOf(school).tokens.clear()
    const presses: Trouble = ({ device, dice }) => pressAround(device, dice, spared)
    const trouble = (kinds: Record<string, Trouble>, patience: number, use: number) =>
      createTroubles(kinds, patience, { ...scene, dice: diceFor(seed, use) })
    const network = trouble({ ...networkTroubles, expired }, 40, 2)
    const tablet = trouble(tabletTroubles, 120, 3)
    const storage = trouble(storageTroubles, 60, 4)
    const impatience = trouble({ presses }, 6, 5)
    let troubles = isPressed ? [impatience] : plan.onceIn(4) ? [storage] : [network, tablet]

    let sight = ''
    let idle = 0

    async function turn() {
      const { loads } = device
      const { deeds } = player
      const seen = await player.act()
      const what = seen.sight === 'nothing' ? seen.text.slice(0, 100) : ''
      if (seen.sight !== sight) journal.note(`sees: ${seen.sight} ${what}`)
      sight = seen.sight
      const isNew = player.deeds > deeds
      for (const trouble of troubles) await trouble.turn(isNew)
      await device.pass(PACE[sight] ?? USUAL_PACE)
      if (device.loads > loads && device.hasForgotten) player.forget()
      // Calls take real time.
      await sleep(5)
      idle = isNew ? 0 : idle + 1
      if (idle > DEAD_END) throw new Error(`Nothing goes on at ${sight}: ${seen.text}`)
    }

    try {
      while (!player.isDone) await turn()
      for (const trouble of troubles) await trouble.calm()
      troubles = []
      for (let turns = 0; turns < LAST_TURNS && player.isWaiting(); turns++) await turn()
    } catch (error) {
      journal.fail(String(error))
    }
    await device.close()
    await service.stop()
    const faults = [...journal.faults, ...player.reckon()]
    return { faults, story: journal.tell(faults) }
  }

export const playStudents = play(student)
export const playTeacher = play(teacher)
