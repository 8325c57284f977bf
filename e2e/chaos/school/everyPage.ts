/*
 * Opens the screens that an app's routes file names, hits each with bursts of random presses, and
 * then demands a way back to the side menu. The names are read from the source text, so a route
 * written in the same form is covered without a change here. The result is a function of the seed
 * that fits playSeeds: it returns its faults and story instead of throwing.
 */
import { readFileSync } from 'node:fs'
import { setTimeout as sleep } from 'node:timers/promises'
import { createWorld } from '../../../sandbox/world'
import { createService } from '../../fixtures'
import { openDevice } from '../device'
import { createJournal } from '../journal'
import { diceFor } from '../plan'
import { pressAround } from '../presses'
import { OF_SCHOOL } from './sights'
import { createUser } from './user'

/** A dialog is closed, and not confirmed. */
const { busy, question, window, ...others } = OF_SCHOOL
/**
 * String keys keep the place where they were first set, so busy, question and window lead, and an
 * entry below replaces one of the same name without moving it.
 */
const SIGHTS = {
  ...{ busy, question, window, ...others },
  result: '.result-main > .result-page button',
  practice: '.practiceFrame .closeBtn',
  menu: '.side-menu-layout nav button:last-child',
}

/** Bursts on each page. */
const BURSTS = 5
/** Turns in which the user finds back to the side menu. */
const WAY_HOME = 100

/** The screens that stand beside the side menu: all that the app's routes name. */
const screensOf = (frontEnd: string) =>
  [
    ...readFileSync(`src/frontEnds/${frontEnd}/routes.ts`, 'utf8').matchAll(
      /(?:\bpath: |drillScreen\()'(\w+)/g,
    ),
  ].map(([, name]) => name)

/** Somebody who presses everything, on every page of an app. The way back to the menu must be open. */
export const pressEveryPage =
  (frontEnd: string, accounts: 'students' | 'teachers') => async (seed: number) => {
    const world = createWorld({ seed })
    const service = await createService({ world, frontEnd })
    const journal = createJournal(Date.now())
    const device = await openDevice(service.url, journal, true, frontEnd)
    const dice = diceFor(seed, 0)
    const user = createUser({ device, journal, dice, isImpatient: true })
    const [{ account }] = world.school[accounts].accounts

    async function pass() {
      await device.pass(500)
      await sleep(5)
    }

    // What the user does at each sight on the way home. A sight without an entry, such as busy, is
    // waited out: time passes, and the user looks again.
    const acts: Partial<Record<string, () => unknown>> = {
      question: user.question,
      dialog: user.dialog,
      window: user.window,
      account: () => user.signIn(account),
      result: () => user.press(SIGHTS.result),
      practice: () => user.press(SIGHTS.practice),
    }

    async function goHome(from: string) {
      let seen = await user.look(SIGHTS)
      for (let turns = 0; turns < WAY_HOME && seen.sight !== 'menu'; turns++) {
        await acts[seen.sight]?.()
        await pass()
        seen = await user.look(SIGHTS)
      }
      if (seen.sight === 'menu') return
      journal.fail(`No way leads from ${from} to the menu: ${seen.sight} ${seen.text}`)
      // Starts afresh after a dead end, so that the next screen is not blamed for this one.
      await device.page.goto('/')
    }

    async function press(screen: string) {
      journal.note(`--- ${screen}`)
      await device.page.goto(`/#/${frontEnd}/${screen}`)
      for (let burst = 0; burst < BURSTS; burst++) {
        // Time passes before each burst, so even the first one meets a screen that has had half a
        // second to appear.
        await pass()
        await pressAround(device, dice)
      }
      await goHome(screen)
    }

    try {
      // Where the app asks for an account, this first way home also signs the user in, before any
      // screen is opened.
      await goHome('the start')
      // The pattern takes word characters only: a path 'list/:id' would give the screen list, and
      // an empty path gives none.
      for (const screen of screensOf(frontEnd)) await press(screen)
    } catch (error) {
      // An error becomes a fault, so the device and the service are still closed and the story is
      // still told.
      journal.fail(String(error))
    }
    await device.close()
    await service.stop()
    return { faults: journal.faults, story: journal.tell([]) }
  }
