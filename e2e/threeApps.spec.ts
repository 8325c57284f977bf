/*
 * Three apps, for a teacher, a student and a contestant, run against one sandbox world. The first
 * test follows an exercise from the teacher's form to the student's screen. The second plays
 * homework and a contest paper side by side, then compares what the school and the contest have
 * recorded. Within the homework the order is fixed: publish, play, comment, since each step looks
 * for what the one before has left on the server.
 */
import type { Page } from '@playwright/test'
import type { DrillTask } from '../src/api/schoolTypes'
import { createSchool, longId } from '../sandbox/school/school'
import { createWorld } from '../sandbox/world'
import { answer, enterPaper, expect, test as base } from './contestDay'
import { button, write } from './fingers'
import { anotherApp, signInAtSchool } from './fixtures'
import { addFrom, fillForm, next, publishFive } from './publishing'

const test = base.extend<{ teacher: Page; student: Page }>({
  world: async ({}, use) => use(createWorld({ school: createSchool(Date.now, longId) })),
  teacher: anotherApp('teacher'),
  student: anotherApp('student'),
})

/**
 * The title is matched as a part of the card's text. A click needs exactly one button to match, so
 * two cards that share the title make it fail.
 */
const open = (page: Page, title: string) =>
  page.getByRole('article').filter({ hasText: title }).getByRole('button').click()

async function publish(teacher: Page) {
  await signInAtSchool(teacher, 't01')
  await publishFive(teacher)
}

/** The network goes after the second answer, and is back when all have been given. */
async function playHomework(student: Page, answers: readonly string[]) {
  await signInAtSchool(student, 's1001')
  await open(student, '周一')
  await open(student, '基本功')
  for (const [place, text] of answers.entries()) {
    // Places count from 0, so two answers are given online and the third is the first one without
    // a network. A homework of fewer than three would never go offline, and the message awaited
    // below would not come.
    if (place === 2) await student.context().setOffline(true)
    await expect(student.locator('.number')).toHaveText(text)
    await write(student, text)
  }
  // The failure has to be seen before the network returns, or the homework might go out at the
  // first try and no retry would be tested.
  await expect(student.getByText('提交用户数据失败!')).toHaveCount(1)
  await student.context().setOffline(false)
  await button(student, '返回').click()
  await button(student, '确定').click()
  await expect(student.getByText('已完成')).toBeVisible()
}

async function comment(teacher: Page) {
  await teacher.getByRole('button', { name: '查看作业' }).click()
  await teacher.getByRole('button', { name: '确定' }).click()
  await teacher.getByRole('row').filter({ hasText: '周一' }).getByText('查看').click()
  const row = teacher.getByRole('row').filter({ hasText: '林小满' })
  // Holds only once a submission with every answer right has arrived.
  await expect(row).toContainText('100%')
  await row.getByRole('button').click()
  await teacher.getByLabel('老师评语').fill('很棒')
  await button(teacher, '发送评语').click()
  await expect(teacher.getByText('点评成功')).toBeVisible()
}

test('a loaded task takes nothing along from its tab: products flash one at a time', async ({
  teacher,
  student,
}) => {
  const choose = (name: string) => teacher.getByRole('radio', { name, exact: true }).click()
  async function flash() {
    await teacher.getByLabel('训练模式').locator('.select-box').click()
    await teacher.getByRole('option', { name: '闪电算' }).click()
  }
  await signInAtSchool(teacher, 't01')
  await fillForm(teacher, '周二')
  await next(teacher)
  await choose('乘算')
  await addFrom(teacher, '综合题型')

  await choose('加减算')
  await flash()
  const twins = teacher.getByRole('group', { name: '一脑双算', exact: true })
  await twins.getByLabel('加').click()
  await expect(twins).toContainText('是')
  // Takes the multiplication task, added first, back into the form while the tab still has its
  // double sums switched on. Were that switch to carry over, the student would see more than one
  // child of .equations at the end.
  await teacher.getByRole('article').getByRole('button').first().click()
  await flash()
  await addFrom(teacher, '综合题型')
  await next(teacher)
  await button(teacher, '确认布置').click()
  await expect(teacher.getByText('布置成功')).toBeVisible()

  await signInAtSchool(student, 's1001')
  await open(student, '周二')
  await open(student, '闪电算')
  await expect(student.locator('.equations > *')).toHaveCount(1)
})

test('a teacher, a student and a contestant work at once, and nothing is lost or mixed up', async ({
  page,
  contest,
  world,
  teacher,
  student,
}) => {
  // Waiting for the homework to arrive may alone take 30 seconds, which is Playwright's default
  // for a whole test.
  test.setTimeout(120_000)
  const { school } = world!
  // Read at each call, because the homework is published only in the course of the test.
  const numbers = () => (school.homework[0].parts[0].homework_content as DrillTask).exercise.answers

  async function goToSchool() {
    await publish(teacher)
    await playHomework(student, numbers())
    // The server may be at it when its reply is lost, so it goes out again after a while.
    const [work] = school.homework[0].works
    // The poll ends at the first submission. A second copy that comes later is caught by the
    // comparison of all works at the end.
    await expect.poll(() => work.submissions.length, { timeout: 30_000 }).toBe(1)
    await comment(teacher)
  }
  async function playPaper() {
    await contest.start({ pattern: 2, questions: 10 })
    await enterPaper(page)
    // Answers are given in the order of the records, so that has to be the order of the paper.
    for (const { rightAnswer } of await contest.records()) await answer(page, rightAnswer)
    await expect(page.getByText('等待答题结束')).toBeVisible()
  }
  await Promise.all([goToSchool(), playPaper()])

  // Student s1002 never signs in here, so an empty entry shows that nothing of s1001 went to the
  // wrong work.
  const { works } = school.homework[0]
  expect(
    works.map(({ student, submissions, comment }) => [student.account, submissions, comment]),
  ).toEqual([
    [
      's1001',
      [
        expect.objectContaining({
          student_homework_content: { userAnswers: numbers(), userAnswers1: [] },
        }),
      ],
      '很棒',
    ],
    ['s1002', [], ''],
  ])
  const records = await contest.records()
  expect(
    records.map(({ player, arrivals }) => [player, arrivals.map((one) => one.answer)]),
  ).toEqual(records.map(({ rightAnswer }) => [1003, [rightAnswer]]))
})
