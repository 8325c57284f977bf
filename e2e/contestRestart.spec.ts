import { chromium, type BrowserContext, type Page } from '@playwright/test'
import { mkdtemp, readlink, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { answer, arrive, awaitStart, bodies, expect, test as base } from './contestDay'

interface Tablet {
  page: Page
  /** Ends the browser as an empty battery would, and starts it again. */
  kill(): Promise<void>
}

/** A browser that keeps its data, to be killed. */
const test = base.extend<{ tablet: Tablet }>({
  tablet: async ({ service, launchOptions, viewport, timezoneId }, use) => {
    const profile = await mkdtemp(join(tmpdir(), 'tablet-'))
    const options = { ...launchOptions, baseURL: service.url, viewport, timezoneId, hasTouch: true }
    const start = () => chromium.launchPersistentContext(profile, options)

    async function kill(context: BrowserContext) {
      // The lock names the machine and the process.
      const lock = await readlink(join(profile, 'SingletonLock'))
      const closed = context.waitForEvent('close')
      process.kill(Number(lock.split('-').at(-1)), 'SIGKILL')
      await closed
    }

    let context = await start()
    const tablet: Tablet = {
      page: context.pages()[0],
      async kill() {
        await kill(context)
        context = await start()
        tablet.page = context.pages()[0]
      },
    }
    await use(tablet)
    await context.close()
    await rm(profile, { recursive: true })
  },
})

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

  const { page } = tablet
  await page.goto('/')
  await page.waitForURL(/competition\/play/)
  await expect(page.locator('.number-answered')).toHaveText(/3$/)
  await answer(page, '4')
  await expect
    .poll(async () => bodies(await service.arrivals('/competitionPlayer/answer')))
    .toMatchObject(['1', '2', '3', '4'].map((text) => ({ answer: text })))
  const arrived = (await contest.records()).map(({ arrivals }) => arrivals.map((one) => one.answer))
  expect(arrived.slice(0, 5)).toEqual([['1'], ['2'], ['3'], ['4'], []])
})
