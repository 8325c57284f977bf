import type { Request } from '@playwright/test'
import { sum } from 'es-toolkit'
import type { Budget } from './budget'
import { openClient } from './client'

const SCRIPT = /\.js$/
/** Sounds are fetched beside it, and are not missed before somebody has signed in. */
const SCREEN = /(\/|\.(js|css|woff2|png|jpg|webp|svg))$/

/** Starts an app for the first time, and weighs what comes before its sign-in can be used. */
async function measureFor(frontEnd: string): Promise<Budget[]> {
  const { page, close } = await openClient(frontEnd)
  const loaded: Request[] = []
  page.on('requestfinished', (request) => loaded.push(request))
  await page.goto('/')
  await page.getByRole('button', { name: '同意', exact: true }).waitFor()
  await page.evaluate(() => document.fonts.ready.then(() => undefined))

  const weigh = async (files: RegExp) => {
    const requests = loaded.filter((request) => files.test(request.url()))
    const sizes = await Promise.all(requests.map((request) => request.sizes()))
    // Code is fetched before it is imported. The second time it comes from the browser's own store.
    return sum(sizes.map(({ responseBodySize }) => Math.max(responseBodySize, 0))) / 1000
  }
  const [script, screen] = [await weigh(SCRIPT), await weigh(SCREEN)]
  await close()

  return [
    { what: `${frontEnd}: JavaScript before the sign-in`, figure: script, limit: 200, unit: 'KB' },
    { what: `${frontEnd}: the whole sign-in screen`, figure: screen, limit: 600, unit: 'KB' },
  ]
}

export default async function* measure() {
  for (const frontEnd of ['competition', 'student', 'teacher']) yield* await measureFor(frontEnd)
}
