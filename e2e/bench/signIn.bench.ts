import type { Request } from '@playwright/test'
import { sum } from 'es-toolkit'
import type { Budget } from './budget'
import { openClient } from './client'

/** Sounds are fetched beside it, and are not missed before somebody has signed in. */
const SCREEN = ['document', 'script', 'stylesheet', 'font', 'image']

/** Starts an app for the first time, and weighs what comes before its sign-in can be used. */
async function measureFor(frontEnd: string): Promise<Budget[]> {
  const { page, close } = await openClient(frontEnd)
  const loaded: Request[] = []
  page.on('requestfinished', (request) => loaded.push(request))
  await page.goto('/')
  await page.getByRole('button', { name: '同意', exact: true }).waitFor()
  await page.evaluate(() => document.fonts.ready.then(() => undefined))

  const weigh = async (...types: string[]) => {
    const requests = loaded.filter((request) => types.includes(request.resourceType()))
    const sizes = await Promise.all(requests.map((request) => request.sizes()))
    return sum(sizes.map(({ responseBodySize }) => responseBodySize)) / 1000
  }
  const [script, screen] = [await weigh('script'), await weigh(...SCREEN)]
  await close()

  return [
    { what: `${frontEnd}: JavaScript before the sign-in`, figure: script, limit: 200, unit: 'KB' },
    { what: `${frontEnd}: the whole sign-in screen`, figure: screen, limit: 600, unit: 'KB' },
  ]
}

export default async function* measure() {
  for (const frontEnd of ['competition', 'student', 'teacher']) yield* await measureFor(frontEnd)
}
