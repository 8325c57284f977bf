/*
 * Goes through practice screens of the student app as a pupil would, against the test's own
 * service. `openScreen` signs in and jumps to a screen by its hash, and `practise` presses the two
 * buttons that lead into a practice. Where a practice is refused or made on the device, the
 * service's list of arrivals must show no call for drills.
 */
import type { Page } from '@playwright/test'
import { button } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

async function openScreen(page: Page, name: string) {
  await signInAtSchool(page, 's1001')
  // The sign-in has to be finished before the hash changes, and this button shows that it is.
  await expect(button(page, '珠算应用')).toBeVisible()
  await page.evaluate((to) => void (location.hash = to), `#/student/${name}`)
}

async function practise(page: Page) {
  await button(page, '练习').click()
  await button(page, '开始').click()
}

test('another standard has its own levels, and special training needs a kind', async ({
  page,
  service,
}) => {
  await openScreen(page, 'leveldrillV2')
  await button(page, '珠心算段位鉴定(2020)').click()
  await page.getByRole('radio', { name: '级别专项' }).click()
  const product = page.getByRole('checkbox', { name: '乘法' })
  await product.click()
  await button(page, '珠心算等级鉴定(2020)').click()
  // Ten levels in this order, from ten down to one; the pattern admits a single character before
  // 级.
  await expect(page.getByRole('button', { name: /^.级$/ })).toHaveText(
    [...'十九八七六五四三二一'].map((level) => `${level}级`),
  )
  await expect(product).toBeHidden()
  await practise(page)
  // The tick for products was set under the other standard and does not count here, so the start
  // is refused.
  await expect(page.getByText('需要选择附加项才能开始')).toBeVisible()
  // The second argument replaces the default prefix `/api`, so this lists the calls whose path
  // begins with `/drills`.
  expect(await service.arrivals('', '/drills')).toEqual([])

  await button(page, '关闭').click()
  await button(page, '五级').click()
  await product.click()
  await practise(page)
  await expect(page.getByText('级别训练 · 级别专项 · 5级 · 看珠算')).toBeVisible()
})

test('a first number that is too short is told, and the form stays', async ({ page }) => {
  await openScreen(page, 'drawBead')
  const field = (label: string) =>
    page.locator('.form-field').filter({ has: page.getByText(label, { exact: true }) })
  await field('题型').getByLabel('减').click()
  await expect(field('题型')).toContainText('连减')
  await button(page, '开始').click()
  const alert = page.getByText('首笔位数不够大，请把首笔调大')
  await expect(alert).toBeVisible()
  await button(page, '确定').click()
  // Three more digits for the first number are enough for the same form to start.
  for (let digits = 0; digits < 3; digits++) await field('首笔位数').getByLabel('加').click()
  await button(page, '开始').click()
  await expect(page.locator('.quRow')).toHaveCount(3)
})

test('all formulas leave room for the display mode', async ({ page }) => {
  await openScreen(page, 'formulasV2')
  await expect(button(page, '下一个模式')).toBeInViewport({ ratio: 1 })
})

test('products are made on the device', async ({ page, service }) => {
  await openScreen(page, 'multiDivisCalc')
  await page.getByRole('button', { name: '多笔乘数' }).click()
  await practise(page)
  await expect(page.getByText('综合题型 · 乘算 · 看珠算')).toBeVisible()
  expect(await service.arrivals('', '/drills')).toEqual([])
})
