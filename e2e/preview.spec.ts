/*
 * Opens a contest's preview link in the browser of a contestant who is signed in, plays all ten
 * questions, and compares the stored data from before with that after. A link whose token is
 * replaced must show a message and change as little.
 */
import { answer, expect, test } from './contestDay'
import { signIn, stored } from './fixtures'

test('a preview link shows the questions and leaves the contestant as it found them', async ({
  page,
  service,
  contest,
}) => {
  await page.clock.install()
  await signIn(page)
  await expect(page.getByRole('listitem').first()).toBeVisible()
  const before = await stored(page)

  const event = encodeURIComponent('看数写数训练')
  const link = (await contest.previews()).find((address) => address.includes(event)) ?? ''
  await page.goto(link)
  await expect(page.getByRole('heading', { name: '请准备' })).toBeVisible()
  for (let question = 1; question <= 10; question++) await answer(page, String(question))
  await expect(page.getByRole('heading', { name: 'over' })).toBeVisible()
  expect(await stored(page)).toEqual(before)

  await page.goto(link.replace(/token=[^&]*/, 'token=expired'))
  await expect(page.getByText('预览链接已失效')).toBeVisible()
  expect(await stored(page)).toEqual(before)
  // Looked at after both visits, so the ten answers given above must have stayed in the page.
  const sent = (await service.arrivals('/competitionPlayer')).map(({ path }) => path)
  expect(sent.filter((path) => /answer/i.test(path))).toEqual([])
})
