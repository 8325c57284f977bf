import { defineConfig } from '@playwright/test'
import { findChromium, findTestBrowser } from './scripts/browser'

export default defineConfig({
  testDir: 'e2e',
  testIgnore: '**/e2e/webviews/**',
  globalSetup: './e2e/buildParts.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: 6,
  // These tests keep time with real sounds and frames. One that needs its second try is reported as flaky.
  retries: 1,
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: [['list']],
  projects: [
    { name: 'app', grepInvert: /@timed/ },
    // What is timed to the frame needs the machine for itself.
    {
      name: 'timed',
      grep: /@timed/,
      workers: 1,
      dependencies: ['app'],
      use: { launchOptions: { executablePath: findChromium() } },
    },
  ],
  use: {
    viewport: { width: 1280, height: 800 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: findTestBrowser() },
    // One of every run would double what the tests cost the machine.
    trace: 'on-first-retry',
  },
})
