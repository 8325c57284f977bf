/*
 * Plays contest days from the student's side, where the page clock is moved by hand and the
 * contest fixture moves the organisers' side. Faulty or rewritten server replies are laid over the
 * day, and the answers recorded by the contest show whether each question got exactly one. Replies
 * are disturbed before the clock runs, so that the app meets them at its next poll.
 */
import { answer, arrive, awaitStart, enterPaper, expect, test, type Contest } from './contestDay'

test.describe.configure({ timeout: 90_000 })

/**
 * The events differ in length, 3 questions and 2, and the first three records are those of the
 * first paper.
 */
const events = [
  { pattern: 2, questions: 3 },
  { pattern: 2, questions: 2 },
] as const

/** An answer whose reply a reload or a hurried clock has cut off goes out once more. */
const answersOf = async (contest: Contest) =>
  (await contest.records())
    .slice(0, 3)
    .map(({ arrivals }) => [...new Set(arrivals.map(({ answer }) => answer))])

test('a paper goes on while the organisers prepare the next one, also after a reload', async ({
  page,
  service,
  contest,
}) => {
  const scheduleIds = await contest.start(...events)
  await enterPaper(page)
  await answer(page, '1')

  // A poll reply that already speaks of the second event while the first paper is still being
  // written.
  const body = {
    scheduleIds,
    competitionStarted: true,
    consoleInfo: { stage: 'CHECKING', description: { id: scheduleIds[1] } },
  }
  await service.disturb({ path: '/competitionPlayer/poll', envelope: { code: '0', body } })
  await page.clock.runFor(10_000)
  await answer(page, '2')
  await page.reload()
  // Two answers were given before the reload, so the count must go on from 2 and not start afresh.
  await expect(page.locator('.number-answered')).toHaveText(/2$/)
  await page.clock.runFor(10_000)
  await answer(page, '3')
  await expect.poll(() => answersOf(contest)).toEqual([['1'], ['2'], ['3']])
  await expect(page.getByText('请在座位上等候')).toBeVisible()
})

test('a paper goes on while the information names the next one, and is not begun again', async ({
  page,
  service,
  contest,
}) => {
  const [, scheduleId] = await contest.start(...events)
  // The information names the second event as not started, although the paper on screen belongs to
  // the first.
  const body = { type: 2, payload: { scheduleId, eventMode: 2, paperState: 'NOT_START' } }
  await service.disturb({ path: '/competitionPlayer/info', envelope: { code: '0', body } })
  await enterPaper(page)
  await answer(page, '1')
  await page.reload()
  await answer(page, '2')
  await answer(page, '3')
  await expect(page.getByText('等待答题结束')).toBeVisible()
  // More than two minutes pass on the page clock, time enough for a finished paper to be opened
  // again by mistake.
  await page.clock.runFor(130_000)
  await expect(page.getByText('等待答题结束')).toBeVisible()
  expect(await answersOf(contest)).toEqual([['1'], ['2'], ['3']])
})

test('who looks at the settings misses no paper', async ({ page, contest }) => {
  await contest.start(events[0])
  await contest.change({ stage: 'CHECKING' })
  await arrive(page)
  await page.getByRole('button', { name: '个人设置' }).click()
  // The contest moves on while the settings are still open; the paper has to come up without the
  // student closing them.
  await contest.next()
  await awaitStart(page)
  await answer(page, '1')
})

test('a day goes to its end on a server that writes its replies in another way', async ({
  page,
  service,
  contest,
}) => {
  await page.route('**/competitionPlayer/{poll,info,questions}*', async (route) => {
    const response = await route.fetch()
    const isPoll = route.request().url().includes('/poll')
    // The order matters: digits become strings, so "pattern":3 turns into "pattern":"3"; then a
    // list of items becomes {}; last, empty lists and objects become null, in polls only. In a
    // poll, items therefore ends as null, elsewhere as {}.
    const body = (await response.text())
      .replace(/"(pattern|eventMode)":(\d)/g, '"$1":"$2"')
      .replace(/"items":\[.*?\]/, '"items":{}')
      .replace(/\[\]|\{\}/g, isPoll ? 'null' : '$&')
    await route.fulfill({ response, body })
  })
  await contest.start({ pattern: 3, questions: 1, rounds: 2 })
  await enterPaper(page)
  const [first, second] = await contest.records()
  await answer(page, first.rightAnswer)
  await expect(page.getByText('等待答题结束')).toBeVisible()
  await contest.next()
  // The second answer meets a server error, yet the student moves on to the waiting screen as
  // usual. The check at the end asks that this answer be on record too.
  await service.disturb({ path: '/competitionPlayer/answer', status: 503 })
  await answer(page, second.rightAnswer)
  await expect(page.getByText('等待答题结束')).toBeVisible()

  // The results, the end, and no contest any more: all of it between two polls.
  for (let step = 0; step < 3; step++) await contest.next()
  await contest.endFaults()
  const given = [[first.rightAnswer], [second.rightAnswer]]
  // Between contests the app asks once a minute. While its time runs fast, a reply can come too late.
  await expect(async () => {
    // The minute is page time, the 3000 ms below are real time. If an answer is still missing
    // then, toPass repeats the block and a further minute goes by.
    await page.clock.runFor(60_000)
    await expect.poll(() => answersOf(contest), { timeout: 3000 }).toEqual(given)
  }).toPass()
  await expect(page.getByText('限时训练')).toBeVisible()
})
