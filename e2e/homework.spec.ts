/*
 * Follows a student's homework from the list through its parts to the saved result. A test first
 * gives homework in a fresh school, then plays it in the page, and at the end compares the screen
 * with the requests that arrived or the submissions the school holds. Changes to the school come
 * before the page loads the data they concern. Several tests cut off, delay or stop the service to
 * see that work is neither lost nor saved twice. The last group uses the ready-made school
 * instead.
 */
import type { Page } from '@playwright/test'
import type { DrillTask } from '../src/api/schoolTypes'
import { clockText, DAY } from '../sandbox/school/dates'
import { oralTask } from '../sandbox/school/tasks'
import { button, leavePractice, write } from './fingers'
import { expect, fillIn, signInAtSchool, test as base } from './fixtures'
import { card, give, open, sumsToSee, test } from './givenHomework'

test.use({ frontEnd: 'student' })

/**
 * Adds a digit, so '12' becomes '120'.
 */
const wrong = (answer: string) => `${answer}0`

/** Lets time pass until the clock of the exercise reads so. */
async function passUntil(page: Page, time: string) {
  const clock = page.getByRole('timer')
  await expect(clock).toBeVisible()
  // The clock runs on between reading the time and pausing, and can't be paused in the past, hence
  // the 100 ms ahead.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 100)
  // Small steps stop at the first moment the text fits. The exercise must not be past that time
  // already, or the loop won't end. The clock has to be installed before the page is used.
  while ((await clock.textContent()) !== time) await page.clock.runFor(100)
  await page.clock.resume()
}

test('a part is played, its wrong question once more, and all of it is saved', async ({
  page,
  service,
  school,
}) => {
  const homework = give(school, '周末练习', [sumsToSee(5)])
  // Two different ids, so that a save that mixes up work and part can't pass.
  homework.works[0].id = 7
  homework.parts[0].id = 12
  const { answers } = (homework.parts[0].homework_content as DrillTask).exercise
  const saves = async () =>
    (await service.arrivals('/student/homework/save', '/school')).map(({ body }) => body)

  await page.clock.install()
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await open(page, '综合题型')
  await write(page, wrong(answers[0]))
  // Answers two to four are right. The last is held back until the clock reads 62 seconds, because
  // giving it ends the run: 4 of 5 right, 80%.
  for (const answer of answers.slice(1, 4)) await write(page, answer)
  await passUntil(page, `1'2"`)
  await write(page, answers[4])
  await expect(page.getByRole('heading', { name: '你真棒！' })).toBeVisible()
  await expect(
    page.getByText('共 5 题，做对 4 题，做错 1题，正确率：80%，用时00时01分02秒'),
  ).toBeVisible()
  const ids = { sub_homework_id: '12', student_homework_id: '7' }
  // The duration is the 1'2" from the clock in seconds.
  const first = { ...ids, duration: 62, correct_count: '4', incorrect_count: '1' }
  expect(await saves()).toEqual([expect.objectContaining(first)])

  await page.getByRole('button', { name: '错题重做' }).click()
  // The clock of the repeat starts from zero. The screen adds both runs, 62 + 9 = 71 seconds or
  // 1:11, while the save carries only the 9, with the counts of the whole part, 5 and 0.
  await passUntil(page, `0'9"`)
  await write(page, answers[0])
  await expect(page.getByRole('heading', { name: '你太优秀了！' })).toBeVisible()
  await expect(page.getByText('用时00时01分11秒')).toBeVisible()
  const second = { ...ids, duration: 9, correct_count: '5', incorrect_count: '0' }
  expect((await saves()).slice(1)).toEqual([expect.objectContaining(second)])

  await leavePractice(page)
  await expect(card(page, '综合题型')).toContainText('已完成')
})

test('between two parts nobody waits for the server, and its late word ends no run', async ({
  page,
  service,
  school,
}) => {
  const { works } = give(school, '周末练习', [sumsToSee(1), sumsToSee(1)])
  const parts = card(page, '综合题型')
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  for (const place of [0, 1]) {
    await parts.nth(place).getByRole('button').click()
    await write(page, '1')
    await expect(button(page, '重做一次')).toBeVisible()
    // Delays one reply to the homework's detail by 4 seconds and turns it into a 401, so it can
    // come in while the second part is on.
    const late = { path: '/student/homework/detail', times: 1, delay: 4000, status: 401 }
    // Set before the first part is left, since the next request for the detail is the one to be
    // hit.
    if (place === 0) await service.disturb(late, '/school')
    await leavePractice(page)
  }
  await expect(parts).toContainText(['已完成', '已完成'])
  expect(works[0].submissions).toHaveLength(2)
})

