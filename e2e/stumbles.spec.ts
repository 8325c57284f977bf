/*
 * Lets the contest server fail in many ways during a contest, and checks that the child keeps
 * playing without messages while answers and the final report are sent until they get through.
 * Faults are queued per call before the screen under test opens, and the page's clock is then run
 * forward so that retries come due quickly. The second test keeps one report failing until the
 * next schedule is under way.
 */
import type { Page } from '@playwright/test'
import type { Fault } from '../sandbox/control/faults'
import { answer, arrive, awaitStart, enterPaper, expect, test, type Contest } from './contestDay'
import type { Service } from './fixtures'

test.describe.configure({ timeout: 90_000 })

const CALLS = ['info', 'poll', 'questions', 'startAnswering', 'answer', 'finishAnswering']
/** What a server says that has too much to do. After the last one it does what it is asked. */
const STUMBLES: Omit<Fault, 'path'>[] = [
  { status: 500 },
  { envelope: { code: '500', msg: '系统繁忙' } },
  { envelope: { code: 1, msg: '系统繁忙' } },
  { status: 404 },
  { status: 429 },
  { drop: 'before' },
  {},
]

async function stumble(service: Service, turns = 2) {
  for (const call of CALLS) {
    const path = `/competitionPlayer/${call}`
    // Two turns of the seven entries make fourteen faults for each call. The empty entry at the
    // end of a turn lets one request through before the failures begin again.
    const faults = Array.from({ length: turns }, () => STUMBLES).flat()
    for (const fault of faults) await service.disturb({ path, times: 1, ...fault })
  }
}

/** Notes every message that is shown from now on. */
async function noteMessages(page: Page) {
  const messages: string[] = []
  await page.exposeFunction('noteMessage', (text: string) => void messages.push(text))
  await page.evaluate(() => {
    const { noteMessage } = window as unknown as { noteMessage(text: string): void }
    // Only nodes added directly to the body are seen, and only messages and overlays among them
    // are passed on to the list in the test.
    new MutationObserver((changes) => {
      for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes])) {
        const isMessage = node instanceof Element && node.matches('.el-message, .el-overlay')
        if (isMessage) noteMessage(node.textContent)
      }
    }).observe(document.body, { childList: true })
  })
  return messages
}

const answersOf = async (contest: Contest) =>
  (await contest.records()).flatMap(({ arrivals }) => arrivals.map((one) => one.answer))

test('a stumbling server signs nobody out, covers no question and gets every answer', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 5 })
  await arrive(page)
  await page.getByText('开始比赛倒计时').waitFor()
  const messages = await noteMessages(page)
  await stumble(service)
  // Leaving the information screen and coming back opens it anew, now with the faults waiting.
  await page.goto('/#/competition/setting')
  await page.goto('/#/competition/info')
  await expect(page.getByRole('status')).toHaveText(/正在重新连接/)

  // Each round gives the page five more seconds of its own time, until the retries have used up
  // enough faults for the paper to open.
  await expect(async () => {
    await page.clock.runFor(5000)
    await expect(page).toHaveURL(/competition\/play/, { timeout: 500 })
  }).toPass()
  for (const text of ['1', '2', '3', '4', '5']) await answer(page, text)
  await expect(page.getByText('等待答题结束')).toBeVisible()

  await expect(async () => {
    await page.clock.runFor(5000)
    expect(await answersOf(contest)).toEqual(['1', '2', '3', '4', '5'])
    expect((await contest.change({})).paperState).toBe('FINISHED')
  }).toPass()
  expect(messages).toEqual([])
})

test('the end of a schedule is reported although the next one has begun', async ({
  page,
  service,
  contest,
}) => {
  const [first] = await contest.start({ pattern: 2, questions: 1 }, { pattern: 2, questions: 2 })
  await enterPaper(page)
  await service.disturb({ path: '/competitionPlayer/finishAnswering', status: 500 })
  await answer(page, '1')
  await expect(page.getByText('等待答题结束')).toBeVisible()
  await contest.next()
  for (let step = 0; step < 3; step++) await contest.next()
  await page.getByRole('button', { name: '返回' }).click()
  await awaitStart(page)
  // This paper has two questions and gets one answer, so it has no end to report yet.
  await answer(page, '2')

  const reports = () => service.arrivals('/competitionPlayer/finishAnswering')
  // Reports that failed so far are counted, so that slice leaves only those sent after the faults
  // ended.
  const inVain = (await reports()).length
  await contest.endFaults()
  await page.clock.runFor(60_000)
  // In this clock a minute passes at once: a report on its way may time out, and goes out once more.
  const reported = async () =>
    new Set((await reports()).slice(inVain).map(({ body }) => JSON.stringify(body)))
  // A Set lets the same report go out twice, but a report for the other schedule would add a
  // second member.
  await expect.poll(reported).toEqual(new Set([JSON.stringify({ scheduleId: first })]))
})
