import type { Page } from '@playwright/test'
import { button, leavePractice, write } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

async function open(page: Page, name: string) {
  await signInAtSchool(page, 's1001')
  await expect(page.getByRole('heading', { name: '我的作业' })).toBeVisible()
  await button(page, '珠算应用').click()
  await expect(button(page, '例题讲解')).toBeVisible()
  if (name.startsWith('level')) await page.goto(`/#/student/${name}`)
  else await button(page, name).click()
}

const back = (page: Page) => page.getByRole('main').getByRole('button', { name: '返回' })
const chosen = (page: Page) => page.locator('button[aria-pressed=true]')

test('a whole paper starts at once, and its level stays chosen', async ({ page }) => {
  await open(page, 'levelIdentifySecond')
  await expect(chosen(page)).toHaveText('12级')
  await button(page, '1级').click()
  await button(page, '练习').click()
  await expect(page.getByText('级别出题 · 级别鉴定 · 1级 · 看珠算')).toBeVisible()
  await leavePractice(page)
  await expect(chosen(page)).toHaveText('1级')
  await back(page).click()
  await expect(button(page, '例题讲解')).toBeVisible()
  await page.goBack()
  await expect(button(page, '例题讲解')).toBeVisible()
})

test('minutes and lives bound a paper for experts', async ({ page }) => {
  await open(page, '能手鉴定')
  await button(page, '竞技').click()
  const dialog = page.getByRole('dialog')
  await expect(dialog.getByRole('spinbutton')).toHaveCount(1)
  await button(page, '-10').click()
  await expect(dialog.getByRole('spinbutton')).toHaveValue('1')
  await button(page, '+10').click()
  await button(page, '关闭').click()
  await button(page, '闯关').click()
  await expect(dialog.getByRole('spinbutton')).toHaveValue('11')
  await button(page, '开始').click()
  await expect(page.getByRole('timer')).toHaveText(`11'0"`)
  for (const lives of ['3 / 3', '2 / 3', '1 / 3']) {
    await expect(page.getByRole('img', { name: lives })).toBeVisible()
    await write(page, '0')
  }
  await expect(page.getByText('共 40 题，做对 0 题')).toBeVisible()
})

test('special training asks for kinds, and for those of a new level anew', async ({ page }) => {
  await open(page, '级别专项')
  const kinds = page.getByRole('checkbox')
  const ticked = page.getByRole('checkbox', { checked: true })
  await expect(kinds).toHaveText(['加法', '加减'])
  await button(page, '5级').click()
  for (const kind of ['加法', '加减', '乘法']) await kinds.filter({ hasText: kind }).click()
  await expect(ticked).toHaveText(['乘法'])
  await kinds.filter({ hasText: '除法' }).click()
  await expect(ticked).toHaveText(['乘法', '除法'])
  await button(page, '练习').click()
  await button(page, '开始').click()
  await expect(page.getByText('级别出题 · 级别专项 · 5级 · 看珠算')).toBeVisible()
  await leavePractice(page)
  await button(page, '5级').click()
  await expect(ticked).toHaveCount(0)
  await button(page, '竞技').click()
  await button(page, '开始').click()
  await expect(page.getByText('需要选择附加项才能开始')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeVisible()
})
