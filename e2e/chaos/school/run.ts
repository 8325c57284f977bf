import { range } from 'es-toolkit'
import { setTimeout as sleep } from 'node:timers/promises'
import type { Account } from '../../../sandbox/school/people'
import { createWorld } from '../../../sandbox/world'
import { createService } from '../../fixtures'
import { openDevice } from '../device'
import { createJournal } from '../journal'
import { diceFor, type Dice } from '../plan'
import { pressAround } from '../presses'
import {
  createTroubles,
  networkTroubles,
  storageTroubles,
  tabletTroubles,
  type Calls,
  type Trouble,
} from '../troubles'
import { createStudent, type Errand } from './student'
import { createTasks } from './tasks'
import { createWorkbook } from './workbook'

/** Made on the device, and by the server. */
const DRILLS = ['加减算', '一脑双算', '加减综合', '级别训练']

const HOUR = 3_600_000
/** So many turns without an answer are a dead end. */
const DEAD_END = 800
/** Turns in which the last results have to arrive. */
const LAST_TURNS = 400

const PACE: Record<string, number> = { keypad: 350, firstOfTwo: 350, secondOfTwo: 350 }
const USUAL_PACE = 250

const ofStudent = (calls: string) => calls.split(' ').map((call) => `/school/student/${call}`)
const calls: Calls = {
  any: [...ofStudent('homework/save studentThrough/save setting homework through '), '/drills'],
  vital: [...ofStudent('homework through studentThrough setting'), '/drills'],
}

/** Homework and drills in turn, on a tablet that two students share. */
const errandsFrom = (dice: Dice, students: readonly Account[]): Errand[] =>
  range(dice.between(4, 6)).map(() => {
    const student = dice.pick(students)
    const menu = dice.pick(['我的作业', '我的作业', '心算闯关', '珠算应用'] as const)
    const isDrill = menu === '珠算应用'
    return {
      student,
      menu,
      ...(isDrill && { drill: dice.pick(DRILLS) }),
      results: isDrill ? 1 : dice.between(1, 3),
    }
  })

/** Students play on one tablet while things break. All that happens follows from the seed. */
export async function playSchool(seed: number, isPressed = false) {
  const plan = diceFor(seed, 0)
  const school = createTasks(seed)
  const world = createWorld({ school })
  const service = await createService({ world, frontEnd: 'student' })
  const journal = createJournal(Date.now() + plan.pick([-HOUR, 0, HOUR]))
  const device = await openDevice(service.url, journal, isPressed, 'student')
  const workbook = createWorkbook(school, device.doubtful)
  const player = createStudent({
    school,
    device,
    workbook,
    journal,
    dice: diceFor(seed, 1),
    isImpatient: isPressed,
  })

  const scene = { service, calls, device, journal, isAllThere: () => !workbook.isWaiting() }
  const expired: Trouble = async () => void school.students.tokens.clear()
  const network = createTroubles({ ...networkTroubles, expired }, 40, {
    ...scene,
    dice: diceFor(seed, 2),
  })
  const tablet = createTroubles(tabletTroubles, 120, { ...scene, dice: diceFor(seed, 3) })
  const storage = createTroubles(storageTroubles, 60, { ...scene, dice: diceFor(seed, 4) })
  const presses: Trouble = ({ device, dice }) => pressAround(device, dice)
  const impatience = createTroubles({ presses }, 6, { ...scene, dice: diceFor(seed, 5) })
  let troubles = isPressed ? [impatience] : plan.onceIn(4) ? [storage] : [network, tablet]
  let sight = ''
  let idle = 0

  async function turn(errand: Errand) {
    const { loads } = device
    const { answers, results } = player
    const seen = await player.act(errand)
    if (seen.sight !== sight) journal.note(`sees: ${seen.sight}`)
    sight = seen.sight
    const isNew = player.answers > answers || player.results > results
    for (const trouble of troubles) await trouble.turn(isNew)
    await device.pass(PACE[sight] ?? USUAL_PACE)
    if (device.loads > loads && device.hasForgotten) workbook.forget()
    // Calls take real time.
    await sleep(5)
    idle = isNew ? 0 : idle + 1
    if (idle > DEAD_END) throw new Error(`Nothing goes on at ${sight}: ${seen.text}`)
  }

  async function perform(errand: Errand) {
    journal.note(`--- ${errand.student.name}: ${errand.menu}`)
    const wanted = player.results + errand.results
    while (player.results < wanted) await turn(errand)
  }

  try {
    for (const errand of errandsFrom(plan, school.students.accounts)) await perform(errand)
    for (const trouble of troubles) await trouble.calm()
    troubles = []
    for (const student of school.students.accounts) {
      for (let turns = 0; turns < LAST_TURNS && workbook.isWaiting(); turns++) {
        await turn({ student, menu: '我的作业', results: 0 })
      }
    }
  } catch (error) {
    journal.fail(String(error))
  }
  await device.close()
  await service.stop()
  const faults = [...journal.faults, ...workbook.reckon()]
  return { faults, story: journal.tell(faults), results: workbook.count }
}
