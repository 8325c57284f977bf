import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { build } from 'vite'
import { createService } from '../../e2e/fixtures'
import { findChromium } from '../browser'

/** Opens the whole app as it is delivered, with a contest service of its own. */
export async function openClient(engineFlags: readonly string[] = []) {
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))
  await build({ mode: 'sandbox', logLevel: 'error', build: { outDir: folder, emptyOutDir: true } })
  const service = await createService({ client: { folder } })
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

  async function close() {
    await browser.close()
    await service.stop()
    await rm(folder, { recursive: true })
  }

  return { page, service, close }
}
