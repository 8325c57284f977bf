/*
 * Follows homework from the teacher's form through the choice of tasks and the preview to
 * publication, where repeated homework goes out as one request a day. Most tests disturb one of
 * these requests, then check two sides: what the page tells the teacher, and which days the
 * sandbox school has in the end. A run that was cut short must go on with the days that are left,
 * without doubling a day. The clock is fixed wherever dates matter, and faults have to be ended
 * before the step that should succeed.
 */
import type { Page } from '@playwright/test'
import { range } from 'es-toolkit'
import type { AddTaskPayload, DrillTask, SelectedTaskRow } from '../src/api/schoolTypes'
import { person, type School } from '../sandbox/school/school'
import { asTask, levelTraining, oralTask, sums } from '../sandbox/school/tasks'
import { coloursAt, rodX } from './abacusSight'
import { box, button, write } from './fingers'
import { createService, expect, fillIn, signInAtSchool, type Service } from './fixtures'
import { addFrom, fillForm, next, openTabs, pickClass, tab, tasks, test } from './publishing'

/**
 * A refusal inside the reply's envelope, by its `code`, in contrast to the faults that set an HTTP
 * status.
 */
const refused = { code: 7, data: null, msg: '' }

/** What the teacher's server was sent. */
const sent = async (service: Service, path: string) =>
  (await service.arrivals(`/teacher/${path}`, '/school')).map(({ body }) => body)
/**
 * Counts requests, not homework: one that was refused is in the list as well. For what was really
 * taken, the tests look at `school.homework`.
 */
const published = async (service: Service) =>
  (await sent(service, 'homework/save')) as AddTaskPayload[]

/**
 * Looks at the first task alone, which therefore has to be a drill.
 */
const questionsOf = ({ selected_task_list: [task] }: AddTaskPayload) =>
  (task as DrillTask).exercise.questions
const cards = (page: Page) => page.locator('.question-card')
const pressBackKey = (page: Page) => page.evaluate(() => history.back())
const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })

/** Turns the wheels of the open popup to this day of the month. */
async function pickDay(page: Page, field: string, day: number) {
  await page.getByRole('button', { name: field }).click()
  const popup = page.getByRole('dialog', { name: field })
  const wheel = popup.locator('.van-picker-column').nth(2)
  // The button's text ends in the day, as in 2024-05-06. Only the third wheel is turned, so year
  // and month have to be right already.
  const shown = Number((await page.getByRole('button', { name: field }).textContent())!.slice(-2))
  // Two rows on each side of the chosen one are in sight.
  for (const step of [...range(shown, day, 2), day]) {
    await wheel.getByText(String(step).padStart(2, '0'), { exact: true }).click()
  }
  await popup.getByRole('button', { name: '确认' }).click()
  await expect(popup).toBeHidden()
}

