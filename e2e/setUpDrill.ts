import type { Page } from '@playwright/test'
import { button } from './fingers'
import { signInAtSchool } from './fixtures'

/** From the sign-in to the form of a drill on the menu's second page. */
export async function openDrill(page: Page, name: string) {
  await signInAtSchool(page, 's1001')
  await button(page, '珠算应用').click()
  await button(page, '下一页').click()
  await button(page, name).click()
}
