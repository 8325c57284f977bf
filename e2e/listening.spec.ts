import type { Page } from '@playwright/test'
import { answer, enterPaper, expect, test } from './contestDay'
import { signIn } from './fixtures'

test.describe.configure({ timeout: 60_000 })

declare global {
  interface Window {
    /** How many sounds were played. */
    sounds: number
  }
}

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    const { start } = AudioBufferSourceNode.prototype
    window.sounds = 0
    AudioBufferSourceNode.prototype.start = function (...when) {
      window.sounds += 1
      start.apply(this, when)
    }
  }),
)

const expectSounds = (page: Page, count: number) =>
  expect.poll(() => page.evaluate(() => window.sounds), { timeout: 15_000 }).toBe(count)

/** Gives an answer once it is asked for, while the clock of the page keeps time with its sound. */
const answerHeard = (page: Page, text: string) => answer(page, text, () => page.waitForTimeout(100))

test('a contest reads its questions aloud, and every answer arrives', async ({ page, contest }) => {
  // What has no recording is read all the same.
  const missing = { path: '/storage/speech-22/speech/1/第一题', status: 404 }
  await page.request.post('/sandbox/faults', { data: missing })
  const modes = ['tingshuxieshu', 'tingshubozhu', 'listenheartcal'] as const
  await contest.start({ pattern: 2, questions: 1, modes })
  await enterPaper(page)
  await page.clock.resume()
  const [written, onBeads, sum, product] = await contest.records()

  await answerHeard(page, written.rightAnswer)
  await answerHeard(page, onBeads.rightAnswer)
  await expect(page.getByText('请听题')).toBeVisible()
  await expect(page.getByText('请作答')).toBeVisible({ timeout: 20_000 })
  await answerHeard(page, sum.rightAnswer)
  // The sound test, the count-down, two texts for each number, four rows with their end, a product.
  await expectSounds(page, 1 + 1 + 2 + 2 + 5 + 1)
  await answerHeard(page, product.rightAnswer)
  await expect(page.getByText('等待答题结束')).toBeVisible()

  const answers = async () =>
    (await contest.records()).map(({ arrivals }) => arrivals.map((arrival) => arrival.answer))
  await expect
    .poll(answers)
    .toEqual([written, onBeads, sum, product].map(({ rightAnswer }) => [rightAnswer]))
})

test('listen and write goes on where another device has left it', async ({ page, contest }) => {
  await contest.start({ pattern: 2, questions: 4, modes: ['tingshuxieshu'] })
  await contest.answerElsewhere(2, 5)
  await signIn(page)
  await expect(page.getByText('第3题')).toBeVisible({ timeout: 15_000 })
})

test('a training fetches its speech while it is played', async ({ page, contest }) => {
  await signIn(page)
  const event = page.getByRole('listitem').filter({ hasText: '听数写数训练' })
  await event.getByRole('button', { name: '开始训练' }).click()
  await expect(page.locator('.modeFrame')).toBeVisible()
  const questions = (await contest.records()).slice(0, 3)
  for (const { rightAnswer } of questions) await answerHeard(page, rightAnswer)
  await expectSounds(page, 1 + 3 * 2 + 1)
})