test('what a teacher publishes is played, and comes back to the review', async ({
  page,
  browser,
  service,
  world,
}) => {
  // Two apps are played in turn, from publishing to the review, which takes longer than a usual
  // test.
  test.setTimeout(120_000)
  await signInAtSchool(page, 't01')
  await fillForm(page, ' 周一 ')
  await next(page)
  await tab(page, '基本功').click()
  const less = page.locator('.row').filter({ hasText: '题数' }).getByLabel('减')
  // Ten presses bring the number of questions from 15 down to 5.
  for (let count = 15; count > 5; count--) await less.click()
  await button(page, '添加作业').click()
  await expect(page.getByText('添加成功')).toBeVisible()
  await tab(page, '口述作业').click()
  await page.getByPlaceholder('请输入家庭作业').fill(' 线下打百子 ')
  await button(page, '添加作业').click()
  await expect(tasks(page)).toContainText(['基本功 · 看数写数', '内容：线下打百子'])

  await next(page)
  // Each card has its one-digit place, a number of three digits and the answer; `\1` demands that
  // the answer repeats the number.
  await expect(cards(page)).toHaveText(range(5).map(() => /^\d(\d{3})答案：\1$/))
  await button(page, '设置算盘样式').click()
  await button(page, 'purple').click()
  await button(page, '关闭').click()
  await button(page, '确认布置').click()
  await expect(page.getByText('发布成功')).toBeVisible()
  await expect(page.getByText('布置成功')).toBeVisible()
  const [homework] = await published(service)
  const numbers = questionsOf(homework).flat()
  const [, oral] = homework.selected_task_list
  expect(oral.data).toEqual({ options: { text: '线下打百子' } })
  // An oral task has nothing to calculate, yet its exercise is sent with all six lists, each of
  // them empty.
  expect(Object.values(oral.exercise!)).toEqual(range(6).map(() => []))

  // Both services work on the same `world`, so the student finds what the teacher has published.
  // The new page has a browser context of its own, which keeps the two sign-ins apart.
  const studentApp = await createService({ frontEnd: 'student', world })
  const student = await browser.newPage({ baseURL: studentApp.url, hasTouch: true })
  const open = (title: string) =>
    student.getByRole('article').filter({ hasText: title }).getByRole('button').click()
  await signInAtSchool(student, 's1001')
  await expect(student.getByText('布置时间：今天')).toBeVisible()
  await open('周一')
  await open('基本功')
  for (const [place, number] of numbers.entries()) {
    await expect(student.locator('.number')).toHaveText(number)
    // The first four numbers are typed as shown. The fifth gets a 7 at its end, so that 123 would
    // become 1237 and count as wrong.
    await write(student, place < 4 ? number : `${number}7`)
  }
  await student.locator('.question-card').last().click()
  await button(student, '查看珠算演示').click()
  // Samples the canvas every 4 pixels down a line beside the rod, which finds a bead wherever it
  // stands. The drawing may come late, hence the poll; the colour is that of the purple abacus the
  // teacher chose.
  const heights = range(40, 380, 4).map((y): [number, number] => [rodX(5) - 20, y])
  await expect.poll(() => coloursAt(student.locator('canvas'), heights)).toContain('#9b80e0')
  await button(student, '关闭').last().click()
  await button(student, '关闭').last().click()
  await button(student, '返回').click()
  await button(student, '确定').click()
  await open('口述作业')
  await expect(student.getByRole('dialog')).toContainText('线下打百子')
  await button(student, '完成').click()
  await expect(student.getByText('已完成')).toHaveCount(2)

  await button(page, '返回首页').click()
  await expect(page.getByText('请确认是否离开？')).toBeVisible()
  await button(page, '确定').click()
  await page.getByRole('article').filter({ hasText: '周一' }).getByRole('button').click()
  const row = page.getByRole('row').filter({ hasText: '林小满' })
  // Four of the five numbers are right and the oral task counts as one more: 5 / 6 is shown as
  // 83%.
  await expect(row.getByRole('cell')).toHaveText(['林小满', '今天', '1', '83%', '未评'])
  await row.getByRole('button').click()
  await page.getByRole('tab', { name: '查看错题' }).click()
  // The review writes the typed answer with a comma for the thousands, as in 1,237. The leading 5
  // of the pattern is the place of the one wrong question.
  const typed = Number(`${numbers[4]}7`).toLocaleString('en')
  await expect(cards(page)).toHaveText([new RegExp(`^5.*学生答案：${typed}`)])
  await page.getByLabel('老师评语').fill('很棒')
  await button(page, '发送评语').click()
  await button(page, '返回').click()
  await expect(row.getByRole('button')).toHaveText('已评')
  await student.close()
  // This service was started by the test itself and not by a fixture, so it has to be stopped
  // here.
  await studentApp.stop()
})

