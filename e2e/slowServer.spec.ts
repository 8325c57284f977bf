/*
 * Answers papers against a server with delayed replies, and compares what arrived with what was
 * typed, in number and order. The first test also limits how long the child waits for the next
 * screen; the second delays even the start of the app.
 */
import { answer, arrive, awaitStart, enterPaper, expect, test } from './contestDay'

test.describe.configure({ timeout: 90_000 })

test('slow replies double no answer, and hold nobody longer than ten seconds', async ({
  page,
  service,
  contest,
}) => {
  const texts = Array.from({ length: 10 }, (_, index) => String(index + 1))
  await contest.start({ pattern: 2, questions: texts.length })
  await enterPaper(page)
  // The delays begin only once the paper is open, so they slow the answers and the final report,
  // not the way in.
  await service.disturb({ path: '/competitionPlayer/finishAnswering', delay: 9000 })
  await service.disturb({ path: '/competitionPlayer/', delay: 3000 })
  for (const text of texts) await answer(page, text, () => page.waitForTimeout(50))

  const answered = Date.now()
  await page.waitForURL(/competition\/info/)
  await expect(page.getByRole('status', { name: '加载中' })).toBeHidden()
  // The way to the information screen takes a moment, too.
  expect(Date.now() - answered).toBeLessThan(11_000)
  // An empty change just reads the contest. The child has moved on although the end is not yet
  // reported.
  expect((await contest.change({})).paperState).toBe('ANSWERING')

  await expect(page.getByText('等待答题结束')).toBeVisible()
  const isReported = async () => (await contest.change({})).paperState === 'FINISHED'
  await expect.poll(isReported, { timeout: 20_000 }).toBe(true)
  const records = await contest.records()
  // One list per question: [['1'], ['2'], ...]. A doubled answer would show as ['1', '1'].
  expect(records.map(({ arrivals }) => arrivals.map((one) => one.answer))).toEqual(
    texts.map((text) => [text]),
  )
})

test('a server that needs eleven seconds for each reply gets every answer once', async ({
  page,
  service,
  contest,
}) => {
  test.setTimeout(180_000)
  const texts = ['1', '2', '3', '4', '5', '6']
  await contest.start({ pattern: 2, questions: texts.length })
  await arrive(page)
  await service.disturb({ path: '/competitionPlayer/', delay: 11_000 })
  // The reload makes the app start again with every contest call delayed.
  await page.reload()
  await awaitStart(page)
  for (const text of texts) await answer(page, text, () => page.waitForTimeout(50))

  const arrivals = async () =>
    (await contest.records()).flatMap((record) => record.arrivals.map((one) => one.answer))
  await expect.poll(arrivals, { timeout: 60_000 }).toEqual(texts)
  await expect(page.getByText('等待答题结束')).toBeVisible({ timeout: 30_000 })
})
