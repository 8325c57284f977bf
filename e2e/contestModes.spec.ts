/*
 * Plays one contest paper made of all `MODES`, giving each question its right answer, and checks
 * that every one arrived exactly once.
 */
import { MODES } from '../sandbox/contest/exercises'
import { answer, enterPaper, expect, test } from './contestDay'

test('a contest of all practice modes plays to its end', async ({ page, contest }) => {
  test.setTimeout(120_000)
  await contest.start({ pattern: 2, questions: 2, modes: MODES })
  await enterPaper(page)
  for (const { rightAnswer } of await contest.records()) await answer(page, rightAnswer)
  await expect(page.getByText('等待答题结束')).toBeVisible()

  // The empty change alters nothing and only returns the current schedule.
  await expect.poll(async () => (await contest.change({})).paperState).toBe('FINISHED')
  const wrong = (await contest.records()).filter(
    ({ arrivals, rightAnswer }) => arrivals.length !== 1 || arrivals[0].answer !== rightAnswer,
  )
  expect(wrong).toEqual([])
})