test('a part that ends without a server reaches it under its own student', async ({
  page,
  context,
  service,
  school,
}) => {
  const homework = give(school, '周末练习', [sumsToSee(1)])
  const { answers } = (homework.parts[0].homework_content as DrillTask).exercise
  // The desktop shell asks for a sign-in at each start.
  await context.addInitScript(() => {
    Object.assign(window, { global: { process: { versions: { node: '20.0.0' } } } })
  })
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await open(page, '综合题型')
  await expect(page.getByRole('timer')).toBeVisible()
  // Stops only when the exercise is on the screen, as its task comes from the service.
  await service.stop()
  await write(page, answers[0])
  await expect(page.getByRole('heading', { name: '你太优秀了！' })).toBeVisible()
  await expect(page.locator('.el-message')).toHaveText([/^提交用户数据失败!.*稍后会自动提交/])
  await page.close()

  await service.start()
  // A new page in the same context still has the storage of the closed one, where the unsent
  // result waits.
  const again = await context.newPage()
  async function signIn(account: string) {
    await again.getByText('我已阅读并同意').click()
    await fillIn(again, account)
    await expect(again.getByRole('heading', { name: '我的作业' })).toBeVisible()
  }
  await again.goto('/')
  // The other student signs in first: the waiting result must not go out under that account.
  await signIn('s1002')
  expect(await service.arrivals('/student/homework/save', '/school')).toEqual([])
  await again.reload()
  await signIn('s1001')
  await open(again, '周末练习')
  // The card counts the part as done even while its save may still be waiting.
  await expect(card(again, '综合题型')).toContainText('已完成')
  // What had no reply goes out again when the server can't be at it any more.
  await expect
    .poll(() => service.arrivals('/student/homework/save', '/school'), { timeout: 30_000 })
    .toHaveLength(1)
  expect(homework.works[0].submissions).toMatchObject([{ correct_count: 1, incorrect_count: 0 }])
})

test('homework comes page by page, and tells what its parts are', async ({ page, school }) => {
  const [student] = school.students.accounts
  // A part of a day isn't counted: 30.9 days are shown as 30.
  student.expire_time = clockText(school.now() + 30.9 * DAY)
  // With the one added below there are seven, at three a page: 3 + 3 + 1 gives the three pages.
  for (const day of ['一', '二', '三', '四', '五', '六']) give(school, `周${day}`, [sumsToSee(1)])
  // The card takes its name from the first piece of the title and its type from the last. The
  // pattern below is anchored at both ends, so the middle piece must not show.
  const title = '加减综合 · 均匀题型 · 看心算'
  give(school, '周日', [{ ...sumsToSee(10), title }])
  await signInAtSchool(page, 's1001')
  await expect(page.getByRole('article')).toHaveCount(3)
  await expect(page.getByText('1 / 3')).toBeVisible()
  const day = student.expire_time.slice(0, 10)
  await expect(page.getByText(`到期时间：${day} (30天后到期)`)).toBeVisible()

  await open(page, '周日')
  await expect(page.getByRole('article')).toHaveText([
    /^未完成\s*加减综合\s*类型：看心算\s*题数：共10题\s*开始做题$/,
  ])
})

