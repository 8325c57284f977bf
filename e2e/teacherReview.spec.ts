/*
 * Follows homework from the teacher's side: reading a student's work, commenting on it, and
 * finding the way through lists and pages. The give helper publishes homework straight into the
 * school object that the served world uses, so no test has to fill in the publishing form. Work is
 * then either played in a second app on the same world or pushed in as finished submissions.
 * Several tests count requests or read their queries, to show when a list is loaded again and for
 * which days.
 */
import type { Page } from '@playwright/test'
import { range } from 'es-toolkit'
import type { DrillTask } from '../src/api/schoolTypes'
import { clockText, DAY } from '../sandbox/school/dates'
import { publish } from '../sandbox/school/homework'
import { createSchool, type School } from '../sandbox/school/school'
import { asTask, sums } from '../sandbox/school/tasks'
import { createWorld } from '../sandbox/world'
import { button, write } from './fingers'
import { createService, expect, fillIn, signInAtSchool, test as base } from './fixtures'

/** A school in which nothing has happened yet, seen by its teacher. */
const test = base.extend<{ school: School }>({
  school: async ({}, use) => use(createSchool()),
  world: async ({ school }, use) => use(createWorld({ school })),
})
test.use({ frontEnd: 'teacher' })

/** Gives sums to the first class; `qa` replaces what they ask. */
function give(school: School, title: string, qa?: { questions: string[][]; answers: string[] }) {
  const [schoolClass] = school.classes
  // The homework began yesterday and ends in three days, so it is open now.
  const [start, end] = [-1, 3].map((days) => clockText(school.now() + days * DAY))
  const task: DrillTask = asTask(sums(3))
  // Without qa this changes nothing and the generated sums stay. The answers returned below are
  // those in force after the replacement.
  Object.assign(task.exercise, qa)
  const { students } = schoolClass
  const homework = publish(school, schoolClass, { title, start, end, students, tasks: [task] })
  return { homework, answers: task.exercise.answers }
}

const card = (page: Page, title: string) => page.getByRole('article').filter({ hasText: title })
const open = (page: Page, title: string) => card(page, title).getByRole('button').click()
const questions = (page: Page) => page.locator('.question-card')

test('what a student has played is praised, and the student reads it', async ({
  page,
  browser,
  school,
  world,
}) => {
  const { homework, answers } = give(school, '周末练习')
  // Both apps share one world, so the teacher sees what the student hands in.
  const studentApp = await createService({ frontEnd: 'student', world })
  // The new page has a browser context of its own, which keeps the two sign-ins apart.
  const student = await browser.newPage({ baseURL: studentApp.url, hasTouch: true })
  await signInAtSchool(student, 's1001')
  await open(student, '周末练习')
  await open(student, '综合题型')
  // A zero added to the first answer makes it wrong, as 12 would become 120. Four right answers
  // out of five give the 80% expected below.
  for (const answer of [`${answers[0]}0`, ...answers.slice(1)]) await write(student, answer)
  await expect(student.getByRole('heading', { name: '你真棒！' })).toBeVisible()
  await button(student, '返回').click()
  await button(student, '确定').click()

  await signInAtSchool(page, 't01')
  await open(page, '周末练习')
  const row = page.getByRole('row').filter({ hasText: '林小满' })
  await expect(row.getByRole('cell')).toHaveText(['林小满', '今天', '1', '80%', '未评'])
  await row.getByRole('button').click()
  await expect(questions(page)).toHaveCount(5)
  await expect(questions(page).filter({ hasText: '错误' })).toHaveCount(1)

  const comment = page.getByLabel('老师评语')
  await comment.fill('  ')
  await button(page, '发送评语').click()
  await expect(page.getByText('请输入评语！')).toBeVisible()
  // A comment of blanks is emptied and not sent.
  await expect(comment).toHaveValue('')
  await comment.fill(' 很棒 ')
  // The wrong question is opened and closed again. The chosen tab, with its single card, and the
  // unsent comment must both survive that.
  await page.getByRole('tab', { name: '查看错题' }).click()
  await questions(page).click()
  await button(page, '返回').click()
  await expect(questions(page)).toHaveCount(1)
  await expect(comment).toHaveValue(' 很棒 ')
  // Without its token the teacher is sent to sign in when the comment goes out. The text has to be
  // there afterwards, by then without the blanks around it.
  school.teachers.tokens.clear()
  await button(page, '发送评语').click()
  await page.getByText('我已阅读并同意').click()
  await fillIn(page, 't01')
  await open(page, '周末练习')
  await row.getByRole('button').click()
  await expect(comment).toHaveValue('很棒')
  await button(page, '发送评语').click()
  await expect(page.getByText('点评成功')).toBeVisible()
  await button(page, '返回').click()
  await expect(row.getByRole('button')).toHaveText('已评')

  await student.goto(`/#/student/allResult/${homework.works[0].id}`)
  await expect(student.getByText('老师评语：很棒')).toBeVisible()
  // This page and its service were made by the test itself, not by fixtures, so the test has to
  // end them.
  await student.close()
  await studentApp.stop()
})

