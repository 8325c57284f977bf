import type { Page } from '@playwright/test'

/**
 * Measures what something costs the page's main thread, in milliseconds: script, styles and layout.
 * Time for which others keep the machine, and the page waits, does not count.
 */
export async function workMeter(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })

  async function worked() {
    const { metrics } = await session.send('Performance.getMetrics')
    return Number(metrics.find(({ name }) => name === 'TaskDuration')?.value) * 1000
  }

  return async (action: () => Promise<unknown>) => {
    const before = await worked()
    await action()
    return (await worked()) - before
  }
}
