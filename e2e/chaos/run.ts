import { omit } from 'es-toolkit'
import { setTimeout as sleep } from 'node:timers/promises'
import { playerNamed } from '../../sandbox/control/contest'
import { createWorld } from '../../sandbox/world'
import { createService } from '../fixtures'
import { createChild, type Seat } from './child'
import { DEVICE_CODE, openDevice } from './device'
import { createJournal } from './journal'
import { createLedger } from './ledger'
import { actsFrom, diceFor, SHEN, ZHOU, type Act, type Child } from './plan'
import { OWN_WILL, pressAround } from './presses'
import { createServerTime } from './serverTime'
import type { Sight } from './sights'
import { createStopwatch } from './stopwatch'
import { ASKED, contestDay, hasHeardStarts, resting, trainingRun } from './tasks'
import {
  contestCalls,
  createTroubles,
  lineOf,
  storageTroubles,
  tabletTroubles,
  type Trouble,
} from './troubles'

const HOUR = 3_600_000

/** Milliseconds of the tablet that pass at a sight. */
const PACE: Partial<Record<Sight, number>> = {
  countdown: 2000,
  trainings: 2000,
  number: 600,
  // An empty answer that comes sooner is taken for a thumb that bounces.
  firstOfTwo: 350,
  secondOfTwo: 350,
  keypad: 350,
}
const USUAL_PACE = 250

/** So many turns without an answer are a dead end. */
const DEAD_END = 600
/** Turns in which the last answers have to arrive. They may go out once a minute. */
const LAST_TURNS = 400
/** Turns in which a player who is called away is signed out, also where no call gets a reply. */
const HAND_IN = 60

/** What no child's presses can cause. */
const BREAKAGES = ['isDamaged', 'isUnrecorded'] as const

/**
 * Plays whole contests on one tablet while things break. All that happens follows from the seed.
 * Resolves with what went wrong, and with the journal of it all.
 */
export async function playContests(seed: number, isPressed = false) {
  const plan = diceFor(seed, 0)
  const world = createWorld({ seed })
  const journal = createJournal(Date.now() + plan.pick([-HOUR, 0, HOUR]))
  const serverTime = createServerTime([journal])
  const service = await createService({ world, wait: serverTime.wait })
  const ledger = createLedger(world)
  const device = await openDevice(service.url, journal, isPressed)
  const stopwatch = createStopwatch(journal)
  const hall = { world, device, ledger, journal, stopwatch }
  const act = createChild({ ...hall, dice: diceFor(seed, 1), isImpatient: isPressed })

  const isAllThere = () => !ledger.isWaiting() && hasHeardStarts(world)
  const scene = { service, calls: contestCalls, device, journal, isAllThere }
  const { kinds, patience } = lineOf(seed)
  const line = createTroubles(kinds, patience, { ...scene, dice: diceFor(seed, 2) })
  const tablet = createTroubles(tabletTroubles, 120, { ...scene, dice: diceFor(seed, 3) })
  const storage = createTroubles(storageTroubles, 60, { ...scene, dice: diceFor(seed, 4) })
  const presses: Trouble = ({ device, dice }) => pressAround(device, dice, OWN_WILL)
  const impatience = createTroubles({ presses }, 6, { ...scene, dice: diceFor(seed, 5) })
  let troubles = isPressed ? [impatience] : plan.onceIn(4) ? [storage] : [line, tablet]

  let sight: Sight = 'nothing'
  let idle = 0
  /** What was seen since the last answer. */
  const sights = new Set<Sight>()

  async function pass(milliseconds: number) {
    await device.pass(milliseconds)
    serverTime.turn()
    // Calls take real time.
    await sleep(5)
  }

  async function turn(seat: Seat) {
    const answers = ledger.count
    const { starts, loads } = device
    const { paper, scheduleId } = seat.task
    stopwatch.turnTo(paper && `${scheduleId} ${paper.name}`)
    const seen = await act(seat)
    if (seen.sight !== sight) journal.note(`sees: ${seen.sight}`)
    sight = seen.sight
    sights.add(sight)
    const isAnswered = ledger.count > answers
    for (const trouble of troubles) await trouble.turn(isAnswered)
    if (isAnswered && device.starts > starts) {
      ledger.doubtLast()
      stopwatch.doubt()
    }

    const pace = PACE[sight] ?? USUAL_PACE
    await pass(pace)
    if (device.loads > loads) stopwatch.crash(device.hasForgotten)
    else if (!isAnswered && ASKED.includes(sight)) stopwatch.pass(pace)
    idle = isAnswered ? 0 : idle + 1
    if (isAnswered) sights.clear()
    if (idle > DEAD_END) {
      throw new Error(`Nothing goes on between ${[...sights].join(', ')}: ${seen.text}`)
    }
  }

  function seatOf(act: Act): Seat {
    const { child, training } = act
    const player = playerNamed(world, child.loginName)
    const task = training
      ? trainingRun(hall, player, training)
      : contestDay({ ...hall, dice: plan }, player, isPressed ? omit(act, BREAKAGES) : act)
    return { child, player, task }
  }

  /** The organisers order a child to the tablet. One that has restarted may not hear them. */
  async function order({ loginName }: Child): Promise<boolean> {
    for (const trouble of troubles) await trouble.calm()
    const { loads } = device
    const reply = await service.order(DEVICE_CODE, '{"command":"login"}', loginName)
    if (reply.devices === 0) return false
    journal.note(`the organisers order ${loginName} to the tablet`)
    // The paper stays on the screen while its answers are handed in.
    for (let turns = 0; turns < HAND_IN && device.loads === loads; turns++) await pass(USUAL_PACE)
    // A page that loads while time passes may miss some of it.
    await device.setClock(0)
    return true
  }

  async function perform(part: Act) {
    journal.note(`--- ${part.child.loginName}`)
    const seat = seatOf(part)
    let { guest } = part
    const guestAt = ledger.count + (guest?.after ?? 0)
    do {
      await turn(seat)
      if (!guest || ledger.count < guestAt) continue
      if (await order(guest.act.child)) {
        await perform(guest.act)
        await order(part.child)
      }
      guest = undefined
    } while (!(await seat.task.turn(sight)))
    idle = 0
  }

  /** What is still on the tablet goes out while its player is signed in. */
  async function deliver(child: Child) {
    const player = playerNamed(world, child.loginName)
    for (let turns = 0; turns < LAST_TURNS && ledger.isWaiting(player.id); turns++) {
      await turn({ child, player, task: resting })
    }
  }

  try {
    for (const part of actsFrom(plan)) await perform(part)
    for (const trouble of troubles) await trouble.calm()
    await service.endFaults()
    troubles = []
    for (const child of [ZHOU, SHEN]) await deliver(child)
  } catch (error) {
    journal.fail(String(error))
  }
  await device.close()
  await service.stop()
  const faults = [...journal.faults, ...ledger.reckon()]
  return { faults, story: journal.tell(faults), answers: ledger.count }
}
