import type { Page } from '@playwright/test'
import { answer, arrive, awaitStart, expect, test } from './contestDay'

// A trace looks into the page, which counts as a touch. So does every look of a test.
test.use({ trace: 'off' })

/** Lets the page tell by itself what sounds, and when it asks for a tap. */
async function listenTo(page: Page) {
  const told: string[] = []
  page.on('console', (line) => line.type() === 'log' && told.push(line.text()))
  await page.addInitScript(() => {
    const { start } = AudioBufferSourceNode.prototype
    AudioBufferSourceNode.prototype.start = function (when, offset) {
      console.log(`${this.context.state} from ${offset}`)
      start.call(this, when, offset)
    }
    new MutationObserver(() => {
      if (document.body?.innerText.includes('点一下，继续比赛')) console.log('asks')
    }).observe(document, { childList: true, subtree: true })
  })
  return told
}

test('a restarted tablet asks for a tap, and reads the open question from its start', async ({
  tablet,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 2, modes: ['listenheartcal'] })
  await arrive(tablet.page)
  await awaitStart(tablet.page)
  await tablet.page.clock.resume()
  await expect(tablet.page.getByText('请听题')).toBeVisible()
  await tablet.kill()

  const { page } = tablet
  const told = await listenTo(page)
  await page.goto('/')
  await expect.poll(() => told, { timeout: 30_000 }).toContain('asks')
  const asked = Date.now()
  // Longer than the count-down.
  await page.waitForTimeout(4000)
  expect(new Set(told)).toEqual(new Set(['asks']))

  told.length = 0
  await page.getByRole('button', { name: '点一下，继续比赛' }).tap()
  await expect(page.getByText('请作答')).toBeVisible({ timeout: 30_000 })
  // The count-down, four rows and their end.
  expect(told).toEqual(Array(6).fill('running from 0'))
  const [{ rightAnswer }] = await contest.records()
  const waited = Date.now() - asked
  await answer(page, rightAnswer, () => page.waitForTimeout(100))
  await expect
    .poll(async () => (await contest.records())[0].arrivals.map((arrival) => arrival.answer))
    .toEqual([rightAnswer])

  // The question was known all the while.
  const [{ arrivals }] = await contest.records()
  const [start, end] = [arrivals[0].start, arrivals[0].end].map((time) => Date.parse(time))
  expect(end - start).toBeGreaterThan(waited)
})