test.describe('on 6 May 2024', () => {
  // Dates stand still while timers run on, so delays and messages work as usual. The time is set
  // before the app is first opened, and its offset names the same moment in any time zone.
  test.beforeEach(({ page }) => page.clock.setFixedTime('2024-05-06T10:00:00+08:00'))

  test('the form asks for a class, its students and days that exist', async ({
    page,
    service,
    school,
  }) => {
    const [{ teacher }] = school.classes
    school.classes.push({ id: 9, name: '提高班', teacher, students: [] })
    await signInAtSchool(page, 't01')
    await button(page, '发布作业').first().click()
    await page.getByLabel('作业标题').fill('  ')
    await next(page)
    await expect(page.getByText('请输入作业标题')).toBeVisible()
    await expect(page.getByLabel('作业标题')).toHaveValue('')
    await page.getByLabel('作业标题').fill('周一')
    await next(page)
    await expect(page.getByText('请选择班级').last()).toBeVisible()

    await pickClass(page, '启蒙一班')
    await box(page, '林小满').click()
    // The second class can't be loaded. The student ticked in the first one must disappear, or
    // homework for one class could go to a student of the other.
    await service.disturb({ path: '/teacher/classes/detail', envelope: refused }, '/school')
    await pickClass(page, '提高班')
    await expect(page.getByText('获取学生列表失败，请稍后再试！').first()).toBeVisible()
    await expect(page.getByText('林小满')).toHaveCount(0)
    await next(page)
    await expect(page.getByText('请选勾选学生')).toBeVisible()

    // The refusal above has no `times`, so it would meet each later request for a class too.
    await service.endFaults()
    await pickClass(page, '启蒙一班')
    await box(page, '全选').click()
    await radio(page, '每周自动布置').click()
    await next(page)
    await expect(page.getByText('请勾选指定日期')).toBeVisible()
    // The days offered at first are 6 and 7 May, a Monday and a Tuesday, and no Sunday lies
    // between them.
    await box(page, '周日').click()
    await next(page)
    await expect(page.getByText('当前指定日期未在时间范围内')).toBeVisible()

    await radio(page, '仅布置一次').click()
    await expect(page.getByRole('button', { name: '开始时间' })).toHaveText('2024-05-06')
    // A start after the end swaps the two: with 7 May as the end, choosing 10 gives 7 to 10 May.
    // Homework that is set once runs to the last second of its last day.
    await pickDay(page, '开始时间', 10)
    await expect(page.getByRole('button', { name: '开始时间' })).toHaveText('2024-05-07')
    await next(page)
    await addFrom(page, '基本功')
    await next(page)
    await expect(page.getByText('2024.05.07-2024.05.10')).toBeVisible()
    await button(page, '确认布置').click()
    await expect(page.getByText('布置成功')).toBeVisible()
    expect(await published(service)).toMatchObject([
      {
        start_time: '2024-05-07 00:00:00',
        end_time: '2024-05-10 23:59:59',
        ruls: 'once',
        arrange_week: [0],
      },
    ])
  })

  /** Up to its preview: for today and the three days after it. */
  async function fillDays(page: Page) {
    // Results in four pieces of homework, for 6, 7, 8 and 9 May, each with its own request.
    await signInAtSchool(page, 't01')
    await fillForm(page)
    await radio(page, '每天自动布置一次').click()
    await pickDay(page, '结束时间', 9)
    await next(page)
    await addFrom(page, '基本功')
    await next(page)
  }

  test('whoever was signed out half-way goes on later, and nobody else', async ({
    page,
    service,
    school,
  }) => {
    school.teachers.accounts.push(person(2, 't02', '林远'))
    const openAs = async (account: string) => {
      await page.getByText('我已阅读并同意').click()
      await fillIn(page, account)
      await button(page, '发布作业').first().click()
    }
    await fillDays(page)
    await expect(cards(page).first()).toBeVisible()
    const questions = await cards(page).allTextContents()
    // Without its token the school no longer knows the teacher, so the next request leads to the
    // sign-in. The preview must come back afterwards with the same questions.
    school.teachers.tokens.clear()
    await button(page, '确认布置').click()
    await openAs('t01')
    await expect(page.getByText('已恢复上次没有布置完的作业，请核对后再布置')).toBeVisible()
    await expect(cards(page)).toHaveText(questions)
    // Disturbances are used up in the order they were set: this one lets the first save through,
    // and the next one turns away the second as signed in elsewhere. So 6 May is out and 7 May is
    // not.
    await service.disturb({ path: '/teacher/homework/save', times: 1, isInTurn: true }, '/school')
    const takenOver = { code: 50012, data: null, msg: '' }
    await service.disturb({ path: '/teacher/homework/save', envelope: takenOver }, '/school')
    await button(page, '确认布置').click()
    await button(page, '重新登录').click()
    await service.endFaults()

    await openAs('t02')
    // The draft belongs to t01, so another account on the same device gets an empty form.
    await expect(page.getByLabel('作业标题')).toHaveValue('')
    // Two days later 7 May has passed without homework. Of the four days only 8 and 9 May can
    // still go out, which is why the school ends up with 6, 8 and 9.
    await page.clock.setFixedTime('2024-05-08T10:00:00+08:00')
    school.teachers.tokens.clear()
    await button(page, '首页').click()
    await button(page, '确定').click()

    await openAs('t01')
    await expect(page.getByText('“周一”还有2天未发布')).toBeVisible()
    await button(page, '继续布置').click()
    await expect(cards(page)).toHaveText(questions)
    school.teachers.tokens.clear()
    await button(page, '确认布置').click()
    await openAs('t01')
    await button(page, '继续布置').click()
    await expect(page.getByText('2024.05.08-2024.05.09')).toBeVisible()
    await expect(page.getByText('林小满')).toBeVisible()
    await button(page, '确认布置').click()
    await expect(page.getByText('布置成功')).toBeVisible()
    expect(school.homework.map(({ start }) => start.slice(0, 10)).sort()).toEqual(
      ['06', '08', '09'].map((day) => `2024-05-${day}`),
    )
    await button(page, '布置新作业').click()
    await expect(page.getByLabel('作业标题')).toHaveValue('')
  })

  const save = '/teacher/homework/save'
  // The school keeps its newest homework first; reversed, the days stand in the order they went
  // out.
  const daysOut = (school: School) =>
    school.homework.map(({ start }) => Number(start.slice(8, 10))).reverse()

  /** Of these days the first goes out, and the second is refused. */
  async function publishFirst(page: Page, service: Service) {
    await fillDays(page)
    await service.disturb({ path: save, times: 1, isInTurn: true }, '/school')
    await service.disturb({ path: save, envelope: refused }, '/school')
    await button(page, '确认布置').click()
    await expect(page.getByText('发布失败，请稍后再试！')).toBeVisible()
    // The refusal has no limit, so without this the days that are left could not go out.
    await service.endFaults()
  }

  test('the days that are left get what the teacher has changed', async ({
    page,
    service,
    school,
  }) => {
    await publishFirst(page, service)
    await button(page, '上一步').click()
    await addFrom(page, '百子训练')
    await button(page, '上一步').click()
    await page.getByLabel('作业标题').fill('星期一')
    // Passes the form and then the tasks, to reach the preview again with the new title and the
    // added task.
    await next(page)
    await next(page)
    const first = await cards(page).first().textContent()
    await button(page, '确认布置').click()
    await expect(page.getByText('布置成功')).toBeVisible()
    expect(daysOut(school)).toEqual([6, 7, 8, 9])
    const all = await published(service)
    // Five requests for four days: 6 May, the refused 7 May, and then 7, 8 and 9 May. The last
    // three have the second task, and the card seen in the preview belongs to the first of them,
    // `all[2]`.
    expect(all).toHaveLength(5)
    expect(all.map((one) => one.selected_task_list.length)).toEqual([1, 1, 2, 2, 2])
    expect(first).toContain(questionsOf(all[2])[0][0])
  })

  // Both ways end at the start of a new visit to the form, where the app offers to go on.
  const ways = {
    'a reload': (page: Page) => page.reload(),
    'the back key': async (page: Page) => {
      await pressBackKey(page)
      await button(page, '确定').click()
      await button(page, '发布作业').first().click()
    },
  }
  for (const [way, leave] of Object.entries(ways)) {
    test(`after ${way} the next visit goes on with the days that are left`, async ({
      page,
      service,
      school,
    }) => {
      await publishFirst(page, service)
      await leave(page)
      await expect(page.getByText('“周一”已发布1天，还有3天未发布')).toBeVisible()
      await button(page, '继续布置').click()
      await button(page, '确认布置').click()
      await expect(page.getByText('布置成功')).toBeVisible()
      expect(daysOut(school)).toEqual([6, 7, 8, 9])
      await button(page, '布置新作业').click()
      await expect(page.getByLabel('作业标题')).toHaveValue('')
    })
  }

  test('a day whose reply was lost is there once', async ({ page, service, school }) => {
    await fillDays(page)
    await service.disturb({ path: save, times: 1, isInTurn: true }, '/school')
    // The school takes 7 May, but its reply gets lost. The page can't tell this from a request
    // that never arrived, so it has to ask the school before it sends the day again.
    await service.disturb({ path: save, times: 1, drop: 'after' }, '/school')
    await button(page, '确认布置').click()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    expect(daysOut(school)).toEqual([6, 7])
    // As long as the list of homework can't be read, nothing more is published, since 7 May might
    // go out twice.
    await service.disturb({ path: '/teacher/homework/list', status: 502 }, '/school')
    await button(page, '确认布置').click()
    await expect(page.getByText('还不能确认上次发布到哪一天，请稍后再试！')).toBeVisible()
    await service.endFaults()
    await button(page, '确认布置').click()
    await expect(page.getByText('布置成功')).toBeVisible()
    expect(daysOut(school)).toEqual([6, 7, 8, 9])
  })

  test('who signs out meanwhile hears how many days are left', async ({ page, service }) => {
    await fillDays(page)
    await service.disturb({ path: save, times: 1, isInTurn: true }, '/school')
    // The second day hangs for 40 seconds, far beyond the steps below. Only 6 May is confirmed, so
    // three are reported as unpublished.
    await service.disturb({ path: save, delay: 40_000 }, '/school')
    await button(page, '确认布置').click()
    await pressBackKey(page)
    await button(page, '确定').click()
    await button(page, '设置').click()
    await button(page, '退出登录').click()
    await expect(page.getByText('还有 3 份作业没有发布')).toBeVisible()
    await button(page, '仍然退出').click()
    await expect(button(page, '登录')).toBeVisible()
  })

  test('what waited over night goes out for the days that are left', async ({ page, service }) => {
    await fillDays(page)
    // The preview is still open from 6 May. The days are worked out anew when publishing, and
    // those that have passed are left out.
    await page.clock.setFixedTime('2024-05-08T07:00:00+08:00')
    await button(page, '确认布置').click()
    await expect(page.getByText('布置成功')).toBeVisible()
    const days = (await published(service)).map(({ start_time }) => start_time.slice(0, 10))
    expect(days).toEqual(['2024-05-08', '2024-05-09'])
  })

  test('days that the server has taken are not published again', async ({ page, service }) => {
    await signInAtSchool(page, 't01')
    await fillForm(page)
    await radio(page, '每天自动布置一次').click()
    // From 6 to 25 May would be twenty days; the first fourteen are kept, up to 19 May.
    await pickDay(page, '结束时间', 25)
    await next(page)
    await expect(
      page.getByText('系统检测时间范围超过14天以上，会自动截取前14天范围内'),
    ).toBeVisible()
    await addFrom(page, '基本功')
    await next(page)
    const first = await cards(page).first().textContent()
    await service.disturb({ path: '/teacher/homework/save', times: 1, isInTurn: true }, '/school')
    await service.disturb({ path: '/teacher/homework/save', envelope: refused }, '/school')
    await button(page, '确认布置').click()
    await expect(page.getByText('发布失败，请稍后再试！')).toBeVisible()
    const tried = await published(service)
    expect(tried).toHaveLength(2)
    // The tasks are saved for later use only when all days are out.
    expect(await sent(service, 'userTask/save')).toEqual([])
    await service.endFaults()
    await button(page, '确认布置').click()
    await expect(page.getByText('布置成功')).toBeVisible()

    const all = await published(service)
    // Leaves out the refused try for 7 May and adds the requests after it: 1 + 13 make the
    // fourteen days, each of them once.
    const out = [...tried.slice(0, -1), ...all.slice(tried.length)]
    expect(out.map(({ start_time }) => start_time)).toEqual(
      range(6, 20).map((day) => `2024-05-${String(day).padStart(2, '0')} 00:00:00`),
    )
    // Daily homework ends at the midnight that begins the next day.
    expect(out[1].end_time).toBe('2024-05-08 00:00:00')
    expect(first).toContain(questionsOf(out[0])[0][0])
    // Each day has questions of its own; the ones in the preview, and the tasks saved afterwards,
    // are those of the first day.
    const sets = new Set(out.map((homework) => JSON.stringify(questionsOf(homework))))
    expect(sets.size).toBe(14)
    const saved = (await sent(service, 'userTask/save')) as { content: SelectedTaskRow }[]
    expect(saved.map(({ content }) => content)).toEqual(out[0].selected_task_list)
  })
})

