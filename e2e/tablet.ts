import { chromium, type BrowserContext } from '@playwright/test'
import { execFileSync } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

type Options = Parameters<typeof chromium.launchPersistentContext>[1]

/** A browser that keeps its data, to be killed and started again. `prepare` acts on each start. */
export async function openTablet(
  options: Options,
  prepare: (context: BrowserContext) => unknown = () => {},
) {
  const profile = await mkdtemp(join(tmpdir(), 'tablet-'))

  async function start() {
    const context = await chromium.launchPersistentContext(profile, options)
    await prepare(context)
    return context
  }
  let context = await start()

  return {
    get page() {
      return context.pages()[0]
    },
    /** Ends the browser as an empty battery would, and starts it again. */
    async kill() {
      const closed = context.waitForEvent('close')
      // Every process of a browser names its profile.
      execFileSync('pkill', ['-KILL', '-f', profile])
      await closed
      context = await start()
    },
    async close() {
      await context.close()
      await rm(profile, { recursive: true, force: true })
    },
  }
}

export type Tablet = Awaited<ReturnType<typeof openTablet>>
