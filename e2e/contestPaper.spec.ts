/*
 * Plays contest papers in a browser and checks that answers and time survive reloads, changes of
 * player, failing calls and an expired sign-in. A test opens a day with `contest.start`, enters
 * the paper, then disturbs the page or the service. The count of answered questions and the timer
 * tell what the player sees, `contest.records` what has arrived. After `enterPaper` the page's
 * clock is a mocked one that can skip time but also runs on by itself, so many comparisons leave
 * some seconds to spare.
 */
import type { Page } from '@playwright/test'
import { answer, awaitStart, bodies, enterPaper, expect, test, type Contest } from './contestDay'
import { fillIn, signIn, signOut, stored } from './fixtures'
import { leave } from './homeKey'

test.describe.configure({ timeout: 60_000 })

/** What arrived for the first questions. */
const answersOf = async (contest: Contest) =>
  (await contest.records()).slice(0, 4).map(({ arrivals }) => arrivals.map(({ answer }) => answer))

const rightAnswer = async (contest: Contest, place: number) =>
  (await contest.records())[place].rightAnswer

const answered = (page: Page) => page.locator('.number-answered')

test('sends every answer once, in order, between one report of the start and one of the end', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 3 })
  await enterPaper(page)
  await expect(page.getByRole('heading', { name: '请准备' })).toBeVisible()
  for (const text of ['12', '3.5', '678']) await answer(page, text)
  await expect(page.getByText('等待答题结束')).toBeVisible()

  const sent = await service.arrivals('/competitionPlayer/')
  const posts = sent.filter(({ path }) => /answer/i.test(path))
  const names = posts.map(({ path }) => path.split('/').at(-1))
  // The start is reported after the first answer, not before it, and the end after the last one. A
  // repeated answer would lengthen this list.
  expect(names).toEqual(['answer', 'startAnswering', 'answer', 'answer', 'finishAnswering'])

  const records = await contest.records()
  const answers = bodies(posts.filter(({ path }) => path.endsWith('/answer')))
  expect(answers).toMatchObject(
    ['12', '3.5', '678'].map((text, index) => ({
      answer: text,
      questionId: String(records[index].questionId),
      scheduleId: records[index].scheduleId,
    })),
  )
  for (const { start, end } of answers) {
    expect(`${start} ${end}`).toMatch(/^(\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} ?){2}$/)
    // Both times have the same fixed width, from the year down to the milliseconds, so comparing
    // them as text compares them in time.
    expect(end > start).toBe(true)
  }
})

test('goes on where another device has left a paper, with the time that is left', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 1, questions: 20, duration: 10 })
  await contest.answerElsewhere(5, 30)
  await signIn(page)
  await expect(answered(page)).toHaveText(/5$/)
  // Five answers of 30 seconds each have used 150 of the 600 seconds, which leaves 450, or 7
  // minutes 30.
  await expect(page.getByRole('timer')).toHaveText(`7'30"`)
})

test('an order in the middle of a paper leaves no answer behind', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 4 })
  await enterPaper(page)
  // Answers given from here until `endFaults` get a 503 and have to wait on the device, so some
  // may still be unsent when the order comes.
  await service.disturb({ path: '/competitionPlayer/answer', status: 503 })
  for (const text of ['1', '2', '3']) await answer(page, text)
  await service.endFaults()

  const device = (await page.evaluate(() => window.device?.uuid)) ?? ''
  // Set up before the order is given, since the load could otherwise be over before anyone waits
  // for it.
  const reloaded = page.waitForEvent('load')
  const order = () => service.order(device, '{"command":"login"}', 'HT1001')
  await expect.poll(order, { timeout: 15_000 }).toEqual({ devices: 1 })
  await reloaded
  await expect(page).toHaveURL(/competition\/info/)
  expect(await answersOf(contest)).toEqual([['1'], ['2'], ['3'], []])
  expect(await stored(page)).toMatchObject({ asideAnswers: [], trainAnswers: [], password: '' })
})

