import type { Locator, Page } from '@playwright/test'

type Place = Page | Locator

export const button = (place: Place, name: string) =>
  place.getByRole('button', { name, exact: true })
export const box = (place: Place, name: string) =>
  place.getByRole('checkbox', { name, exact: true })

/** Answers a question on the keypad. */
export async function write(page: Page, answer: string) {
  for (const digit of answer) await button(page, digit).tap()
  await button(page, '确定').tap()
}

/** Ends a practice before its time, and says so once more. */
export async function leavePractice(page: Page) {
  await button(page, '返回').last().click()
  await button(page, '确定').last().click()
}
