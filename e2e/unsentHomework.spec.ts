/*
 * Plays homework in the student app while saving it fails in one way or another: no network, a
 * 503, a refusal in the reply, or a reply that is lost. Each run must still reach the school once,
 * in order and under its own student. The homework is put straight into the school by give, and
 * the tests poll the submissions of its first work while the app tries again. A disturbance has to
 * be set before the request it is for, and a lasting one lifted before the homework can arrive.
 */
import type { Page } from '@playwright/test'
import type { DrillTask } from '../src/api/schoolTypes'
import type { School } from '../sandbox/school/school'
import { button, leavePractice, write } from './fingers'
import { expect, fillIn, signInAtSchool, type Service } from './fixtures'
import { card, give, open, sumsToSee, test } from './givenHomework'

test.use({ frontEnd: 'student' })

const BUSY = { code: 1, msg: '系统繁忙' }

/** The student plays a part of a homework to its end; `before` happens ahead of the last answer. */
async function play(page: Page, school: School, before: () => Promise<unknown>) {
  const { parts, works } = give(school, '周末练习', [sumsToSee(1)])
  const { answers } = (parts[0].homework_content as DrillTask).exercise
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await open(page, '综合题型')
  await expect(page.getByRole('timer')).toBeVisible()
  // The timer shows that the practice is loaded, so a breakdown from here on meets the sending and
  // not the loading. With a single sum, answers[0] is also the last answer.
  await before()
  await write(page, answers[0])
  await expect(page.getByRole('heading', { name: '你太优秀了！' })).toBeVisible()
  // The school's own array is returned, not its length, so that callers can watch it fill.
  return works[0].submissions
}

test('homework goes out by itself when the network is back, and is done until then', async ({
  page,
  context,
  service,
  school,
}) => {
  const submissions = await play(page, school, () => context.setOffline(true))
  // Given a list, toHaveText wants exactly as many elements as patterns, so a second message would
  // fail.
  await expect(page.locator('.el-message')).toHaveText([/^提交用户数据失败!.*稍后会自动提交/])
  await leavePractice(page)
  await expect(card(page, '综合题型')).toContainText('已完成')
  await button(page, '返回').click()
  await expect(card(page, '周末练习')).toContainText('已完成')

  // A server that answers, but takes nothing, knows of no homework that is done.
  await service.disturb({ path: '/student/homework/save', status: 503 }, '/school')
  await context.setOffline(false)
  // Reloading drops what the page had in memory, and the server has taken nothing, so what is
  // shown as done must have been kept in the browser.
  await page.reload()
  await expect(card(page, '周末练习')).toContainText('已完成')
  await open(page, '周末练习')
  await expect(card(page, '综合题型')).toContainText('已完成')

  // A second window has the same homework to send, at the same moment.
  const other = await context.newPage()
  await other.goto('/')
  await expect(card(other, '周末练习')).toContainText('已完成')
  await button(page, '珠算应用').click()
  // Both windows share this context and lose the network together. Ending the disturbance while
  // they are offline keeps a retry from slipping through early, and both learn at once that the
  // network is back.
  await context.setOffline(true)
  await service.endFaults()
  await context.setOffline(false)
  await expect.poll(() => submissions, { timeout: 30_000 }).toHaveLength(1)
  // The poll stops at the first submission, so a copy from the other window gets time to arrive
  // before the count is taken again.
  await page.waitForTimeout(3000)
  expect(submissions).toHaveLength(1)
})

test('a busy server refuses a homework once, and gets it all the same', async ({
  page,
  service,
  school,
}) => {
  const submissions = await play(page, school, () =>
    service.disturb({ path: '/student/homework/save', times: 1, envelope: BUSY }, '/school'),
  )
  await expect(page.locator('.el-message')).toHaveText([/^提交用户数据失败!.*稍后会自动提交/])
  await expect.poll(() => submissions, { timeout: 30_000 }).toHaveLength(1)
  await leavePractice(page)
  await expect(card(page, '综合题型')).toContainText('已完成')
  // One refused and one taken: two arrivals for a single submission.
  expect(await service.arrivals('/student/homework/save', '/school')).toHaveLength(2)
})

