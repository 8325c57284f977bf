/*
 * Fills in homework tabs, adds them as tasks and reopens them. 添加作业 puts what a tab holds on the
 * task list, and the first button of a task brings its settings back to the tab. Tests of this
 * round trip change the form in between, so that values left standing cannot pass for restored
 * ones. The others check what is refused, trimmed or reset.
 */
import type { Page } from '@playwright/test'
import { button } from './fingers'
import { expect, signInAtSchool } from './fixtures'
import { fillForm, next, openTabs, tab, tasks, test } from './publishing'

const field = (page: Page, label: string) => page.getByRole('group', { name: label, exact: true })
const count = (page: Page) =>
  page.locator('.row').filter({ hasText: '题数' }).getByRole('spinbutton')

async function step(page: Page, label: string, times: number) {
  for (let time = 0; time < times; time++) await field(page, label).getByLabel('加').click()
}

async function chooseMode(page: Page, name: string) {
  await page.getByLabel('训练模式').locator('.select-box').click()
  await page.getByRole('option', { name }).click()
}

test('a task keeps what was set, and brings it all back to its tab', async ({ page }) => {
  await openTabs(page)
  await tab(page, '加减综合').click()
  await button(page, '添加作业').click()
  await expect(tasks(page)).toContainText(['加减综合 · 均匀题型 · 看心算'])
  await expect(count(page)).toHaveValue('15')

  await button(page, '扩位提速').click()
  // Three presses must lead to the 4 that is expected after reopening.
  await step(page, '添数', 3)
  await chooseMode(page, '听心算')
  await step(page, '语速', 1)
  const counts = page.locator('.row').filter({ hasText: '题数' }).getByLabel('加')
  // The number of questions goes up to 18 here, while the first task keeps its 15.
  for (let time = 0; time < 3; time++) await counts.click()
  await button(page, '添加作业').click()

  // Another kind, another mode and then another tab are left open, so what shows up later must
  // come from the task.
  await button(page, '小数训练').click()
  await chooseMode(page, '闪电算')
  await tab(page, '口述作业').click()
  await tasks(page).nth(1).getByRole('button').first().click()
  await expect(button(page, '扩位提速')).toHaveAttribute('aria-pressed', 'true')
  await expect(field(page, '添数').getByRole('spinbutton')).toHaveValue('4')
  await expect(page.getByLabel('训练模式').locator('.select-box')).toContainText('听心算')
  await expect(field(page, '语速')).toContainText('快')
  await expect(count(page)).toHaveValue('18')

  // Returning to the first task shows that the second has not overwritten it.
  await tasks(page).nth(0).getByRole('button').first().click()
  await expect(count(page)).toHaveValue('15')
})

test('a saved division that does not end stays one', async ({ page }) => {
  const quotients = page.getByRole('group', { name: '参数设置' }).getByRole('radio')
  await openTabs(page)
  await tab(page, '除算训练').click()
  await button(page, '除算综合').click()
  // Given a list, `toHaveText` demands exactly these entries in this order.
  await expect(quotients).toHaveText(['整除', '除尽', '除不尽'])
  const decimals = page.getByRole('group', { name: '小数设置' })
  // A decimal place in the dividend changes which kinds of quotient are on offer.
  await decimals.getByRole('group', { name: '被除数' }).getByLabel('加').click()
  await quotients.getByText('除不尽').click()
  await button(page, '添加作业').click()

  await button(page, '九九填空').click()
  await tasks(page).getByRole('button').first().click()
  // The saved decimal place is back as well: 整除 is no longer offered, and the choice is still 除不尽
  // in the shorter list.
  await expect(quotients).toHaveText(['除尽', '除不尽'])
  await expect(page.getByRole('radio', { name: '除不尽' })).toBeChecked()
})