/** All ids of the day get six digits more on their way into the page, and lose them on the way out. */
const withLongIds = (page: Page) =>
  page.route('**/api/competitionPlayer/**', async (route) => {
    // Undoes the lengthening below: 1234567000000000001 becomes 7000000000001 again. The prefix
    // goes only where 13 digits and then the end of the number follow it.
    const shorten = (text: string) => text.replace(/123456(?=\d{13}\b)/g, '')
    const request = route.request()
    const postData = request.postData()
    const response = await route.fetch({
      url: shorten(request.url()),
      postData: postData ? shorten(postData) : undefined,
    })
    // A bare 13-digit number after a colon, comma or bracket gets the prefix, while a quoted one
    // stays as it is. With only two groups in the pattern, `$11` means group one followed by a 1.
    // The result has 19 digits, a size at which JavaScript numbers lie 256 apart, so neighbouring
    // ids parsed as numbers could become the same.
    const body = (await response.text()).replace(/([:,[])(\d{13})\b/g, '$1123456$2')
    await route.fulfill({ response, body })
  })

test('every question keeps its own id, though it is too long for a number', async ({
  page,
  contest,
}) => {
  await withLongIds(page)
  await contest.start({ pattern: 2, questions: 4 })
  await enterPaper(page)
  for (const text of ['1', '2', '3', '4']) await answer(page, text)
  await expect(page.getByText('等待答题结束')).toBeVisible()
  expect(await answersOf(contest)).toEqual([['1'], ['2'], ['3'], ['4']])
})

/** The seconds on the clock. */
async function secondsLeft(page: Page) {
  // A timer of `7'30"` splits into 7 and `30"`. `parseInt` drops the closing mark, which gives 7 *
  // 60 + 30 = 450. A text without seconds counts as whole minutes, and an empty one as 0.
  const [minutes, seconds = 0] = ((await page.getByRole('timer').textContent()) ?? '').split("'")
  return Number(minutes) * 60 + parseInt(String(seconds))
}

test('leaving gives no time back', async ({ page, contest }) => {
  await contest.start({ pattern: 1, questions: 20, duration: 2 })
  await enterPaper(page)
  await answer(page, '1')
  await page.clock.runFor(60_000)
  let left = await secondsLeft(page)
  expect(left).toBeLessThan(62)
  for (const time of ['once', 'twice']) {
    await page.reload()
    await expect(answered(page), time).toHaveText(/1$/)
    await expect(page.getByRole('timer')).toBeVisible()
    const now = await secondsLeft(page)
    // Each reload is measured against the one before. The timer may not rise, and may fall by less
    // than 15 seconds while the page loads.
    expect(now).toBeLessThanOrEqual(left)
    expect(now).toBeGreaterThan(left - 15)
    left = now
  }
})

test('another child on the tablet gives the first one no time back', async ({ page, contest }) => {
  await contest.start({ pattern: 1, questions: 20, duration: 5 })
  await enterPaper(page)
  await page.clock.runFor(30_000)
  const left = await secondsLeft(page)
  // `replaceState` changes the address without firing an event, so the running paper does not
  // notice; only the reload opens the settings.
  await page.evaluate(() => history.replaceState(null, '', '#/competition/setting'))
  await page.reload()
  await signOut(page)
  await fillIn(page, '13800000001')
  await page.getByRole('button', { name: '点击进入' }).first().click()
  await page.waitForURL(/competition\/info/)
  // These 30 seconds pass under the other account and still count against the paper of the first.
  await page.clock.runFor(30_000)
  await signOut(page)

  // Nothing is answered yet, so the server does not know that the paper has begun.
  await fillIn(page, '13800000002')
  await page.waitForURL(/competition\/play/)
  await page.clock.runFor(1_000)
  expect(await secondsLeft(page)).toBeLessThanOrEqual(left - 30)
})

test('a rest in the settings costs time, and a server that is away costs none', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 1, questions: 20, duration: 5 })
  await enterPaper(page)
  await answer(page, '1')
  const clock = page.getByRole('timer')
  let left = await secondsLeft(page)
  await page.evaluate(() => history.replaceState(null, '', '#/competition/setting'))
  await page.reload()
  await expect(page.getByRole('button', { name: '退出登录' })).toBeVisible()
  // Whoever rests is led back.
  await page.clock.fastForward(40_000)
  await expect(clock).toBeVisible()
  // At least 30 of the 40 seconds spent in the settings have to be gone from the timer.
  expect(await secondsLeft(page)).toBeLessThanOrEqual(left - 30)

  left = await secondsLeft(page)
  for (const call of ['poll', 'info']) {
    await service.disturb({ path: `/competitionPlayer/${call}`, status: 503 })
  }
  await page.reload()
  await expect(page.getByText('应用还没有打开')).toHaveCount(0)
  await page.clock.runFor(60_000)
  // Who waits for it may well try this.
  await page.reload()
  await expect(page.getByText('应用还没有打开')).toHaveCount(0)
  await contest.endFaults()
  await page.clock.runFor(10_000)
  await expect(clock).toBeVisible()
  // Some 70 seconds have been run off since `left` was read, yet fewer than 30 may be missing.
  expect(await secondsLeft(page)).toBeGreaterThan(left - 30)
})

