import { expect, test as base, type Browser, type Page } from '@playwright/test'
import type { Arrival } from '../sandbox/control/control'
import type { Fault } from '../sandbox/control/faults'
import type { UpgradeInfo } from '../src/api/schoolTypes'
import { startSandbox, type SandboxOptions } from '../sandbox/service'
import type { World } from '../sandbox/world'
import { faultlessContext } from './pageFaults'

/** A contest service of the test's own, with its controls. It serves the built client too. */
export async function createService(options: Partial<SandboxOptions> = {}) {
  let service = await startSandbox({ port: 0, client: 'built', ...options })
  const { url, port } = service

  async function control(method: string, path: string, body?: unknown): Promise<unknown> {
    const reply = await fetch(`${url}/sandbox${path}`, {
      method,
      body: JSON.stringify(body),
      // A held connection would not outlive a restart of the service.
      headers: { connection: 'close' },
    })
    if (!reply.ok) throw new Error(`${method} ${path}: ${await reply.text()}`)
    return reply.status === 204 ? undefined : reply.json()
  }

  return {
    url,
    stop: () => service.stop(),
    start: async () => {
      service = await startSandbox({ ...options, port, client: 'built' })
    },
    /** The calls that arrived below a path, of the contest server if `server` names no other. */
    arrivals: async (path: string, server = '/api') =>
      ((await control('GET', '/requests')) as Arrival[]).filter((call) =>
        call.path.startsWith(server + path),
      ),
    disturb: (fault: Fault, server = '/api') =>
      control('POST', '/faults', { ...fault, path: server + fault.path }),
    endFaults: () => control('DELETE', '/faults'),
    /** What the version checks of the student and the teacher app find. */
    offer: (versions: UpgradeInfo) => control('POST', '/versions', versions),
    order: (deviceCode: string, body: string, loginName?: string) =>
      control('POST', '/orders', { deviceCode, body, loginName }) as Promise<{ devices: number }>,
    smsCode: async (phone: string) =>
      ((await control('GET', '/sms')) as Record<string, string>)[phone],
  }
}

export type Service = Awaited<ReturnType<typeof createService>>

export const test = base.extend<{
  /** The one that the service serves. */
  frontEnd: string
  /** What it knows, where a test looks into it or starts from a small one. */
  world: World | undefined
  service: Service
  /** A second contest server, at the address that the server drawer offers. */
  otherService: Service
}>({
  frontEnd: ['competition', { option: true }],
  world: [undefined, { option: true }],
  service: async ({ frontEnd, world }, use) => {
    const service = await createService({ frontEnd, world })
    await use(service)
    await service.stop()
  },
  otherService: async ({}, use) => {
    const service = await createService({ port: 8091 })
    await use(service)
    await service.stop()
  },
  baseURL: async ({ service }, use) => use(service.url),
  context: faultlessContext,
})

export { expect }

/** The page of an app that shares its world with others. */
export const anotherApp =
  (frontEnd: string) =>
  async (
    { browser, world }: { browser: Browser; world: World | undefined },
    use: (page: Page) => Promise<void>,
  ) => {
    const service = await createService({ frontEnd, world })
    const context = await browser.newContext({ baseURL: service.url, hasTouch: true })
    await faultlessContext({ context }, async () => use(await context.newPage()))
    await context.close()
    await service.stop()
  }

export async function acceptTerms(page: Page) {
  await page.goto('/')
  await page.getByRole('button', { name: '同意', exact: true }).click()
}

export async function fillIn(page: Page, loginName: string, password = '123456') {
  await page.getByLabel('账号').fill(loginName)
  await page.getByLabel('密码', { exact: true }).fill(password)
  await page.getByRole('button', { name: '登录', exact: true }).click()
}

/** Signs in to the student or the teacher app, on an empty device. */
export async function signInAtSchool(page: Page, account: string) {
  await acceptTerms(page)
  await page.getByText('我已阅读并同意').click()
  await fillIn(page, account)
}

/** Signs in a person with a single contest account, up to the information screen. */
export async function signIn(page: Page) {
  await acceptTerms(page)
  await fillIn(page, '13800000002')
  await page.waitForURL(/competition\/info/)
}

export async function signOut(page: Page) {
  if (!page.url().endsWith('/setting')) {
    await page.getByRole('button', { name: '个人设置' }).click()
  }
  await page.getByRole('button', { name: '退出登录' }).click()
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
}

/** The app's stored state, as its text. */
export const storedText = (page: Page) =>
  page.evaluate(() => localStorage.getItem('korvani-competition') ?? '')

export const stored = async (page: Page) =>
  JSON.parse(await storedText(page)) as Record<string, unknown>
