import type { Page } from '@playwright/test'
import { answer, arrive, expect, test } from './contestDay'
import { button } from './fingers'
import { signInAtSchool } from './fixtures'

test.describe.configure({ timeout: 120_000 })

/** The first request of every file stays without an answer, but for those that the page names. */
async function silence(page: Page) {
  const asked = new Set<string>()
  await page.route(/\/assets\/.*\.(js|css|png|jpg|webp)$/, async (route) => {
    const url = route.request().url()
    const isNew = !asked.has(url) && !/\/index-/.test(url)
    asked.add(url)
    if (!isNew) await route.continue()
  })
}

test('a contestant is asked the first question in time', async ({ page, contest }) => {
  await contest.start({ pattern: 2, questions: 1 })
  await silence(page)
  await arrive(page)
  await page.getByText('开始比赛倒计时').waitFor()
  await page.waitForTimeout(25_000)
  // By now the paper needs no further file.
  await page.route(/\/assets\//, (route) => route.abort())
  await page.clock.runFor(35_000)
  await answer(page, '1')
  await expect(page.getByText('等待答题结束')).toBeVisible()
})

test.describe('in the student app', () => {
  test.use({ frontEnd: 'student' })

  test('a card opens its drill, and the abacus shows', async ({ page }) => {
    await signInAtSchool(page, 's1001')
    await button(page, '过往作业').waitFor()
    await silence(page)
    await button(page, '珠算应用').click()
    await button(page, '打百子').click()
    await expect(page.getByRole('heading', { name: '打百子' })).toBeVisible()
    await page.goto('/#/student/abacus')
    // Its screen, its code and its pictures follow each other.
    await expect(page.locator('canvas')).toBeVisible({ timeout: 35_000 })
  })
})