test('a task without questions turns red, until it has some', async ({ page, service }) => {
  await openTabs(page)
  for (const name of ['基本功', '乘算训练', '口述作业']) {
    await tab(page, name).click()
    if (name === '口述作业') await page.getByPlaceholder('请输入家庭作业').fill('打百子')
    // A double click must add the task once: three tasks are counted further down.
    await button(page, '添加作业').dblclick()
  }
  const envelope = { code: 7, data: null, msg: '题目生成失败' }
  // An empty path meets all requests to the drills. Only 乘算训练 turns red, as the other two tasks
  // don't need that service for their questions.
  await service.disturb({ path: '', envelope }, '/drills')
  await next(page)
  await expect(page.getByText('题目生成失败')).toHaveCount(1)
  await expect(page.locator('.task-card.error')).toHaveText([/^乘算训练/])
  await service.endFaults()
  await next(page)
  await expect(button(page, '确认布置')).toBeVisible()
  await button(page, '上一步').click()
  await expect(tasks(page)).toHaveCount(3)
  await expect(page.locator('.task-card.error')).toHaveCount(0)
  // The second click of the pair must not take away the task that moves up into the place of the
  // first.
  await page.getByRole('button', { name: '移除基本功' }).dblclick()
  await expect(tasks(page)).toHaveText([/^乘算训练/, /^口述作业/])
})

