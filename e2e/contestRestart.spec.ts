/*
 * Kills a browser in the middle of a paper, with two answers given offline, and checks that the
 * next one sends them and goes on from there.
 */
import { answer, arrive, awaitStart, bodies, expect, test } from './contestDay'

test.describe.configure({ timeout: 60_000 })

test('a killed browser loses no answer, and play goes on with the next question', async ({
  tablet,
  service,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 12 })
  await arrive(tablet.page)
  await awaitStart(tablet.page)
  await answer(tablet.page, '1')
  await tablet.page.context().setOffline(true)
  await answer(tablet.page, '2')
  await answer(tablet.page, '3')
  await tablet.kill()

  // Read after the kill, because the page used until then went with the old browser.
  const { page } = tablet
  await page.goto('/')
  await page.waitForURL(/competition\/play/)
  await expect(page.locator('.number-answered')).toHaveText(/3$/)
  await answer(page, '4')
  // Order counts: 2 and 3 go out before 4.
  await expect
    .poll(async () => bodies(await service.arrivals('/competitionPlayer/answer')))
    .toMatchObject(['1', '2', '3', '4'].map((text) => ({ answer: text })))
  const arrived = (await contest.records()).map(({ arrivals }) => arrivals.map((one) => one.answer))
  expect(arrived.slice(0, 5)).toEqual([['1'], ['2'], ['3'], ['4'], []])
})
