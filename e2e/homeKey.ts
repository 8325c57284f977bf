import type { Page } from '@playwright/test'

/** Presses the home key, and comes back after what happens meanwhile. Playwright hides no page. */
export async function leave(page: Page, meanwhile: () => Promise<unknown>) {
  const show = (isSeen: boolean) =>
    page.evaluate(
      (state) => {
        Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
        document.dispatchEvent(new Event('visibilitychange'))
      },
      isSeen ? 'visible' : 'hidden',
    )
  await show(false)
  await meanwhile()
  await show(true)
}

/** The same where the device sleeps for some seconds: only the time of day goes on. */
export const sleep = (page: Page, seconds: number) =>
  leave(page, () =>
    page.evaluate((milliseconds) => {
      const { now } = Date
      Date.now = () => now() + milliseconds
    }, seconds * 1000),
  )
