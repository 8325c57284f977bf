import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from '@playwright/test'
import { memoize } from 'es-toolkit'
import { build } from 'vite'
import { findChromium } from '../../scripts/browser'

const root = join(import.meta.dirname, '../..')

/** An address that no machine answers: the files come from the build. */
const ORIGIN = 'http://localhost'

/** Opens pages of `e2e/pages` as they are delivered, on a processor that is so many times slower. */
export async function openPages(slowdown = 1) {
  const browser = await chromium.launch({ executablePath: findChromium() })
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))

  const buildPage = memoize(async (name: string) => {
    const outDir = join(folder, name)
    const input = join(root, `e2e/pages/${name}.html`)
    await build({
      root,
      mode: 'sandbox',
      logLevel: 'error',
      build: { outDir, rolldownOptions: { input } },
    })
    return outDir
  })

  async function open(name: string): Promise<Page> {
    const outDir = await buildPage(name)
    const page = await browser.newPage({ viewport: { width: 1280, height: 800 }, hasTouch: true })
    await page.route(`${ORIGIN}/**`, (route) =>
      route.fulfill({ path: join(outDir, new URL(route.request().url()).pathname) }),
    )
    // The tool that runs these scripts wraps named functions, also those that run in the page.
    await page.addInitScript('globalThis.__name = (named) => named')
    await page.goto(`${ORIGIN}/e2e/pages/${name}.html`)
    const session = await page.context().newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    return page
  }

  async function close() {
    await browser.close()
    await rm(folder, { recursive: true })
  }

  return { open, close }
}
