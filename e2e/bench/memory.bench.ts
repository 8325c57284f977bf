/*
 * Plays 20 like papers in one page and weighs the memory at the same point of each, once its
 * answers are in. The page runs on a simulated clock, so the waits between papers are skipped
 * rather than sat through.
 */
import { answer, awaitStart, contestControls } from '../contestDay'
import { signIn } from '../fixtures'
import type { Budget } from './budget'
import { openClient } from './client'
import { memoryScales, MEMORY_FLAGS } from './heldMemory'

const PAPERS = 20
const MODES = ['timer', 'lightningcal', 'watchheartcal', 'tingshuxieshu'] as const

/** Plays papers one after another. What stays behind of each would fill a tablet. */
export default async function measure(): Promise<Budget[]> {
  const { page, service, close } = await openClient('competition', MEMORY_FLAGS)
  const contest = contestControls(service.url)
  const heldMemory = await memoryScales(page)

  await page.clock.install()
  const event = { pattern: 2, questions: 1, modes: MODES } as const
  await contest.start(...Array.from({ length: PAPERS }, () => event))
  await signIn(page)
  await page.getByRole('button', { name: '确认' }).click()

  const held: number[] = []
  const records = await contest.records()
  // All papers are set from the same event, so the records split into equal runs, one per paper in
  // order.
  const length = records.length / PAPERS
  for (let paper = 0; paper < PAPERS; paper++) {
    await awaitStart(page)
    for (const { rightAnswer } of records.slice(paper * length, (paper + 1) * length)) {
      await answer(page, rightAnswer)
    }
    await page.getByText('等待答题结束').waitFor()
    held.push(await heldMemory())
    // The results, the end, and the next paper.
    for (let step = 0; step < 4 && paper < PAPERS - 1; step++) {
      await contest.next()
      await page.clock.runFor(2500)
    }
  }
  await close()

  // The first paper may also fill what is kept for good, so growth counts from the second: 18
  // papers may add 100 KB, about 5.6 KB each.
  const growth = held[PAPERS - 1] - held[1]
  return [{ what: `memory after ${PAPERS} papers`, figure: growth, limit: 100, unit: 'KB more' }]
}