test('a sign-in that expires leaves a minute to come back, and no more', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 1, questions: 20, duration: 9 })
  await enterPaper(page)
  await answer(page, '1')
  // Each pair is the time spent at the sign-in and what it has to cost, in seconds. The first 60
  // are free: 40 cost nothing, 160 cost 100.
  for (const [wait, cost] of [
    [40, 0],
    [160, 100],
  ]) {
    const left = await secondsLeft(page)
    await service.disturb({ path: '/competitionPlayer/poll', times: 1, status: 401 })
    await page.clock.runFor(2000)
    await page.waitForURL(/login/)
    await page.clock.fastForward(wait * 1000)
    // Whoever starts the app anew gets no second one.
    await page.reload()
    await fillIn(page, '13800000002')
    await page.waitForURL(/competition\/play/)
    await expect(page.getByRole('timer')).toBeVisible()
    const used = left - (await secondsLeft(page))
    expect(used).toBeGreaterThanOrEqual(cost)
    // The 20 seconds on top cover the clock running on through the reload, the sign-in and the two
    // seconds above.
    expect(used).toBeLessThan(cost + 20)
  }
})

test('the home key stops no clock, not even where the device closes the app', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 1, questions: 20, duration: 2 })
  await enterPaper(page)
  await answer(page, '1')
  let left = await secondsLeft(page)
  await leave(page, () => page.clock.fastForward(60_000))
  await expect.poll(() => secondsLeft(page)).toBeLessThanOrEqual(left - 60)
  left = await secondsLeft(page)
  // At most 60 seconds can be left here. More than 40 must be, so that the next absence of 30 does
  // not end the paper.
  expect(left).toBeGreaterThan(40)

  await leave(page, async () => {
    // Moves the date on without firing a timer, so after the reload the app can know of the 30
    // seconds only from the time of day.
    await page.clock.setSystemTime(await page.evaluate(() => Date.now() + 30_000))
    await page.reload()
  })
  await expect(answered(page)).toHaveText(/1$/)
  await expect(page.getByRole('timer')).toBeVisible()
  expect(await secondsLeft(page)).toBeLessThanOrEqual(left - 30)
})

test('lives that are lost stay lost, and an exercise without any is over', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 5, modes: ['watchheartcal'], lives: 3 })
  await enterPaper(page)
  const lives = page.locator('.hearts')
  await answer(page, '0')
  await answer(page, '0')
  await page.reload()
  await expect(lives).toHaveAccessibleName('1 / 3')

  await answer(page, '0')
  // The third wrong answer ends the first exercise, and the next one starts with all its lives.
  // The count stays at 3: the two skipped questions are not counted as answered.
  await expect(lives).toHaveAccessibleName('3 / 3')
  await expect(answered(page)).toHaveText(/3$/)
  await page.reload()
  await expect(lives).toHaveAccessibleName('3 / 3')
  await expect(answered(page)).toHaveText(/3$/)
  for (const text of ['0', '0', '0']) await answer(page, text)
  await expect(page.getByText('等待答题结束')).toBeVisible()
  const records = await contest.records()
  const places = records.flatMap(({ arrivals }, place) => (arrivals.length > 0 ? [place] : []))
  // Places 3 and 4 are skipped because the first exercise was over; the second begins at 5 and is
  // over after 7.
  expect(places).toEqual([0, 1, 2, 5, 6, 7])
})

test('an answer takes as long as its question was open, also before a reload', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 2, modes: ['watchbeadcal'] })
  await enterPaper(page)
  await expect(page.locator('.keypad')).toBeVisible()
  await page.clock.runFor(60_000)
  await expect(page.getByRole('button', { name: '返回' })).toHaveCount(0)
  await page.reload()
  await answer(page, '7')
  const arrivals = async () => (await contest.records())[0].arrivals
  await expect.poll(async () => (await arrivals()).length).toBe(1)
  const [{ start, end }] = await arrivals()
  // Start and end span the whole 60 seconds before the reload; a start taken anew after it would
  // give far less.
  expect((Date.parse(end) - Date.parse(start)) / 1000).toBeGreaterThan(59)
})

test('only the missing half of a pair is asked for', async ({ page, contest }) => {
  await contest.start({ pattern: 2, questions: 2, modes: ['lightningcal'] })
  // Three answers fill the first pair and half of the second, so of these two pairs only place 3
  // is open.
  await contest.answerElsewhere(3, 5)
  await signIn(page)
  await expect(page.locator('.textBox').first()).toHaveText('✓', { timeout: 30_000 })
  // Without `arrive` the page keeps its real clock, so the wait takes real time instead of running
  // a mocked one.
  await answer(page, '7', () => page.waitForTimeout(100))
  await expect.poll(() => answersOf(contest)).toMatchObject([[/./], [/./], [/./], ['7']])
})