test('an oral part is done with a press, whatever the server says to that', async ({
  page,
  service,
  school,
}) => {
  const { works } = give(school, '周末练习', [oralTask('打百子，请家长看着。')])
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await open(page, '口述作业')
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('打百子，请家长看着。')
  await expect(card(page, '口述作业')).toContainText('未完成')
  // The save reaches the server and only the reply is lost, so the app reports a failure although
  // the submission is stored.
  await service.disturb({ path: '/student/homework/save', times: 1, drop: 'after' }, '/school')
  await dialog.getByRole('button', { name: '完成' }).click()
  await expect(page.locator('.el-message')).toHaveText([/^提交用户数据失败!.*稍后会自动提交/])
  await expect(dialog).toBeHidden()
  await expect(card(page, '口述作业')).toContainText('已完成')

  await button(page, '设置').click()
  await button(page, '退出登录').click()
  await expect(button(page, '登录')).toBeVisible()
  // Signing out meanwhile must not have stored the same work a second time.
  expect(works[0].submissions).toHaveLength(1)
  const [{ body }] = await service.arrivals('/student/homework/save', '/school')
  // An oral part has nothing to count and is saved as one right answer out of one, with no time
  // and no answers.
  expect(body).toMatchObject({
    duration: 0,
    correct_count: '1',
    incorrect_count: '0',
    student_homework_content: { userAnswers: [], userAnswers1: [] },
  })
})

test('the back key asks before a run is left, and leads to its homework', async ({
  page,
  school,
}) => {
  give(school, '周末练习', [sumsToSee(2)])
  await signInAtSchool(page, 's1001')
  await page.getByRole('button', { name: '设置' }).click()
  await page.getByRole('button', { name: '我的作业' }).click()
  await open(page, '周末练习')
  await open(page, '综合题型')
  await write(page, '1')
  // Cancelling has to come first, as confirming leaves the run. One of two questions is answered,
  // so the run is still open and the count shows that nothing was lost.
  for (const [choice, place] of [
    ['取消', page.getByText('已答题数量 : 1')],
    ['确定', card(page, '综合题型')],
  ] as const) {
    await page.goBack()
    const question = page.getByRole('dialog', { name: '提示' })
    await question.getByRole('button', { name: choice }).click()
    await expect(question).toBeHidden()
    await expect(place).toBeVisible()
  }
})

test('in an app just opened, the back key closes a text, and then its homework', async ({
  context,
  page,
  school,
}) => {
  give(school, '周末练习', [oralTask('打百子')])
  await signInAtSchool(page, 's1001')
  await expect(card(page, '周末练习')).toBeVisible()
  // The new page stays signed in but has a history of its own, without the steps taken before.
  await page.close()
  const app = await context.newPage()
  await app.goto('/')
  await open(app, '周末练习')
  await open(app, '口述作业')
  const text = app.getByRole('dialog')
  await expect(text).toBeVisible()
  await app.goBack()
  await expect(text).toBeHidden()
  await expect(card(app, '口述作业')).toBeVisible()
  await app.goBack()
  await expect(card(app, '周末练习')).toBeVisible()
})

test('a part that has lost its task keeps nobody from the others', async ({ page, school }) => {
  const { parts, works } = give(school, '周末练习', [sumsToSee(1), sumsToSee(1)])
  Object.assign(parts[0], { homework_content: null })
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await page.getByRole('article').first().getByRole('button').click()
  await expect(page.getByText('未知异常')).toBeVisible()
  // Finds exactly one card, so the part without a task must not carry this title.
  await open(page, '综合题型')
  await write(page, '1')
  await leavePractice(page)
  await expect(card(page, '综合题型')).toContainText('已完成')
  await page.goto(`/#/student/allResult/${works[0].id}`)
  // The part without a task adds no question to the result.
  await expect(page.getByText('共 1 题')).toBeVisible()
})

test('results that are opened to share begin with the poster, if there is one', async ({
  page,
  school,
}) => {
  // Ended two days ago, with two questions.
  const { parts, works } = give(school, '上周练习', [sumsToSee(2)], -2)
  const hand = (right: number) =>
    works[0].submissions.push({
      sub_homework_id: parts[0].id,
      correct_count: right,
      incorrect_count: 2 - right,
      duration: 20,
      student_homework_content: { userAnswers: [], userAnswers1: [] },
      create_time: clockText(school.now()),
    })
  const review = page.getByRole('heading', { name: '我的错题' })
  // The screens name this button differently and may show more than one, so the first is taken.
  const back = () =>
    page
      .getByRole('button', { name: /^(返回|关闭)$/ })
      .first()
      .click()
  // Both questions right, which earns the poster.
  hand(2)
  await signInAtSchool(page, 's1001')
  await expect(page.getByRole('heading', { name: '我的作业' })).toBeVisible()
  await page.goto(`/#/student/allResult/${works[0].id}?share=1`)
  await expect(page.getByAltText('海报')).toBeVisible()
  await back()
  await expect(review).toBeVisible()
  await back()
  await page.getByRole('button', { name: '炫耀一下' }).click()
  await expect(page.getByAltText('海报')).toBeVisible()
  await back()
  await expect(page.getByText('老师评语：')).toBeVisible()

  // The later submission counts: 1 of 2 is the 50% expected below, while both together would make
  // 3 of 4. The poster is gone with it, and the shared address begins with the wrong questions.
  hand(1)
  await page.reload()
  await expect(review).toBeVisible()
  await back()
  await expect(page.getByText('正确率：50%').first()).toBeVisible()
  await expect(page.getByRole('button', { name: '炫耀一下' })).toHaveCount(0)
})