test('saved tasks come page by page, and serve again', async ({ page, service, school }) => {
  const [{ teacher }] = school.classes
  const save = (content: SelectedTaskRow) =>
    school.savedTasks.push({ id: school.nextId(), user_id: teacher.id, is_lock: false, content })
  // Rows that an app has to cope with: a leftover error status, an unknown mode, and no content at
  // all. With the 23 oral tasks they make 26, one more than a page of 25.
  save({ ...asTask(levelTraining(5, 'multi', 'divis')), title: '五级乘除', status: 'error' })
  save({ ...asTask(sums(2)), title: '别的', mode: 'later' as 'zzct' })
  save(null as never)
  for (const number of range(4, 27)) save({ ...oralTask('打百子'), title: `第${number}项` })
  await openTabs(page)
  await service.disturb({ path: '/teacher/userTask/list', delay: 1000 }, '/school')
  // Leaves the list and returns while its first page is still on the way. The wait below gives
  // both replies time to come, and the rows must not be doubled.
  for (const name of ['自选', '已选', '自选']) await button(page, name).click()
  await expect(tasks(page)).toHaveCount(25)
  await page.waitForTimeout(1500)
  await expect(tasks(page)).toHaveCount(25)
  await tasks(page).last().scrollIntoViewIfNeeded()
  await expect(tasks(page)).toHaveCount(26)
  await expect(tasks(page).last()).toContainText('第26项')
  await expect(page.locator('.task-card.error')).toHaveCount(0)

  await button(page, '修改标题：第26项').click()
  const title = page.getByLabel('标题', { exact: true })
  // Sixteen characters are one too many. Fifteen with a space at each end are accepted, so the
  // spaces are cut off before counting.
  await title.fill('一'.repeat(16))
  await button(page, '确定').click()
  await expect(page.getByText('标题长度不能超过15个字')).toBeVisible()
  await title.fill(` ${'一'.repeat(15)} `)
  await button(page, '确定').click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(tasks(page).last()).toContainText('一'.repeat(15))
  await tasks(page).last().getByRole('button', { name: '锁定' }).click()
  await expect(tasks(page).last().getByRole('button', { name: '解锁' })).toBeVisible()

  await tab(page, '级别出题').click()
  // With a mode that fits no tab, the open tab stays. The row after it leads from 基本功 to its own
  // tab, with level, both kinds of sums and title filled in.
  await tasks(page).filter({ hasText: '别的' }).getByRole('button').first().click()
  await expect(tab(page, '级别出题')).toHaveAttribute('aria-selected', 'true')
  await tab(page, '基本功').click()
  await tasks(page).filter({ hasText: '五级乘除' }).getByRole('button').first().click()
  await expect(page.locator('.select-box').nth(1)).toContainText('5级')
  await expect(box(page, '乘法')).toBeChecked()
  await expect(box(page, '除法')).toBeChecked()
  await button(page, '添加作业').first().click()
  await button(page, '已选').click()
  await expect(tasks(page)).toHaveText([/^五级乘除级别出题级别专项5级/])
})