test('a schedule that is run once more begins with its first question', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 1, questions: 4, duration: 2 })
  await enterPaper(page)
  await answer(page, '1')
  await answer(page, '2')
  await page.clock.runFor(30_000)
  await contest.change({ stage: 'PLANNED', paperState: 'NOT_START' })
  await page.waitForURL(/competition\/info/)
  await contest.next()
  await contest.next()
  await awaitStart(page)
  await expect(answered(page)).toHaveText(/0$/)
  expect(await secondsLeft(page)).toBe(120)
})

test('broken rows give no question, and take no answer from the others', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 7 })
  // The first, the middle and the last row. Each answer below is its place plus one, so an answer
  // that slid to a neighbour would show: place 4 gets 5.
  await contest.breakRows(0, 3, 6)
  await enterPaper(page)
  await answer(page, '2')
  await answer(page, '3')
  await expect(answered(page)).toHaveText(/2$/)
  await page.reload()
  await expect(answered(page)).toHaveText(/2$/)
  await answer(page, '5')
  await answer(page, '6')
  await expect(page.getByText('等待答题结束')).toBeVisible()
  const answers = (await contest.records()).map(({ arrivals }) => arrivals.map((one) => one.answer))
  expect(answers).toEqual([[], ['2'], ['3'], [], ['5'], ['6'], []])
})

test('a paper whose time runs out with answers on the device loses none of them', async ({
  page,
  service,
  contest,
}) => {
  // 0.2 minutes are 12 seconds, which is what `runFor` below lets pass.
  await contest.start({ pattern: 1, questions: 20, duration: 0.2 })
  await enterPaper(page)
  await answer(page, '1')
  // Waits until the first answer is in, as the faults that follow could otherwise catch it too.
  await expect.poll(() => answersOf(contest)).toEqual([['1'], [], [], []])
  await service.disturb({ path: '/competitionPlayer/answer', drop: 'before' })
  await service.disturb({ path: '/competitionPlayer/finishAnswering', drop: 'before', times: 1 })
  await answer(page, '2')
  await answer(page, '3')
  await page.clock.runFor(12_000)
  await expect(page.getByText('等待答题结束')).toBeVisible()
  expect(await answersOf(contest)).toEqual([['1'], [], [], []])

  await contest.endFaults()
  await expect.poll(() => answersOf(contest)).toEqual([['1'], ['2'], ['3'], []])
  await expect.poll(async () => (await contest.change({})).paperState).toBe('FINISHED')
  // The information screen stays: there is no way back into the paper.
  await expect(page.getByText('等待答题结束')).toBeVisible()
})

test('a paper that the server still holds open is not played again', async ({
  page,
  contest,
  service,
}) => {
  await contest.start({ pattern: 2, questions: 2 })
  await enterPaper(page)
  await service.disturb({ path: '/competitionPlayer/finishAnswering', status: 500 })
  await answer(page, '1')
  await answer(page, '2')
  await page.waitForURL(/competition\/info/)
  await page.reload()
  await expect(page.getByText('等待答题结束')).toBeVisible()
  await contest.endFaults()
  await expect.poll(async () => (await contest.change({})).paperState).toBe('FINISHED')
  expect(await answersOf(contest)).toEqual([['1'], ['2']])
})

test('a qualified player enters the next round, also one that began meanwhile', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 3, questions: 1, rounds: 3 })
  await enterPaper(page)
  await answer(page, await rightAnswer(contest, 0))
  await expect(page.getByText('等待答题结束')).toBeVisible()
  // Only the part after the hash changes, so the page is not loaded anew. The next round then
  // begins while the player is in the settings.
  await page.goto('/#/competition/setting')
  await contest.next()
  await page.goto('/#/competition/info')
  await page.waitForURL(/competition\/play/)
  await answer(page, await rightAnswer(contest, 1))
  await expect(page.getByText('等待答题结束')).toBeVisible()
  await expect.poll(async () => (await contest.change({})).paperState).toBe('FINISHED')
})

test('nobody signs out without knowing that answers stay behind', async ({
  page,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 3 })
  await enterPaper(page)
  await service.disturb({ path: '/competitionPlayer/answer', drop: 'before' })
  for (const text of ['1', '2', '3']) await answer(page, text)
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '个人设置' }).click()
  await service.disturb({ path: '/', drop: 'before' })
  // Hides the imported `signOut` inside this test; here it is the button itself, so that the
  // question can appear in between.
  const signOut = page.getByRole('button', { name: '退出登录' })
  await signOut.click()
  const question = page.getByRole('alertdialog', { name: '还有 3 份答案没有交上去' })
  await question.getByRole('button', { name: '先不退出' }).click()
  await expect(question).toBeHidden()

  await contest.endFaults()
  await signOut.click()
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
  const records = await contest.records()
  expect(records.slice(0, 3).map(({ arrivals }) => arrivals[0]?.answer)).toEqual(['1', '2', '3'])
})