test('what was typed first is kept beside what counts', async ({ page, school }) => {
  const qa = {
    questions: [
      ['5', '+7'],
      ['1000', '+234'],
    ],
    answers: ['12', '1234'],
  }
  const { homework } = give(school, '周末练习', qa)
  const [work] = homework.works
  // In the first submission '12--1233' holds two entries for one question, 12 and then 1233. The
  // second submission has both answers right.
  for (const userAnswers of [['12', '12--1233'], qa.answers]) {
    work.submissions.push({
      sub_homework_id: homework.parts[0].id,
      correct_count: 1,
      incorrect_count: 1,
      duration: 30,
      student_homework_content: { userAnswers, userAnswers1: [] },
      create_time: clockText(school.now()),
    })
  }
  await signInAtSchool(page, 't01')
  await open(page, '周末练习')
  await button(page, '未评').first().click()
  // The last entry counts: 1,233 is compared with 1,234 and is wrong. The earlier 12 appears only
  // when the question is opened.
  await expect(questions(page).nth(1)).toContainText('学生答案：1,233参考答案：1,234错误')
  await questions(page).nth(1).click()
  await expect(page.getByText('12 , 1,233')).toBeVisible()

  await button(page, '查看学生').click()
  await button(page, '查看').first().click()
  await button(page, '查看').first().click()
  await expect(questions(page).nth(1)).toContainText('重做：2正确')
  await page.getByRole('tab', { name: '当前错题' }).click()
  await expect(page.getByRole('heading', { name: '综合题型' })).toBeVisible()
  // The second submission corrected the mistake, so none is current, while the first submission
  // still has its one.
  await expect(questions(page)).toHaveCount(0)
  await page.getByRole('tab', { name: '首次错题' }).click()
  await expect(questions(page)).toHaveText([/^2.*错误$/])
})

test('home keeps its page while a homework is looked at', async ({ page, service, school }) => {
  const lists = () => service.arrivals('/teacher/homework/list', '/school')
  // Numbers 1 to 4 make four homeworks at three to a page, which leaves 第1次 alone on the second.
  for (const number of range(1, 5)) give(school, `第${number}次`)
  await signInAtSchool(page, 't01')
  await expect(page.getByRole('article')).toHaveCount(3)
  await expect(page.getByText('1 / 2')).toBeVisible()
  await button(page, '下一页').click()
  await expect(page.getByRole('article')).toHaveText([/第1次.*启蒙一班\(2\).*2人未完成/])
  await open(page, '第1次')
  await button(page, '返回').click()
  await expect(page.getByText('2 / 2')).toBeVisible()
  // One load for each of the two pages: coming back from the homework asks for no third.
  expect(await lists()).toHaveLength(2)

  const envelope = { code: 7, data: null, msg: '' }
  // No number of times is given, so every request for the student list is refused from here on.
  await service.disturb({ path: '/teacher/homework/getStudentList', envelope }, '/school')
  await open(page, '第1次')
  await expect(page.getByText('获取作业信息失败，请稍后再试！')).toBeVisible()
  // The teacher stays on the home screen when the homework cannot be opened.
  await expect(card(page, '第1次')).toBeVisible()

  // A list that could not be loaded is no empty one.
  await service.disturb({ path: '/teacher/homework/list', status: 500 }, '/school')
  await button(page, '上一页').click()
  await expect(page.getByText('与服务器断开连接')).toBeVisible()
  await expect(page.getByText('最近没有作业哦')).toBeHidden()
})