test('the list shows by itself when the last part of a homework has arrived', async ({
  page,
  service,
  school,
}) => {
  const { works } = give(school, '周末练习', [sumsToSee(1), sumsToSee(1)])
  const playPart = async (place: number) => {
    await card(page, '综合题型').nth(place).getByRole('button').click()
    // The same answer is given whatever the sum is, since only the end of the part matters here
    // and not its score.
    await write(page, '1')
    await expect(button(page, '重做一次')).toBeVisible()
  }
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await service.disturb({ path: '/student/homework/save', times: 1, envelope: BUSY }, '/school')
  await playPart(0)

  // Until the server tells of the homework again, the part is not sent again.
  await service.disturb({ path: '/student/homework/detail', status: 503 }, '/school')
  await leavePractice(page)
  await playPart(1)
  await leavePractice(page)
  await expect(card(page, '综合题型')).toContainText(['已完成', '已完成'])
  await button(page, '返回').click()
  await expect(card(page, '周末练习')).toContainText('未完成')
  // The first part was refused and still waits, while the second got through. That is why the list
  // says unfinished although both cards inside say done.
  expect(works[0].submissions).toHaveLength(1)
  await service.endFaults()
  // Nothing is clicked or reloaded after the disturbance ends, so the list has to change on its
  // own.
  await expect(card(page, '周末练习')).toContainText('已完成', { timeout: 30_000 })
})

test('two runs without a network arrive in their order, and one with a lost reply only once', async ({
  page,
  context,
  service,
  school,
}) => {
  const { parts, works } = give(school, '周末练习', [sumsToSee(2)])
  const { answers } = (parts[0].homework_content as DrillTask).exercise
  const playTo = async (...given: string[]) => {
    for (const answer of given) await write(page, answer)
    await expect(button(page, '重做一次')).toBeVisible()
  }
  await signInAtSchool(page, 's1001')
  await open(page, '周末练习')
  await open(page, '综合题型')
  await expect(page.getByRole('timer')).toBeVisible()
  await context.setOffline(true)
  // One right answer in this run and two in the next let correct_count tell which of them arrived
  // first.
  await playTo(answers[0], '0')
  await button(page, '重做一次').click()
  await playTo(...answers)
  await leavePractice(page)

  // The first save is carried out but its reply is dropped, so the app must send it again without
  // knowing that it arrived. Stored twice, it would show as an extra submission.
  await service.disturb({ path: '/student/homework/save', times: 1, drop: 'after' }, '/school')
  await context.setOffline(false)
  // The server may still be at the one whose reply is lost.
  await expect.poll(() => works[0].submissions, { timeout: 30_000 }).toHaveLength(2)
  // Signing out gets to the sign-in page without a question only if the app knows that nothing is
  // left to send.
  await button(page, '设置').click()
  await button(page, '退出登录').click()
  await expect(button(page, '登录')).toBeVisible()
  expect(works[0].submissions).toMatchObject([{ correct_count: 1 }, { correct_count: 2 }])
})

type Break = (page: Page, service: Service) => Promise<unknown>
const noNetwork: Break = (page) => page.context().setOffline(true)
/**
 * Aimed at the root of the school's calls, where refusals names the save alone.
 */
const overrun: Break = (_page, service) => service.disturb({ path: '/', status: 503 }, '/school')
const refusals: Break = (_page, service) =>
  service.disturb({ path: '/student/homework/save', envelope: BUSY }, '/school')

for (const [name, breakDown] of Object.entries({ noNetwork, overrun, refusals })) {
  test(`whoever leaves homework behind is asked, and it waits for its student (${name})`, async ({
    page,
    service,
    school,
  }) => {
    const submissions = await play(page, school, () => breakDown(page, service))
    await leavePractice(page)
    await button(page, '设置').click()
    const leave = () => button(page, '退出登录').click()
    await leave()
    // A locator is looked up anew at each use, so this one serves both times the question is
    // asked.
    const question = page.getByRole('alertdialog', { name: '还有 1 份练习没有交上去' })
    await button(question, '先不退出').click()
    await expect(question).toBeHidden()
    await expect(page.getByText('林小满，你好！')).toBeVisible()

    await leave()
    await button(question, '仍然退出').click()
    await expect(button(page, '登录')).toBeVisible({ timeout: 10_000 })

    await page.context().setOffline(false)
    await service.endFaults()
    const signIn = async (account: string) => {
      await page.getByText('我已阅读并同意').click()
      await fillIn(page, account)
    }
    // Another student comes first on the same browser. Homework sent under that account would show
    // up among the saves below, and a question on leaving would keep the next sign-in from going
    // ahead.
    await signIn('s1002')
    await button(page, '设置').click()
    await leave()
    await signIn('s1001')
    await expect.poll(() => submissions, { timeout: 30_000 }).toMatchObject([{ correct_count: 1 }])
    const saves = await service.arrivals('/student/homework/save', '/school')
    expect(saves.filter(({ user }) => user !== 's1001')).toEqual([])
  })
}
