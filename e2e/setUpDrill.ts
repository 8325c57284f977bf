import type { Page } from '@playwright/test'
import { signInAtSchool } from './fixtures'

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** From the sign-in to the form of a drill on the menu's second page. */
export async function openDrill(page: Page, name: string) {
  await signInAtSchool(page, 's1001')
  await button(page, '珠算应用').click()
  await button(page, '下一页').click()
  await button(page, name).click()
}

export async function answer(page: Page, text: string) {
  for (const digit of text) await button(page, digit).tap()
  await button(page, '确定').tap()
}
