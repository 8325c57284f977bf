/*
 * Times the app's question makers and its converter inside a built page. One helper repeats each
 * job and divides by the number of runs; cheap jobs run up to 1,000 times, since a single one is
 * too short for the browser's clock to resolve well. The averages come back together and are set
 * against their limits.
 */
import type {} from '../pages/generators'
import type { Budget } from './budget'
import { openPages } from './pages'

/** Makes and converts questions, and notes how long that takes on average, in milliseconds. */
export default async function measure(): Promise<Budget[]> {
  const { open, close } = await openPages()
  const page = await open('generators')
  const figures = await page.evaluate(() => {
    const { drawQuestions, getExerciseQa, questionCovert, rulesOf } = window.generators
    const average = (runs: number, run: () => void) => {
      const start = performance.now()
      // Nothing is awaited here, so only what a job does before it returns is counted.
      for (let done = 0; done < runs; done++) run()
      return (performance.now() - start) / runs
    }
    const rows = (strokes: number) => ({ order: 0, digits: 2, strokes, sameNum: 0 })
    const ticked = (...formulas: string[]) => ({ name: '', formulas })
    // Here each rule is ticked by its name with no formula listed, while the next line lists
    // formulas without a name.
    const everyFormula = rulesOf(0).map(({ name }) => ticked(name))
    const sixToNine = ticked('+6=+1-5+10', '+7=+2-5+10', '+8=+3-5+10', '+9=+4-5+10')
    const params = { standard: '珠心算等级鉴定(2020)', mode: '级别鉴定', level: 1 }
    // Ten numbers in steps of 1234.5, from 1234.5 to 12345, so that halves and whole numbers
    // alternate.
    const list = Array.from({ length: 10 }, (_, place) => 1234.5 * (place + 1))
    const metadata = { data: { exerciseMode: 'plminus', calcType: 'watchheartcal' } }
    const contest = Array.from({ length: 1000 }, (_, questionId) => ({
      questionId,
      content: { list },
      metadata,
    }))

    return {
      paper: average(20, () =>
        getExerciseQa({ exerciseMode: 'leveldrill', calcType: 'watchheartcal', params }),
      ),
      short: average(1000, () => drawQuestions(1, everyFormula, rows(5))),
      long: average(50, () => drawQuestions(1, [ticked('+1=+5-4')], rows(50))),
      set: average(1, () => drawQuestions(100, [sixToNine], { ...rows(15), digits: 10 })),
      contest: average(20, () => questionCovert(contest)),
    }
  })
  await close()

  return [
    { what: 'a level paper', figure: figures.paper, limit: 50, unit: 'ms' },
    { what: 'a formula question of 5 rows', figure: figures.short, limit: 2, unit: 'ms' },
    { what: 'a formula question of 50 rows', figure: figures.long, limit: 300, unit: 'ms' },
    {
      what: '100 formula questions of 15 rows with 10 digits',
      figure: figures.set,
      limit: 1000,
      unit: 'ms',
    },
    { what: '1,000 rows of a contest paper', figure: figures.contest, limit: 50, unit: 'ms' },
  ]
}
