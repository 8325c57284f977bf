/*
 * Gives tests the fixtures open and parts. open starts a browser by its name in views and
 * remembers it; parts runs a service for the pages of single parts while a test needs it.
 */
import { startSandbox } from '../../../sandbox/service'
import { findChromium } from '../../../scripts/browser'
import { test as base } from '../../contestDay'
import { openChromium } from './chromium'
import { fetchChromium } from './oldChromium'
import type { View } from './view'
import { openWebKit } from './webKit'

/**
 * These are functions, so a browser is fetched or started only when a test opens it.
 */
export const views = {
  'Chromium 80': async () => openChromium(await fetchChromium(80)),
  'Chromium 92': async () => openChromium(await fetchChromium(92)),
  'Chromium of today': () => openChromium(findChromium() ?? 'chromium'),
  WebKit: openWebKit,
}

interface Fixtures {
  open(name: keyof typeof views): Promise<View>
  /** The address of the pages that show single parts of the app. */
  parts: string
}

export const test = base.extend<Fixtures>({
  parts: async ({}, use) => {
    const service = await startSandbox({ port: 0, client: { folder: process.env.PARTS ?? '' } })
    await use(service.url)
    await service.stop()
  },
  open: async ({}, use) => {
    const opened: View[] = []
    await use(async (name) => {
      const view = await views[name]()
      opened.push(view)
      return view
    })
    // Reached when the test is over: it closes all the views it opened, however many.
    await Promise.all(opened.map((view) => view.close()))
  },
})

export { expect } from '@playwright/test'
export type { View } from './view'
