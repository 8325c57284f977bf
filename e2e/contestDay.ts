import type { Page } from '@playwright/test'
import type { AnswerSubmit, Id } from '../src/api/competition/types'
import type { Schedule } from '../sandbox/contest/record'
import type { AnswerRecord } from '../sandbox/control/answers'
import type { DayOrder } from '../sandbox/control/contest'
import { expect, signIn, test as base } from './fixtures'
import { openTablet, type Tablet } from './tablet'

/** The account that `signIn` uses. */
const loginName = 'QH1003'

export function contestControls(url: string) {
  async function call<Reply>(method: string, path: string, body?: object): Promise<Reply> {
    const reply = await fetch(`${url}/sandbox${path}`, {
      method,
      body: body && JSON.stringify({ loginName, ...body }),
      headers: { connection: 'close' },
    })
    if (!reply.ok) throw new Error(`${method} ${path}: ${await reply.text()}`)
    return (reply.status === 204 ? undefined : await reply.json()) as Reply
  }

  const next = () => call('POST', '/contest/next', {})

  return {
    /** Opens a contest day with these events; the first one is about to be answered. */
    async start(...events: NonNullable<DayOrder['events']>) {
      const { scheduleIds } = await call<{ scheduleIds: Id[] }>('POST', '/contest/start', {
        events,
      })
      await next()
      await next()
      return scheduleIds
    },
    /** Takes the organisers' next step. */
    next,
    /** The current schedule, with these changes. */
    change: (changes: Partial<Schedule>) => call<Schedule>('POST', '/contest/change', changes),
    answerElsewhere: (count: number, seconds: number) =>
      call('POST', '/contest/answers', { count, seconds }),
    /** Rows of the current paper, by place, cannot be read any more. */
    breakRows: (...places: number[]) => call('POST', '/contest/break', { places }),
    endFaults: () => call('DELETE', '/faults'),
    /** Addresses that show the questions of an event. */
    previews: () => call<string[]>('GET', '/previews'),
    records: () => call<AnswerRecord[]>('GET', '/answers'),
  }
}

export type Contest = ReturnType<typeof contestControls>

export const test = base.extend<{
  contest: Contest
  /** A browser that can be killed, in place of the usual page. */
  tablet: Tablet
}>({
  contest: async ({ service }, use) => use(contestControls(service.url)),
  tablet: async ({ service, launchOptions, viewport, timezoneId }, use) => {
    const options = { ...launchOptions, baseURL: service.url, viewport, timezoneId, hasTouch: true }
    const tablet = await openTablet(options)
    await use(tablet)
    await tablet.close()
  },
})

export { expect }

/** Signs in on a contest day, up to the information screen with its sound tested. */
export async function arrive(page: Page) {
  await page.clock.install()
  await signIn(page)
  await page.getByRole('button', { name: '确认' }).click()
}

/** Lets the last minute before the paper pass. */
export async function awaitStart(page: Page) {
  await page.getByText('开始比赛倒计时').waitFor()
  await page.clock.runFor(60_000)
  await page.waitForURL(/competition\/play/)
}

/** From the sign-in to the first question of the paper. */
export async function enterPaper(page: Page) {
  await arrive(page)
  await awaitStart(page)
}

/** Sets a number on the abacus, its units on the last rod. */
async function setBeads(page: Page, text: string) {
  const rods = page.locator('.abacusContent')
  const first = (await rods.count()) - text.length
  for (const [index, digit] of [...text].map(Number).entries()) {
    const beads = rods.nth(first + index).locator('.beadIcon')
    if (digit >= 5) await beads.first().tap()
    if (digit % 5) await beads.nth(digit % 5).tap()
  }
  await page.getByRole('button', { name: '确定' }).tap()
}

/**
 * Gives a number as the question wants it: on the keypad, or on an abacus. Until then time passes
 * quickly, unless the test `wait`s for the question.
 */
export async function answer(page: Page, text: string, wait = () => page.clock.runFor(500)) {
  const keypad = page.locator('.keypad')
  const abacus = page.locator('.beadAnswer')
  const busy = page.locator('.busy')
  while ((await busy.isVisible()) || !(await keypad.or(abacus).isVisible())) await wait()
  if (await abacus.isVisible()) return setBeads(page, text)

  const key = (name: string) => keypad.getByText(name, { exact: true })
  for (const digit of text) await key(digit).tap()
  await key('确定').tap()
}

export const bodies = (arrivals: { body?: unknown }[]) =>
  arrivals.map(({ body }) => body as AnswerSubmit)
