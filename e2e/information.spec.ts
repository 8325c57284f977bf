import type { Page } from '@playwright/test'
import { answer, arrive, awaitStart, expect, test } from './contestDay'
import { signIn } from './fixtures'

const WORDS = [...'一二三四五六七八九十百千']
const PAUSE = 1000

async function control(page: Page, method: string, path: string, data?: unknown) {
  const reply = await page.request.fetch(`/sandbox${path}`, { method, data })
  expect(reply.ok()).toBe(true)
}

/** Adds recordings to what a schedule reads aloud. */
const addSpeech = (page: Page, scheduleId: unknown, texts = WORDS) =>
  control(page, 'POST', '/speech', { scheduleId: String(scheduleId), speed: '1', texts })

test('leads from the sound test through the paper to the report card', async ({
  page,
  service,
  contest,
}) => {
  const [scheduleId] = await contest.start({ pattern: 2, questions: 3 })
  await addSpeech(page, scheduleId)
  // While one recording is awaited, the bar shows how many have come.
  await control(page, 'POST', '/faults', { path: '/storage/speech-22/speech/1/千', delay: PAUSE })
  await contest.change({ stage: 'CHECKING' })
  await arrive(page)

  const bar = page.getByRole('progressbar')
  await expect(page.getByText('题目下载中，请稍候......')).toBeVisible()
  await expect(bar).toHaveAttribute('aria-valuenow', '92')
  await expect(bar).toHaveAttribute('aria-valuenow', '100')

  await contest.change({ stage: 'MONITORING' })
  await awaitStart(page)
  for (const text of ['1', '2', '3']) await answer(page, text)
  await expect(page.getByText('等待答题结束')).toBeVisible()
  await contest.next()
  await expect(page.getByRole('heading', { name: /成绩单$/ })).toBeVisible()
  await expect(page.getByRole('row')).toHaveCount(4)
  expect(await service.arrivals('/competitionPlayer/signIn')).toEqual([])

  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('当前状态：成绩查询')).toBeVisible()
})

test('the longest names leave the next step on the screen', async ({ page, contest }) => {
  const long = '第六届海棠杯全国少年儿童珠心算大赛总决赛'.repeat(3)
  await page.route(/\/(competitionPlayer\/info|user\/getInfo)/, async (route) => {
    const response = await route.fetch()
    const text = await response.text()
    const body = text
      .replace(/"(\w*(?:Name|Time))":"[^"]*"/g, `"$1":"${long}"`)
      .replace('"payload":{', `$&"committeeName":"${long}",`)
    await route.fulfill({ response, body })
  })
  await contest.start({ pattern: 2, questions: 3 }, { pattern: 2, questions: 3 })
  await contest.change({ stage: 'CHECKING' })
  await arrive(page)
  await expect(page.getByText('主办单位')).toBeInViewport({ ratio: 1 })
  await expect(page.getByRole('progressbar')).toBeInViewport({ ratio: 1 })
})

test('begins without a missing recording, and a tap fetches it alone', async ({
  page,
  contest,
}) => {
  const fetched: string[] = []
  page.on('request', (request) => {
    const { pathname } = new URL(request.url())
    if (pathname.startsWith('/storage/')) fetched.push(decodeURIComponent(pathname))
  })
  const [scheduleId] = await contest.start({ pattern: 2, questions: 3 })
  await addSpeech(page, scheduleId)
  await control(page, 'POST', '/faults', { path: '/storage/speech-22/speech/1/三', status: 404 })
  await arrive(page)
  const failure = page.getByRole('alertdialog')
  await expect(failure).toContainText(/还差 1 段语音.*秒后开始比赛/)

  await contest.endFaults()
  fetched.length = 0
  await failure.getByRole('button', { name: '重新下载' }).click()
  await expect(failure).toBeHidden()
  expect(fetched).toEqual(['/storage/speech-22/speech/1/三.mp3'])
  await awaitStart(page)
})

test('shows minutes and seconds on the report card', async ({ page, contest }) => {
  await contest.start({ pattern: 2, questions: 10 })
  await contest.answerElsewhere(5, 25)
  await contest.next()
  await arrive(page)
  await expect(page.getByText('答题用时：2分5秒')).toBeVisible()
})

test('trains once more on request, and not again on the way back', async ({ page, contest }) => {
  await page.clock.install()
  await signIn(page)
  const event = page.getByRole('listitem').filter({ hasText: '限时训练' })
  await event.getByRole('button', { name: '开始训练' }).click()
  await page.waitForURL(/competition\/play/)
  await answer(page, (await contest.records())[0].rightAnswer)
  await page.clock.runFor(2 * 60_000)

  await page.getByRole('button', { name: '再练一组' }).click()
  await expect(page.getByRole('heading', { name: '请准备' })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(event).toBeVisible()
  await page.waitForTimeout(PAUSE)
  await expect(event).toBeVisible()
})
