import { limitAsync, mean, range } from 'es-toolkit'
import type {} from '../../e2e/pages/flash'
import { percentile99, type Budget } from './budget'
import { openPages } from './pages'

const numbers = range(200)
const SECONDS = [1, 0.5, 0.3, 0.1]

/** Milliseconds: more than half a frame away, a number shows for a frame too many or too few. */
const LIMIT = 8.3

/** Pages that can flash at the same time without disturbing each other, at full speed. */
const PAGES = 12

const summary = (errors: readonly number[]) =>
  [mean(errors), percentile99(errors), Math.max(...errors)]
    .map((error) => error.toFixed(1))
    .join(' / ')

/**
 * Flashes numbers on a processor that is so many times slower, and notes how far their time on the
 * screen is from their setting: on average, in 99 of 100 cases, and at worst.
 */
async function measureAt(slowdown: number): Promise<Budget[]> {
  const { open, close } = await openPages(slowdown)

  const errors = limitAsync(async (seconds: number, by: 'none' | 'number' | 'jsPsych') => {
    const page = await open('flash')
    await page.waitForFunction(() => 'flash' in window)
    const flashes = [numbers.length, seconds, by] as const
    const times = await page.evaluate((given) => window.flash(...given), flashes)
    await page.close()
    // A number that was never seen counts as well.
    return numbers.map((index) => Math.abs((times[index] ?? 0) - seconds * 1000))
  }, PAGES / slowdown)

  const budgets = SECONDS.map(async (seconds) => {
    const [hidden, plain, jsPsych] = await Promise.all([
      errors(seconds, 'number'),
      errors(seconds, 'none'),
      errors(seconds, 'jsPsych'),
    ])
    const budget = (own: number[], what: string): Budget => ({
      what: `${what} ${summary(own)}, jsPsych ${summary(jsPsych)}`,
      figure: percentile99(own),
      limit: LIMIT,
      unit: 'ms',
    })
    const setting = `${seconds} s on screen${slowdown > 1 ? `, ${slowdown} times slower` : ''}`
    return [budget(plain, `${setting}:`), budget(hidden, `${setting}, with distraction:`)]
  })
  const measured = await Promise.all(budgets)
  await close()
  return measured.flat()
}

export default async function measure(): Promise<Budget[]> {
  return [...(await measureAt(1)), ...(await measureAt(4))]
}
