import type { Page } from '@playwright/test'
import { button } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

const seen = (page: Page, text: string) =>
  expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible()

/** Each page by the button that leads to it, and what it shows. Back it goes by the device's key alone. */
const ways: Record<string, [name: string, shows: string][]> = {
  'a stage': [
    ['心算闯关', '温馨提示'],
    ['加减起步', '快速通关'],
  ],
  'a game': [
    ['珠算应用', '1 / 2'],
    ['影像连连看', '4位数'],
    ['1位数', '影像'],
  ],
}

for (const [place, way] of Object.entries(ways)) {
  test(`the back key leads out of ${place} page by page`, async ({ page }) => {
    await signInAtSchool(page, 's1001')
    for (const [name, shows] of way) {
      await button(page, name).click()
      await seen(page, shows)
    }
    for (const [, shows] of way.slice(0, -1).reverse()) {
      await page.goBack()
      await seen(page, shows)
    }
  })
}
