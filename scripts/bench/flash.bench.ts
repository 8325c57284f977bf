import { mean } from 'es-toolkit'
import type {} from '../../e2e/pages/flash'
import { percentile99, type Budget } from './budget'
import { openPages } from './pages'

const NUMBERS = Number(process.env.N ?? 200)
const SECONDS = [0.1, 0.3, 0.5, 1]

/** Milliseconds: beyond half a frame, a number is on the screen for one too many or too few. */
const LIMIT = 1000 / 60 / 2

const describe = (errors: readonly number[]) =>
  [mean(errors), percentile99(errors), Math.max(...errors)].map((error) => error.toFixed(1))

/** Flashes numbers, and notes how far their time on the screen is from the setting. */
async function measureAt(slowdown: number): Promise<Budget[]> {
  const { open, close } = await openPages(slowdown)

  async function errors(seconds: number, by: 'none' | 'number' | 'jsPsych') {
    const page = await open('flash')
    await page.waitForFunction(() => 'flash' in window)
    const times = await page.evaluate((args) => window.flash(...args), [
      NUMBERS,
      seconds,
      by,
    ] as const)
    await page.close()
    return times.map((time) => Math.abs(time - seconds * 1000))
  }

  const budgets = SECONDS.map(async (seconds) => {
    const [plain, distracted, jsPsych] = await Promise.all([
      errors(seconds, 'none'),
      errors(seconds, 'number'),
      errors(seconds, 'jsPsych'),
    ])
    return [plain, distracted, jsPsych].map((all, i) => ({
      what:
        ['plain', 'distr', 'jsPsych'][i] +
        ' ' +
        seconds +
        ' x' +
        slowdown +
        ' ' +
        all.length +
        ' ' +
        describe(all).join(' '),
      figure: percentile99(all),
      limit: LIMIT,
      unit: 'ms',
    }))
  })
  const measured = await Promise.all(budgets)
  await close()
  return measured.flat()
}

export default async function measure(): Promise<Budget[]> {
  return [...(await measureAt(1)), ...(await measureAt(4))]
}