test('questions are looked through, changed and tried before they go out', async ({
  page,
  service,
}) => {
  await openTabs(page)
  await addFrom(page, '基本功')
  await addFrom(page, '百子训练')
  await tab(page, '口述作业').click()
  await page.getByPlaceholder('请输入家庭作业').fill('打百子')
  await button(page, '添加作业').click()
  await next(page)
  const parts = page.locator('.part')
  const buttons = (place: number) => parts.nth(place).locator('header').getByRole('button')
  // Only the first part can be drawn anew. The second has a preview but no other set to offer, and
  // the oral task has neither.
  await expect(buttons(0)).toHaveText(['换一份', '预览'])
  await expect(buttons(1)).toHaveText(['预览'])
  await expect(buttons(2)).toHaveCount(0)
  const texts = await parts.allTextContents()
  await button(page, '换一份').click()
  await expect(parts.first()).not.toHaveText(texts[0])
  await expect(parts.nth(1)).toHaveText(texts[1])

  const questions = await parts.allTextContents()
  const scroll = page.locator('.scroll')
  await cards(page).nth(12).scrollIntoViewIfNeeded()
  const place = await scroll.evaluate(({ scrollTop }) => scrollTop)
  expect(place).toBeGreaterThan(0)
  // Closing by the button or by the back key must bring the list back to the very place where it
  // was.
  for (const close of [() => button(page, '返回').click(), () => pressBackKey(page)]) {
    await cards(page).nth(12).click()
    await close()
    await expect(button(page, '确认布置')).toBeVisible()
    expect(await scroll.evaluate(({ scrollTop }) => scrollTop)).toBe(place)
  }

  const before = (await service.arrivals('', '/school')).length
  // Clicks from within the page, because Playwright's own click first scrolls its target into view
  // and would change the place that is compared below.
  await buttons(0)
    .last()
    .evaluate((preview: HTMLElement) => preview.click())
  await expect(page.locator('.practiceFrame .number')).toHaveText(/^\d{3}$/)
  await expect(button(page, '首页')).toBeHidden()
  await button(page, '1').tap()
  await button(page, '确定').tap()
  // The device's back key leaves the practice, not the homework.
  await pressBackKey(page)
  await button(page, '确定').last().click()
  await expect(button(page, '首页')).toBeVisible()
  expect(await parts.allTextContents()).toEqual(questions)
  expect(await scroll.evaluate(({ scrollTop }) => scrollTop)).toBe(place)
  // Trying out the questions must tell the school nothing.
  expect(await service.arrivals('', '/school')).toHaveLength(before)

  // The first of three tasks is saved and the other two are refused. The homework itself is
  // already out, so the teacher hears of both, and can start anew.
  await service.disturb({ path: '/teacher/userTask/save', times: 1, isInTurn: true }, '/school')
  await service.disturb({ path: '/teacher/userTask/save', envelope: refused }, '/school')
  await button(page, '确认布置').click()
  await expect(page.getByText('保存作业记录失败，有2条数据未保存，请稍后再试！')).toBeVisible()
  await expect(page.getByText('发布成功')).toBeVisible()
  await button(page, '布置新作业').click()
  await expect(page.getByLabel('作业标题')).toHaveValue('')
  await expect(page.locator('.select-box')).toContainText('请选择班级')
})

