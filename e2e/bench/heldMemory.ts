import type { Page } from '@playwright/test'

/** The engine learns for hours which code is hot. That memory is not the app's. */
export const MEMORY_FLAGS = [
  '--no-opt',
  '--no-maglev',
  '--no-sparkplug',
  '--no-lazy-feedback-allocation',
]

/** Weighs what the page's code holds on to, in kilobytes: its records, and the data of pictures. */
export async function memoryScales(page: Page) {
  const session = await page.context().newCDPSession(page)
  return async () => {
    await session.send('HeapProfiler.collectGarbage')
    const heap = await session.send('Runtime.getHeapUsage')
    return (heap.usedSize + heap.backingStorageSize) / 1000
  }
}
