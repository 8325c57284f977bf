import { test as base } from '@playwright/test'
import { startSandbox } from '../sandbox/service'
import { faultlessContext } from './pageFaults'

type Service = Awaited<ReturnType<typeof startSandbox>>

/**
 * For the pages of `e2e/pages`, each of which shows one part of the app. One service serves all tests
 * of a file, which run one after another.
 */
export const test = base.extend<object, { service: Service }>({
  service: [
    async ({}, use) => {
      const service = await startSandbox({ port: 0, client: { folder: process.env.PARTS ?? '' } })
      await use(service)
      await service.stop()
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ service }, use) => use(service.url),
  context: faultlessContext,
})

export { expect } from '@playwright/test'