test('a publication that was left runs to its end, and no other beside it', async ({
  page,
  context,
  service,
  school,
}) => {
  await openTabs(page)
  await addFrom(page, '基本功')
  await next(page)
  // A tab of the same context shares the stored data with the first, and is open before publishing
  // begins.
  const otherTab = await context.newPage()
  await otherTab.goto('/')
  await expect(button(otherTab, '发布作业').first()).toBeVisible()
  // Six seconds leave time to go back and open the form in both tabs while the request is under
  // way. Each tab has to wait for its outcome and then start with an empty form, and the school
  // must have the homework once.
  await service.disturb({ path: '/teacher/homework/save', delay: 6000 }, '/school')
  await button(page, '确认布置').click()
  await pressBackKey(page)
  await button(page, '确定').click()
  await expect(page.getByRole('heading', { name: '最近作业' })).toBeVisible()
  for (const tab of [otherTab, page]) {
    await button(tab, '发布作业').first().click()
    await expect(tab.getByText('正在确认上次的作业发布到哪一天')).toBeVisible()
  }
  await expect(page.getByText('发布成功')).toBeVisible()
  for (const tab of [page, otherTab]) await expect(tab.getByLabel('作业标题')).toHaveValue('')
  expect(school.homework).toHaveLength(1)
})

test('the task that was added is in view', async ({ page }) => {
  await openTabs(page)
  for (let count = 1; count <= 5; count++) {
    await addFrom(page, '百子训练')
    await expect(tasks(page)).toHaveCount(count)
    // A ratio of 1 asks for the whole card, also when the list has grown longer than its box.
    await expect(tasks(page).last()).toBeInViewport({ ratio: 1 })
  }
})
