/*
 * Builds the sandbox app into a temporary folder, serves it, opens it in a fresh Chromium and adds
 * up the bodies of the requests that finished by the time the screen was ready. The two sums, for
 * scripts and for the screen, go back as budgets.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Request } from '@playwright/test'
import { sum } from 'es-toolkit'
import { build } from 'vite'
import { startSandbox } from '../../sandbox/service'
import { findChromium } from '../browser'
import type { Budget } from './budget'

/** Sounds are fetched beside it, and are not missed before somebody has signed in. */
const SCREEN = ['document', 'script', 'stylesheet', 'font', 'image']

/** Starts the app for the first time, and weighs what comes before the sign-in can be used. */
export default async function measure(): Promise<Budget[]> {
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))
  await build({ mode: 'sandbox', logLevel: 'error', build: { outDir: folder, emptyOutDir: true } })
  const service = await startSandbox({ port: 0, client: { folder } })
  const browser = await chromium.launch({ executablePath: findChromium() })
  const page = await browser.newPage()

  const loaded: Request[] = []
  // Listening starts before the navigation, or the page's first files could go uncounted.
  page.on('requestfinished', (request) => loaded.push(request))
  await page.goto(service.url)
  await page.getByRole('button', { name: '同意', exact: true }).waitFor()
  // The button can show before its fonts have arrived, and they count in the second figure.
  await page.evaluate(() => document.fonts.ready.then(() => undefined))

  const weigh = async (...types: string[]) => {
    const requests = loaded.filter((request) => types.includes(request.resourceType()))
    const sizes = await Promise.all(requests.map((request) => request.sizes()))
    // Bytes become KB of 1000: 150,000 bytes count as 150.
    return sum(sizes.map(({ responseBodySize }) => responseBodySize)) / 1000
  }
  // The sizes are asked of the browser, so both sums come before it closes. Scripts count in both.
  const [script, screen] = [await weigh('script'), await weigh(...SCREEN)]
  await browser.close()
  await service.stop()
  await rm(folder, { recursive: true })

  return [
    { what: 'JavaScript before the sign-in', figure: script, limit: 200, unit: 'KB' },
    { what: 'the whole sign-in screen', figure: screen, limit: 600, unit: 'KB' },
  ]
}
