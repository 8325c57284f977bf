import { mean, range } from 'es-toolkit'
import type {} from '../pages/flash'
import { percentile99, type Budget } from './budget'
import { watchDisplay } from './display'
import { openPages } from './pages'

const numbers = range(100)
const SECONDS = [1, 0.5, 0.3, 0.1]

/** Milliseconds: more than half a frame away, a number shows for a frame too many or too few. */
const LIMIT = 8.3

const summary = (errors: readonly number[]) =>
  [mean(errors), percentile99(errors), Math.max(...errors)]
    .map((error) => error.toFixed(1))
    .join(' / ')

/**
 * Flashes numbers on a processor that is so many times slower, and notes how far their time on the
 * screen is from their setting: on average, in 99 of 100 cases, and at worst. One page at a time:
 * they would disturb each other.
 */
async function* measureAt(slowdown: number): AsyncGenerator<Budget> {
  const { open, close } = await openPages(slowdown)

  async function errors(seconds: number, by: 'none' | 'number' | 'jsPsych') {
    const page = await open('flash')
    await page.waitForFunction(() => 'flash' in window)
    const display = await watchDisplay(page)
    const flashes = [numbers.length, seconds, by] as const
    await page.evaluate((given) => window.flash(...given), flashes)
    const times = await display.end()
    await page.close()
    // A number that was never seen counts as well.
    return numbers.map((index) => Math.abs((times[index] ?? 0) - seconds * 1000))
  }

  for (const seconds of SECONDS) {
    const jsPsych = summary(await errors(seconds, 'jsPsych'))
    const setting = `${seconds} s on screen${slowdown > 1 ? `, ${slowdown} times slower` : ''}`
    for (const by of ['none', 'number'] as const) {
      const own = await errors(seconds, by)
      yield {
        what: `${setting}${by === 'none' ? '' : ', with distraction'}: ${summary(own)}, jsPsych ${jsPsych}`,
        figure: percentile99(own),
        limit: LIMIT,
        unit: 'ms',
      }
    }
  }
  await close()
}

export default async function* measure() {
  yield* measureAt(1)
  yield* measureAt(4)
}