test('the back key leads back page by page, and the menu at once', async ({ page, school }) => {
  give(school, '周末练习')
  const pressBackKey = () => page.evaluate(() => history.back())
  await signInAtSchool(page, 't01')
  await button(page, '查看学生').click()
  await button(page, '查看').first().click()
  await button(page, '查看').first().click()
  await page.getByRole('tab', { name: '作业点评' }).click()
  await page.getByLabel('老师评语').fill('很棒')
  await page.getByRole('tab', { name: '全部题目' }).click()
  await questions(page).first().click()
  // The first press closes only the question. The comment typed on the other tab is still there,
  // and the next presses leave one screen at a time.
  await pressBackKey()
  await page.getByRole('tab', { name: '作业点评' }).click()
  await expect(page.getByLabel('老师评语')).toHaveValue('很棒')
  await pressBackKey()
  await expect(page.getByText('林小满作业情况')).toBeVisible()
  // While the server is awaited, the key leaves the screen.
  await expect(page.locator('.busy')).toHaveCount(0)
  await pressBackKey()
  await expect(page.getByPlaceholder('请输入班级或学生姓名')).toBeVisible()
  await pressBackKey()
  await expect(page.getByRole('heading', { name: '最近作业' })).toBeVisible()

  await button(page, '班级管理').click()
  await button(page, '管理').click()
  await button(page, '添加学生').click()
  // With a dialog open, one press closes it and leaves the screen behind it as well.
  await pressBackKey()
  await expect(page.getByRole('heading', { name: '班级管理' })).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  await button(page, '管理').click()
  await expect(button(page, '添加学生')).toBeVisible()
  // The menu goes straight home from a screen two levels down, without stopping at the list of
  // classes.
  await button(page, '首页').click()
  await expect(card(page, '周末练习')).toBeVisible()
})

test('the days of a list turn like wheels, and a reversed pair is swapped', async ({
  page,
  service,
}) => {
  // Each request for the list becomes a triple of first day, last day and page, in the order of
  // arrival.
  const days = async () =>
    (await service.arrivals('/teacher/student/list', '/school')).map(({ query }) => [
      query.start_time,
      query.end_time,
      query.page,
    ])
  // The date stands still while timers go on. The last day of March is chosen because February has
  // no such day: a month back has to end on 2024-02-29.
  await page.clock.setFixedTime('2024-03-31T10:00:00+08:00')
  await signInAtSchool(page, 't01')
  await button(page, '查看学生').click()
  await expect(button(page, '查看').first()).toBeVisible()
  await button(page, '最近一个月').click()
  await button(page, '最近一星期').click()

  await page.getByRole('button', { name: '开始时间' }).click()
  const popup = page.getByRole('dialog', { name: '开始时间' })
  const wheel = (place: number) => popup.locator('.van-picker-column').nth(place)
  // The wheels start at 2024-03-24, with the year at place 0, the month at 1 and the day at 2.
  await wheel(1).getByText('04', { exact: true }).click()
  // Two rows on each side of the chosen one are in sight.
  for (const day of range(22, 0, -2)) {
    await wheel(2).getByText(String(day).padStart(2, '0'), { exact: true }).click()
  }
  await popup.getByRole('button', { name: '确认' }).click()
  await expect(popup).toBeHidden()
  // The wheels end at 2024-04-02, later than the last day 2024-03-31. The two are swapped, so the
  // button shows the former last day.
  await expect(page.getByRole('button', { name: '开始时间' })).toHaveText('2024-03-31')
  // The opening asks for a week, then come the month, the week again and the swapped pair. Turning
  // the wheels sends nothing until they are confirmed.
  expect(await days()).toEqual([
    ['2024-03-24', '2024-03-31', '1'],
    ['2024-02-29', '2024-03-31', '1'],
    ['2024-03-24', '2024-03-31', '1'],
    ['2024-03-31', '2024-04-02', '1'],
  ])
})
