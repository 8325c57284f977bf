/*
 * Checks the demonstration abacus by the colours and digits read off its canvas, since what is
 * drawn there has no elements to query. `open` chooses the fingering and speed in the store and
 * turns the sound off before `demonstrate` hands over a question. The tests then poll the canvas
 * while hands and beads move.
 */
import type { Locator, Page } from '@playwright/test'
import { coloursAt, digitsSeen, rodX } from './abacusSight'
import { layout } from '../src/components/abacuses/demonstration/layout'
import type {} from './pages/abacuses'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

async function open(page: Page, settings: { finger?: string; speed?: string }) {
  // The load event waits for every picture.
  await page.goto('/e2e/pages/abacuses.html?demo', { waitUntil: 'commit' })
  // The navigation returns as soon as the response is committed, so the page's scripts may not
  // have run yet.
  await page.waitForFunction(() => 'abacuses' in window)
  const canvas = page.locator('canvas')
  await expect(canvas).toBeVisible()
  await page.evaluate(({ finger = '1', speed = 'slow' }) => {
    window.abacuses.store.setAbacusFinger(finger)
    window.abacuses.store.setAbacusSpeed(speed)
    window.abacuses.store.AC.soundSwitch(false)
  }, settings)
  return canvas
}

const demonstrate = (page: Page, question: string) =>
  page.evaluate((text) => window.abacuses.demonstrate(text), question)

const SKIN = '#fdd3b0'
const names: Record<string, string> = { [SKIN]: 'finger' }
for (const bead of ['#4dbbc5', '#2f8a97', '#e16c64', '#b94a47']) names[bead] = 'bead'

/** What a hand does on rod 5: how high its palm is, and what lies on what along the rod. */
async function lookAtHand(canvas: Locator) {
  const heights = Array.from({ length: 170 }, (_, i): [number, number] => [rodX(5), 38 + 2 * i])
  // The first two points tell where the palm is. The other 170 run down the rod from 38 to 376 in
  // steps of 2.
  const [high, low, ...rod] = await coloursAt(canvas, [[780, 150], [780, 370], ...heights])
  // Colours that are neither skin nor bead are dropped. Runs of one name then shrink to a single
  // entry, so bead, bead, finger, bead reads "bead, finger, bead".
  const seen = rod.flatMap((colour) => names[colour] ?? [])
  return {
    palm: high === SKIN ? 'high' : low === SKIN ? 'low' : 'none',
    rod: seen.filter((name, i) => name !== seen[i - 1]).join(', '),
  }
}

for (const [question, finger, palm, rod] of [
  ['4000-4000', '1', 'high', 'bead, finger, bead'],
  ['4000-4000', '3', 'low', 'bead, finger, bead'],
  ['4000', '1', 'low', 'bead, finger'],
  ['9000', '1', 'high', 'finger, bead, finger'],
]) {
  test(`fingers push from behind: ${question} with fingering ${finger}`, async ({ page }) => {
    const canvas = await open(page, { finger })
    await demonstrate(page, question)
    // The pose is a passing one, so the canvas is looked at every 100 ms.
    await expect.poll(() => lookAtHand(canvas), { intervals: [100] }).toEqual({ palm, rod })
  })
}

test('a hand reaches on beyond the abacus', async ({ page }) => {
  const canvas = await open(page, {})
  await demonstrate(page, '5')
  const palm = () => coloursAt(canvas, [[layout.width + 30, 190]])
  await expect.poll(palm, { intervals: [100] }).toEqual([SKIN])
})

test('a demonstration is cleared while beads move, and begins anew', async ({ page }) => {
  const canvas = await open(page, { speed: 'fast' })
  const digits = () => digitsSeen(canvas)
  await demonstrate(page, '23x45')
  // Clearing has to interrupt a demonstration that has already moved a bead.
  await expect.poll(digits, { intervals: [50] }).not.toBe('00000000000')
  await page.getByRole('button', { name: '清盘' }).click()
  await expect.poll(digits, { timeout: 500 }).toBe('00000000000')
  // Steps left over from the cancelled demonstration would show up as digits during this wait.
  await page.waitForTimeout(2500)
  expect(await digits()).toBe('00000000000')
  await page.getByRole('button', { name: '指法演示' }).click()
  // 23 × 45 = 1035, which stands on the leftmost rods.
  await expect.poll(digits).toBe('10350000000')
})

test('a demonstration does without its font and its hands', async ({ page }) => {
  await page.route('**/*.woff2', (route) => route.abort())
  // A connection that has died without a word.
  await page.route('**/*_palm*', () => {})
  // Both routes are set before the page opens, so that its first requests already meet them.
  const canvas = await open(page, { speed: 'fast' })
  await demonstrate(page, '12+3')
  await expect.poll(() => digitsSeen(canvas)).toBe('00000001500')
})
