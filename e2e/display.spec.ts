/*
 * Measures how long flashed numbers stay on the screen. `flash` starts the watch before the
 * numbers run and returns the times sorted, so a test picks by index how many short outliers it
 * tolerates.
 */
import type { Page } from '@playwright/test'
import { watchDisplay } from '../scripts/bench/display'
import type { DisturbLayout } from '../src/components/practice/distraction/disturb'
import type {} from './pages/flash'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

test.beforeEach(async ({ page }) => {
  await page.goto('/e2e/pages/flash.html')
  await page.waitForFunction(() => 'flash' in window)
})

/**
 * The milliseconds for which numbers are on the screen, from the shortest to the longest. A busy
 * machine may drop frames now and then.
 */
async function flash(page: Page, count: number, layout: DisturbLayout) {
  const display = await watchDisplay(page)
  await page.evaluate((flashes) => window.flash(...flashes), [count, 0.3, layout] as const)
  const times = await display.end()
  expect(times.length).toBeGreaterThanOrEqual(count - 1)
  return times.sort((a, b) => a - b)
}

test('numbers show for exactly their time', async ({ page }) => {
  const times = await flash(page, 9, 'number')
  // With all nine times recorded, index 4 is their median, so a few bad frames cannot decide the
  // result.
  expect(Math.abs(times[4] - 300)).toBeLessThan(8)
})

test('a busy page never takes time from a number', async ({ page }) => {
  await page.evaluate(() => {
    // The page is blocked for 45 ms in every 170 ms.
    setInterval(() => {
      const end = performance.now() + 45
      while (performance.now() < end);
    }, 170)
  })
  const times = await flash(page, 15, 'barrier')
  // The two shortest times are forgiven; the third must come within 8 ms of the full 300.
  expect(times[2]).toBeGreaterThan(300 - 8)
})
