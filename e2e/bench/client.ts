import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { delay } from 'es-toolkit'
import { build } from 'vite'
import { createService } from '../fixtures'
import { findChromium } from '../../scripts/browser'

/** Opens a whole app as it is delivered, with local services of its own. */
export async function openClient(frontEnd: string, engineFlags: readonly string[] = []) {
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))
  process.env.APP_MODE = frontEnd
  await build({ mode: 'sandbox', logLevel: 'error', build: { outDir: folder, emptyOutDir: true } })
  delete process.env.APP_MODE
  const service = await createService({ client: { folder }, frontEnd })
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [`--js-flags=${engineFlags.join(' ')}`],
  })
  const page = await browser.newPage({
    baseURL: service.url,
    viewport: { width: 1280, height: 800 },
    hasTouch: true,
  })
  // The tool that runs these scripts wraps named functions, also those that run in the page.
  await page.addInitScript('globalThis.__name = (named) => named')

  let lastScript = Date.now()
  page.on('request', (request) => {
    if (request.resourceType() === 'script') lastScript = Date.now()
  })

  /** Screens load in advance, and begin with that a while after the start. */
  async function codeLoaded() {
    while (Date.now() - lastScript < 4000) await delay(100)
  }

  async function close() {
    await browser.close()
    await service.stop()
    await rm(folder, { recursive: true })
  }

  return { page, service, codeLoaded, close }
}