test('homework away from the app is its text', async ({ page }) => {
  await openTabs(page)
  await tab(page, '口述作业').click()
  const text = page.getByPlaceholder('请输入家庭作业')
  // Blanks alone count as no text.
  await text.fill('  ')
  await button(page, '添加作业').click()
  await expect(page.getByText('请输入作业内容才可添加作业')).toBeVisible()
  await text.fill(' 线下打百子 ')
  await button(page, '添加作业').click()
  await expect(tasks(page)).toHaveText([/^口述作业口述作业内容：线下打百子/])
  // The text is trimmed in the field as well as in the task, and the counter below sees its five
  // characters.
  await expect(text).toHaveValue('线下打百子')
  await expect(page.getByText('5/100')).toBeVisible()
})

test('a group of formulas without ticks makes no task', async ({ page }) => {
  // The order of formulas is changed in the settings before the form is filled in, so this test
  // takes each step itself instead of calling `openTabs`.
  await signInAtSchool(page, 't01')
  await button(page, '设置').click()
  await page.locator('.select-box').first().click()
  await page.getByRole('option', { name: '口诀顺序二' }).first().click()
  await fillForm(page)
  await next(page)
  await tab(page, '口诀训练').click()
  await button(page, '综合口诀').click()
  await button(page, '添加作业').click()
  await expect(page.getByText('请选择口诀子项')).toBeVisible()
  await expect(tasks(page)).toHaveCount(0)
})

test('single numbers are heard or seen, and a new kind begins afresh', async ({ page }) => {
  await openTabs(page)
  await tab(page, '基本功').click()
  await page.getByRole('radio', { name: '听数写数' }).click()
  const row = (name: string) => page.getByRole('group', { name, exact: true }).first()
  for (let time = 0; time < 3; time++) await row('最小位数').getByLabel('加').click()
  // Raising the least number of digits to 4 pulls the greatest up with it. The press that follows
  // cannot take the greatest below the least, so it stays at 4.
  await expect(row('最大位数').getByRole('spinbutton')).toHaveValue('4')
  await row('最大位数').getByLabel('减').click()
  await expect(row('最大位数').getByRole('spinbutton')).toHaveValue('4')
  await row('读题方式').getByLabel('加').click()
  await expect(page.getByText('*单读:如25读二, 五')).toBeVisible()

  // Going to the other kind and back resets both the digits and the way of reading.
  await page.getByRole('radio', { name: '看数写数' }).click()
  await page.getByRole('radio', { name: '听数写数' }).click()
  await expect(row('最大位数').getByRole('spinbutton')).toHaveValue('1')
  await expect(page.getByText('*连读:如25读二十五')).toBeVisible()
  // The speeds go round in a ring: after the fastest comes the slowest.
  for (const speed of ['快', '特快', '慢']) {
    await row('读题速度').getByLabel('加').click()
    await expect(row('读题速度')).toContainText(speed)
  }
  await button(page, '添加作业').click()
  await expect(tasks(page)).toHaveText([/^基本功 · 听数写数基本功听数写数/])
})

test('a division with its remainder comes back to the tab of all calculations', async ({
  page,
}) => {
  await openTabs(page)
  const radio = (name: string) => page.getByRole('radio', { name, exact: true })
  await tab(page, '综合题型').click()
  await radio('除算').click()
  await radio('除不尽').click()
  await page.locator('.row').filter({ hasText: '显示' }).getByLabel('加').click()
  await chooseMode(page, '闪电算')
  await button(page, '添加作业').click()
  await expect(tasks(page)).toContainText(['综合题型 · 除算 · 闪电算'])

  // Another kind of calculation is opened first, so that the ticks below have to come from the
  // task.
  await radio('加减算').click()
  await tasks(page).getByRole('button').first().click()
  await expect(radio('除算')).toBeChecked()
  await expect(radio('除不尽')).toBeChecked()
  await expect(page.locator('.row').filter({ hasText: '显示' })).toContainText('余数')
  await expect(page.getByLabel('训练模式').locator('.select-box')).toContainText('闪电算')
})
