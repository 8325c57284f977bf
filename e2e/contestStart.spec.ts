/*
 * Checks the last minute before a paper: what happens when questions, code or network are missing,
 * and that a reload, the back key or a new sign-in does not start the countdown again. A test
 * opens the day with `contest.start`, reaches the information screen, usually through `arrive`,
 * and lets `awaitStart` run off the minute up to the paper.
 */
import { answer, arrive, awaitStart, enterPaper, expect, test } from './contestDay'
import { fillIn, signIn } from './fixtures'

test('counts down anew when the questions have not come in time', async ({
  page,
  service,
  contest,
}) => {
  const body = { questions: [], duration: 0, pattern: 2 }
  await service.disturb({ path: '/competitionPlayer/questions', envelope: { code: '0', body } })
  await contest.start({ pattern: 2, questions: 2 })
  await arrive(page)
  await page.getByText('开始比赛倒计时').waitFor()
  await page.clock.runFor(60_000)
  await expect(page.getByText('题目未下载成功')).toBeVisible()

  await contest.endFaults()
  await page.clock.runFor(5_000)
  // `awaitStart` runs off a second full minute, for the countdown has begun anew.
  await awaitStart(page)
})

test('begins at the same moment, however often the page starts anew or the back key is pressed', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 1 })
  await arrive(page)
  const left = page.getByRole('timer')
  await left.waitFor()
  await page.clock.runFor(40_000)
  for (let start = 0; start < 2; start++) {
    await page.reload()
    // Of 60 seconds 40 are gone, so at most 20 remain. A countdown begun anew would show nearly 60
    // and fail.
    await expect(left).toHaveText(/^(1\d|20)$/)
  }
  await page.clock.runFor(20_000)
  await page.waitForURL(/competition\/play/)

  const visits = async () => (await service.arrivals('/competitionPlayer/info')).length
  const before = await visits()
  await page.evaluate(() => history.back())
  await expect(page.locator('.keypad')).toBeVisible()
  // Going back to the information screen would show as one more call of info.
  expect(await visits()).toBe(before)
})

test('counts on for a player who is signed in again, by an order or by themselves', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 1 })
  await arrive(page)
  const left = page.getByRole('timer')
  await left.waitFor()
  await page.clock.runFor(40_000)
  // Counts only loads from here on, so the zero below means that the new sign-in happened within
  // the running page.
  let loads = 0
  page.on('load', () => (loads += 1))
  const device = (await page.evaluate(() => window.device?.uuid)) ?? ''
  const order = () => service.order(device, '{"command":"login"}')
  await expect.poll(order, { timeout: 15_000 }).toEqual({ devices: 1 })
  await expect.poll(async () => (await service.arrivals('/auth/localDevice')).length).toBe(1)
  await page.waitForURL(/competition\/info/)
  await expect(left).toHaveText(/^(1\d|20)$/)
  expect(loads).toBe(0)

  await service.disturb({ path: '/competitionPlayer/poll', times: 1, status: 401 })
  await page.clock.runFor(2000)
  await page.waitForURL(/login/)
  await fillIn(page, '13800000002')
  // Anything from 0 to 19: the two seconds run off above have taken the countdown below 20.
  await expect(left).toHaveText(/^(1?\d)$/)
})

test('says that the questions do not open, and opens them as soon as it can', async ({
  page,
  contest,
}) => {
  const modes = '**/assets/Timer-*.js'
  // Without this script the questions cannot open. Once the route is gone, the waiting inside
  // `answer` runs the clock on until a retry succeeds.
  await page.route(modes, (route) => route.abort())
  await contest.start({ pattern: 2, questions: 1 })
  await enterPaper(page)
  await page.clock.runFor(1_000)
  const notice = page.getByText('题目还没有打开，正在重试，请稍等。')
  await expect(notice).toBeVisible()
  await page.clock.runFor(10_000)
  await expect(notice).toBeVisible()
  await page.unroute(modes)
  await answer(page, '7')
  await expect(page.getByText('等待答题结束')).toBeVisible()
})

test('begins although the network has gone during the last minute', async ({
  page,
  context,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 1, modes: ['watchbeadcal'] })
  await arrive(page)
  await page.getByText('开始比赛倒计时').waitFor()
  await page.clock.runFor(10_000)
  // From here on the page has to manage with what it loaded up to the tenth second of the
  // countdown.
  await context.setOffline(true)
  await awaitStart(page)
  await answer(page, '7')
  await context.setOffline(false)
  const answers = async () => (await contest.records())[0].arrivals.map(({ answer }) => answer)
  await expect.poll(answers).toEqual(['7'])
})

test('begins although the server has got a new version since the sign-in', async ({
  page,
  contest,
}) => {
  await page.clock.install()
  await signIn(page)
  const loaded = page.waitForResponse(/\/assets\/Twins-.*\.js$/)
  await page.clock.runFor(3_000)
  await loaded
  // Others are still on their way.
  await page.waitForTimeout(500)
  // Every asset asked for later is gone, so the paper can open only with what has been loaded
  // already.
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))

  await contest.start({ pattern: 2, questions: 1 })
  await page.clock.runFor(60_000)
  await page.getByRole('button', { name: '确认' }).click()
  await awaitStart(page)
  await answer(page, '7')
  await expect(page.getByText('等待答题结束')).toBeVisible()
})

test('shows nobody its questions before it begins', async ({ page, contest }) => {
  await contest.start({ pattern: 2, questions: 1 })
  await arrive(page)
  const countdown = page.getByText('开始比赛倒计时')
  await countdown.waitFor()
  await page.clock.runFor(10_000)
  // Goes to the paper by its address while the countdown still runs; the heading may show, but the
  // countdown has to return.
  await page.evaluate(() => (location.hash = '#/competition/play'))
  await expect(page.getByRole('heading', { name: '请准备' })).toBeVisible()
  await page.clock.runFor(10_000)
  await expect(countdown).toBeVisible()
  await awaitStart(page)
  await answer(page, '7')
  await expect(page.getByText('等待答题结束')).toBeVisible()
})
