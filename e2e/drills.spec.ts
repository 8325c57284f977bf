/*
 * Plays short practices to their end and checks how the answers are judged. `start` opens the page
 * and replaces the generated questions with given ones. The test then answers by keypad or on the
 * abacus, waits for the heading 结束, and only then reads the statistics through `counts`.
 */
import type { Page } from '@playwright/test'
import type { ExerciseConfig } from '../src/questions/types/exerciseConfig'
import type { Qa } from '../src/questions/types/qa'
import { button, write } from './fingers'
import type {} from './pages/practice'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

type Config = Pick<ExerciseConfig, 'calcType' | 'options'>

/** Plays one question in an app that has neither contests nor recordings. */
async function start(page: Page, config: Config, qa: Partial<Qa>) {
  await page.goto('/e2e/pages/practice.html?student')
  await page.waitForFunction(() => 'practice' in window)
  // Without a touch the page is mute.
  await page.getByRole('heading', { name: '主页' }).tap()
  await page.evaluate(
    ([config, qa]) => {
      const { exercise, start } = window.practice
      // The exercise is built without questions of its own; the fields in `qa` are laid over it,
      // and those not given keep their generated values.
      const drill = exercise([], config)
      return start([{ ...drill, qa: { ...drill.qa, ...qa } }])
    },
    [config, qa] as const,
  )
}

/**
 * Gives one pair for each row of the statistics, right answers before wrong ones.
 */
const counts = (page: Page) =>
  page.evaluate(() =>
    window.practice.frame.calcStatistical.map((row) => [row.correct_count, row.incorrect_count]),
  )

test('one fixed number is subtracted by ear', async ({ page }) => {
  // 30 − 7 − 7 − 7 = 9.
  const questions = [['30', '-7', '-7', '-7']]
  await start(page, { calcType: 'dsjj' }, { questions, answers: ['9'] })
  await expect(page.getByText('请听题')).toBeVisible()
  await write(page, '9')
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  expect(await counts(page)).toEqual([[1, 0]])
})

test('two sums run at once, and both are judged', async ({ page }) => {
  await start(
    page,
    { calcType: 'twins', options: { speed: 0.1 } },
    { questions: [['12', '-5']], answers: ['7'], questions1: [['1234', '7']], answers1: ['1241'] },
  )
  await write(page, '7')
  await write(page, '1241')
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  expect(await counts(page)).toEqual([[2, 0]])
})

test('two fingers move two beads at once', async ({ page }) => {
  await start(page, { calcType: 'tingshubozhu' }, { questions: [['6']], answers: ['6'] })
  const beads = page.locator('.abacusContent').last().locator('.beadIcon')
  const touchPoints = []
  // Both fingers go into one `touchStart`, told apart by their ids, because `tap` has only a
  // single finger. Each lands 10 pixels inside the corner of its bead, and 6 takes two beads, a
  // five and a one.
  for (const id of [0, 1]) {
    const { x, y } = (await beads.nth(id).boundingBox())!
    touchPoints.push({ id, x: x + 10, y: y + 10 })
  }
  const session = await page.context().newCDPSession(page)
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await button(page, '确定').tap()
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  expect(await counts(page)).toEqual([[1, 0]])
})
