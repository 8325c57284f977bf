import { defineConfig } from '@playwright/test'

/*
 * `npm run webviews`: the app in web views as old as those of schools. Old browsers come from npm with
 * the first run, WebKit from Debian: `apt-get install webkit2gtk-driver xvfb`. The tests take some minutes
 * on a machine that does nothing else, and leave a picture of every screen in `test-results`.
 */
export default defineConfig({
  testDir: '.',
  outputDir: '../../test-results',
  globalSetup: '../buildParts.ts',
  fullyParallel: true,
  workers: 4,
  // They keep time with real frames, as those of `../`.
  retries: 1,
  timeout: 600_000,
  reporter: [['list']],
})
