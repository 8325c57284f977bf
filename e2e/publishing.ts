import type { Page } from '@playwright/test'
import { createSchool, type School } from '../sandbox/school/school'
import { createWorld } from '../sandbox/world'
import { box, button } from './fingers'
import { expect, signInAtSchool, test as base } from './fixtures'

/** A school in which nothing has happened yet, seen by its teacher. */
export const test = base.extend<{ school: School }>({
  frontEnd: 'teacher',
  school: async ({}, use) => use(createSchool()),
  world: async ({ school }, use) => use(createWorld({ school })),
})

export const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })
/** In the list beside the tabs. */
export const tasks = (page: Page) => page.getByRole('article')

export const next = (page: Page) => button(page, '下一步').click()

export async function pickClass(page: Page, name: string) {
  await page.locator('.select-box').click()
  await page.getByRole('option', { name, exact: true }).click()
}

/** A new homework for the whole first class. */
export async function fillForm(page: Page, title = '周一') {
  await button(page, '发布作业').first().click()
  await page.getByLabel('作业标题').fill(title)
  await pickClass(page, '启蒙一班')
  await box(page, '全选').click()
}

export async function openTabs(page: Page) {
  await signInAtSchool(page, 't01')
  await fillForm(page)
  await next(page)
}

export async function addFrom(page: Page, name: string) {
  await tab(page, name).click()
  await button(page, '添加作业').last().click()
}

/** A homework of five numbers to look at and write. */
export async function publishFive(page: Page) {
  await fillForm(page)
  await next(page)
  await tab(page, '基本功').click()
  const less = page.locator('.row').filter({ hasText: '题数' }).getByLabel('减')
  for (let count = 15; count > 5; count--) await less.click()
  await addFrom(page, '基本功')
  await next(page)
  await button(page, '确认布置').click()
  await expect(page.getByText('布置成功')).toBeVisible()
}