test('what was wrong in a homework is done again, and saved under its own part', async ({
  page,
  school,
}) => {
  const tasks = [sumsToSee(2), oralTask('打百子'), sumsToSee(1)]
  const { parts, works } = give(school, '上周练习', tasks, -2)
  const { answers } = (parts[2].homework_content as DrillTask).exercise
  const [{ submissions }] = works
  for (const { id, homework_content } of parts) {
    // The oral part has no exercise. Its empty list would count 0, so at least one right answer is
    // entered: 2 + 1 right and 1 wrong make 3 of 4, 75%.
    const right = homework_content.exercise?.answers ?? []
    const isWrong = id === parts[2].id
    submissions.push({
      sub_homework_id: id,
      correct_count: isWrong ? 0 : Math.max(right.length, 1),
      incorrect_count: Number(isWrong),
      duration: 20,
      student_homework_content: { userAnswers: isWrong ? ['0'] : right, userAnswers1: [] },
      create_time: clockText(school.now()),
    })
  }
  await signInAtSchool(page, 's1001')
  await page.getByRole('button', { name: '过往作业' }).click()
  await page.getByRole('button', { name: '查看' }).click()
  await expect(page.getByText('共 4 题，做对 3 题，做错 1 题，正确率：75%')).toBeVisible()
  await page.getByRole('button', { name: '查看错题' }).click()
  await page.getByRole('button', { name: '错题重做' }).click()
  // One answer ends the run, as only the wrong question is asked again.
  await write(page, answers[0])
  await expect(page.getByRole('heading', { name: '你太优秀了！' })).toBeVisible()
  // Skips the three submissions entered above. The first part is saved again with its full count
  // of 2 though nothing in it was wrong; the oral part isn't.
  const saved = submissions.slice(3).map((one) => [one.sub_homework_id, one.correct_count])
  expect(saved).toEqual([
    [parts[0].id, 2],
    [parts[2].id, 1],
  ])

  await leavePractice(page)
  await expect(page.getByText('共 4 题，做对 4 题，做错 0 题，正确率：100%')).toBeVisible()
  await page.getByRole('button', { name: '炫耀一下' }).click()
  await expect(page.getByAltText('海报')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('老师评语：')).toBeVisible()
})

base.describe('past homework', () => {
  base.use({ frontEnd: 'student' })

  base('opens from its third page, and closes there again', async ({ page }) => {
    await signInAtSchool(page, 's1001')
    await page.getByRole('button', { name: '过往作业' }).click()
    await page.getByRole('listitem').filter({ hasText: '3' }).click()
    const close = () => page.getByRole('button', { name: /关闭|返回/ }).click()
    const pressBackKey = () => page.goBack()
    // Covers both kinds of homework and both ways out. The third page must still be chosen after
    // each, since the next round looks for its row there.
    for (const [state, leaveIt] of [
      ['已完成', close],
      ['未完成', close],
      ['已完成', pressBackKey],
    ] as const) {
      await page.getByRole('row').filter({ hasText: state }).first().getByRole('button').click()
      await expect(page.getByText(/老师评语：|类型：/).first()).toBeVisible()
      await leaveIt()
      await expect(page.getByRole('cell', { name: '第1次练习' })).toBeVisible()
      await expect(page.locator('.number.is-active')).toHaveText('3')
    }
  })
})
