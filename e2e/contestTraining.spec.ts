/*
 * Plays trainings, which need no contest day: the rounds are scored on the page, and the answers
 * are saved together at the end, not one by one. `playRound` takes the questions of a round from
 * `contest.records` and misses the places it is given. Other tests leave a training for a contest,
 * or start one from its results.
 */
import type { Page } from '@playwright/test'
import { answer, expect, test, type Contest } from './contestDay'
import { signIn } from './fixtures'

test.describe.configure({ timeout: 60_000 })

const ROUND = 10

/** Answers one round of a training; the given questions wrong. */
async function playRound(page: Page, contest: Contest, round: number, wrong: readonly number[]) {
  await expect(page.getByRole('heading', { name: '请准备' })).toBeVisible()
  const questions = (await contest.records()).filter((record) => record.round === round)
  for (const [place, { rightAnswer }] of questions.entries()) {
    // Places count from 0 within the round, and the text 0 serves as the wrong answer.
    await answer(page, wrong.includes(place) ? '0' : rightAnswer)
  }
}

test('scores the rounds of a training, and saves all of its answers when the player is out', async ({
  page,
  service,
  contest,
}) => {
  await page.clock.install()
  await signIn(page)
  const event = page.getByRole('listitem').filter({ hasText: '错题淘汰训练' })
  await event.getByRole('button', { name: '开始训练' }).click()

  await playRound(page, contest, 1, [3, 7])
  // Two of ten are wrong: eight right answers give 40 points, 5 each, and the player goes on.
  const summary = ['该轮得分： 40', '错题数： 2', '对题数： 8', '已入围，马上进入下一轮。']
  for (const line of summary) await expect(page.getByText(line, { exact: true })).toBeVisible()

  await service.disturb({ path: '/competitionPlayer/training/save', times: 1, status: 503 })
  // Three wrong answers put the player out, where two did not.
  await playRound(page, contest, 2, [0, 1, 2])
  await expect(page.getByRole('button', { name: '再练一组' })).toBeVisible()
  const saved = async () =>
    (await service.arrivals('/competitionPlayer/training/save')).map(
      ({ body }) => (body as unknown[]).length,
    )
  // The refused save is listed too, so there are two arrivals, each with all 20 answers of both
  // rounds.
  await expect.poll(saved, { timeout: 30_000 }).toEqual([2 * ROUND, 2 * ROUND])
  await expect(page.getByRole('row')).toHaveCount(2)
  expect(await service.arrivals('/competitionPlayer/answer')).toEqual([])
})

test('gives way to a contest that begins meanwhile, with the question whether to leave', async ({
  page,
  contest,
}) => {
  await page.clock.install()
  await signIn(page)
  await page.getByRole('button', { name: '开始训练' }).first().click()
  await answer(page, '1')
  await page.goBack()
  const question = page.getByText('请确认是否离开？')
  await expect(question).toBeVisible()
  await contest.start({ pattern: 2 })
  // Between contests the app asks once a minute. While its time runs fast, a reply can come too late.
  await expect(async () => {
    // Both steps are repeated together, with a short limit for the address, until a reply arrives
    // in time.
    await page.clock.runFor(60_000)
    await expect(page).toHaveURL(/competition\/info/, { timeout: 3000 })
  }).toPass()
  await expect(question).toBeHidden()
})

test('starts from the results of an event that was never trained', async ({ page }) => {
  await signIn(page)
  await page.getByRole('button', { name: '查看成绩' }).first().click()
  await expect(page.getByText('还没有训练记录')).toBeVisible()
  await page.getByRole('button', { name: '再练一组' }).click()
  await expect(page.getByRole('heading', { name: '请准备' })).toBeVisible()
})
