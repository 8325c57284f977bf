/*
 * Plays mental arithmetic stages as a student, with the stages of each test put straight into the
 * school object that the served world is built on. The same object collects the results sent by
 * the app, so a test can compare what the child sees with what the server got. Passing, keeping a
 * result while offline, and dragging the row of stages are covered.
 */
import type { Page } from '@playwright/test'
import { createSchool, longId, type School } from '../sandbox/school/school'
import { oralTask } from '../sandbox/school/tasks'
import { createWorld } from '../sandbox/world'
import { button, leavePractice, write } from './fingers'
import { expect, signInAtSchool, test as base } from './fixtures'
import { stage, task, type Task } from './shortStages'

/** A school with a course of the test's own. */
const test = base.extend<{ school: School }>({
  school: async ({}, use) => use(createSchool()),
  world: async ({ school }, use) => use(createWorld({ school })),
})
test.use({ frontEnd: 'student' })

/**
 * Reads the labels in page order, so the first entry belongs to the first sub-stage, as in ['3颗星',
 * '0颗星'].
 */
const stars = (page: Page) =>
  page
    .getByRole('img', { name: '颗星' })
    .evaluateAll((all) => all.map((one) => one.getAttribute('aria-label')))

async function openStages(page: Page) {
  await signInAtSchool(page, 's1002')
  await button(page, '心算闯关').click()
}

test('a child passes a stage, and opens the next one', async ({ page, school }) => {
  // The first stage has two sub-stages, shown as 练习11 with one task and 练习12 with three; the
  // second stage has none.
  school.stages = [stage(1, [task()], [oralTask('背口诀') as Task, task(), task()]), stage(2, [])]
  await openStages(page)
  await expect(page.getByText('进度：0/2')).toBeVisible()
  // A locked button is tapped by force, since an ordinary click would wait for it to be enabled.
  await button(page, '第2关 未解锁').click({ force: true })
  // The second tap meets the first sub-stage, and must not start it.
  await button(page, '第1关').dblclick()
  await button(page, '练习12 未解锁').click({ force: true })
  await button(page, '练习11').dblclick()
  await write(page, '4')
  await expect(page.getByText('你太优秀了！')).toBeVisible()
  expect(school.stageResults).toMatchObject([
    { through_id: longId(1), sub_through_id: longId(11), star: 3 },
  ])

  // Whoever plays again and leaves half-way has passed all the same.
  await button(page, '重做一次').click()
  await expect(page.getByRole('timer')).toBeVisible()
  await leavePractice(page)
  await expect(button(page, '练习12')).toBeVisible()
  expect(await stars(page)).toEqual(['3颗星', '0颗星'])

  await button(page, '练习12').click()
  await leavePractice(page)
  await expect(button(page, '练习12')).toBeVisible()
  await button(page, '练习12').click()
  // Two answers are enough for three tasks, as nothing is typed for the oral one.
  await write(page, '4')
  await write(page, '4')
  await expect(page.getByText('你太优秀了！')).toBeVisible()
  await leavePractice(page)
  await expect.poll(() => stars(page)).toEqual(['3颗星', '3颗星'])
  await button(page, '返回').click()
  await expect(page.getByText('进度：1/2')).toBeVisible()
  await expect(page.getByAltText('已通关')).toHaveCount(1)
  await expect(button(page, '第2关')).toBeVisible()
})

test('a star outlives the network and the app', async ({ page, context, service, school }) => {
  school.stages = [stage(1, [task()], [])]
  await openStages(page)
  await button(page, '第1关').click()
  await button(page, '练习11').click()
  await expect(page.getByRole('timer')).toBeVisible()
  // The timer is in sight, so the task is loaded before the server goes away.
  await service.stop()
  await write(page, '4')
  await expect(page.getByText('你太优秀了！')).toBeVisible()
  await expect(page.locator('.el-message')).toHaveText([/^提交用户数据失败!.*稍后会自动提交/])
  await leavePractice(page)
  expect(await stars(page)).toEqual(['3颗星', '0颗星'])
  // The page closes before the server is back, so the star can only come from what the browser
  // context has stored.
  await page.close()

  await service.start()
  const again = await context.newPage()
  await again.goto('/')
  await button(again, '心算闯关').click()
  await button(again, '第1关').click()
  expect(await stars(again)).toEqual(['3颗星', '0颗星'])
  // The result arrives late, but just once.
  await expect.poll(() => school.stageResults, { timeout: 30_000 }).toHaveLength(1)
  await button(again, '练习12').click()
  await expect(again.getByText('该关卡暂无可练习的题目')).toBeVisible()
})

test('a mouse drags the row of stages, and opens none by that', async ({ page, school }) => {
  school.stages = [1, 2, 3, 4, 5, 6].map((number) => stage(number))
  await openStages(page)
  // The mouse goes down inside the third stage and moves 650 pixels to the left, from x + 50 to x
  // - 600. Letting go must not count as a click on a stage.
  const { x, y } = (await button(page, '第3关').boundingBox())!
  await page.mouse.move(x + 50, y + 50)
  await page.mouse.down()
  await page.mouse.move(x - 600, y + 50, { steps: 5 })
  await page.mouse.up()
  await expect(page.getByRole('heading', { name: '心算闯关' })).toBeVisible()
  await expect(button(page, '第5关')).toBeInViewport({ ratio: 1 })
  // The row needs to come to rest, or the place noted here would differ from the one compared
  // after the return.
  await page.waitForTimeout(1000)
  const place = await button(page, '第5关').boundingBox()
  await button(page, '第5关').click()
  await page.getByRole('main').getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('heading', { name: '心算闯关' })).toBeVisible()
  expect(await button(page, '第5关').boundingBox()).toEqual(place)
})
