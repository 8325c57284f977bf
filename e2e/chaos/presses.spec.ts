/*
 * Presses at random on a tablet where nothing else breaks, and expects the app to stay usable. The
 * last two tests open a world, service and device of their own through openTablet, then alternate
 * bursts of presses with goHome, in which the scripted child must find the list of trainings
 * again. Faults gather in the journal and are only compared with an empty list in close, so such a
 * test has to end with it. The first test plays whole contests through playContests instead.
 */
import { expect, test } from '@playwright/test'
import { setTimeout as sleep } from 'node:timers/promises'
import { trainings } from '../../sandbox/contest/events'
import { playerNamed } from '../../sandbox/control/contest'
import { createWorld } from '../../sandbox/world'
import { createService } from '../fixtures'
import { createChild } from './child'
import { openDevice } from './device'
import { createJournal } from './journal'
import { createLedger } from './ledger'
import { diceFor, ZHOU } from './plan'
import { pressAround } from './presses'
import { playContests } from './run'
import { signIn, tap } from './sights'
import { createStopwatch } from './stopwatch'
import { resting } from './tasks'

/** Turns in which the child finds back to the list of trainings. */
const WAY_HOME = 150

/** A tablet on which nothing breaks, and a child that presses all it finds. */
async function openTablet(seed: number) {
  const world = createWorld({ seed })
  const service = await createService({ world })
  const journal = createJournal(Date.now())
  const device = await openDevice(service.url, journal, true)
  const dice = diceFor(seed, 0)
  const act = createChild({
    device,
    journal,
    dice,
    ledger: createLedger(world),
    stopwatch: createStopwatch(journal),
    isImpatient: true,
  })
  const seat = { child: ZHOU, player: playerNamed(world, ZHOU.loginName), task: resting }

  // Moves the tablet's clock on by half a second, then waits 5 real milliseconds, because calls to
  // the service take real time.
  async function pass() {
    await device.pass(500)
    await sleep(5)
  }

  return {
    device,
    /** Presses around for some turns, wherever the child is. */
    async press(place: string, turns: number) {
      journal.note(`--- ${place}`)
      for (; turns > 0; turns--) {
        // With no third argument only the choice of server is spared, so buttons that a playing
        // child keeps for itself are pressed here too.
        await pressAround(device, dice)
        await pass()
      }
    },
    async goHome() {
      let seen = await act(seat)
      // The first look is not counted, so a child already at the list spends no time. Otherwise up
      // to 150 turns of 500 ms pass, which is 75 seconds of the tablet.
      for (let turns = 0; turns < WAY_HOME && seen.sight !== 'trainings'; turns++) {
        await pass()
        seen = await act(seat)
      }
      if (seen.sight !== 'trainings') {
        journal.fail(`There is no way home from ${seen.sight}, ${device.page.url()}: ${seen.text}`)
      }
    },
    async close() {
      await device.close()
      await service.stop()
      // Checked after the device and the service are down, so that a failed expectation leaves
      // neither running. The journal's story serves as the message of the failure.
      expect(journal.faults, journal.tell([])).toEqual([])
    },
  }
}

test.use({ trace: 'off' })
test.describe.configure({ timeout: 120_000 })

test('a child who presses everything plays its papers as usual', async () => {
  const { faults, story } = await playContests(1, true)
  // playContests returns its faults and does not throw them, so without this line the test would
  // pass whatever went wrong.
  if (faults.length > 0) throw new Error(story)
})

test('every practice mode bears all presses, and lets the child out', async () => {
  const { device, press, goHome, close } = await openTablet(3)
  for (const [index, { name }] of trainings.entries()) {
    await goHome()
    // CSS counts children from 1 and entries() from 0, so the first training is li:nth-child(1).
    // The list on the screen must have the order of trainings.
    await tap(device.page, `.trainings li:nth-child(${index + 1}) .push-button:last-child`)
    await press(name, 12)
  }
  await goHome()
  await close()
})

/** Some of its accounts have their first password; the other person has two to choose from. */
const PHONES = ['13800000003', '13800000001']

test('every page bears all presses, and lets the child go on', async () => {
  const { device, press, goHome, close } = await openTablet(4)
  await press('the terms', 5)
  await tap(device.page, '[aria-modal] .push-button:last-child')
  await press('sign-in', 10)
  for (const phone of PHONES) {
    await device.page.goto('/')
    await signIn(device.page, phone)
    await press(phone, 12)
  }
  for (const screen of ['info', 'setting', 'index', 'play?eventId=21']) {
    await goHome()
    await device.page.goto(`/#/competition/${screen}`)
    await press(screen, 12)
  }
  await goHome()
  await close()
})
