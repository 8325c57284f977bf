// Makes sure that the browser journeys have a Chromium and Chinese fonts; `npm test` runs it first.
import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import { pathToFileURL } from 'node:url'

const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
/** The same browser without a window to draw, which takes the tests less time. */
const SHELL = 'chromium-headless-shell'

const isRunnable = (file: string) => {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

function find(...names: string[]) {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isRunnable)
}

/** The browser named by CHROMIUM_PATH, else the first on the PATH. */
export const findChromium = () => find(...BROWSERS)

/** The one for tests that look at no frame times. */
export const findTestBrowser = () => find(SHELL, ...BROWSERS)

const run = (command: string, ...args: string[]) =>
  execFileSync(command, args, { stdio: 'inherit' })

const canInstallPackages = () =>
  process.getuid?.() === 0 && ['/usr/bin/apt-get', '/bin/apt-get'].some(isRunnable)

function hasChineseFont() {
  try {
    return execFileSync('fc-list', [':lang=zh']).length > 0
  } catch {
    return false
  }
}

function install() {
  const packages = [
    ...(findChromium() ? [] : ['chromium', SHELL]),
    ...(hasChineseFont() ? [] : ['fonts-noto-cjk']),
  ]
  if (packages.length === 0) return
  if (canInstallPackages()) {
    run('apt-get', 'update', '-qq')
    run('apt-get', 'install', '-y', '-qq', ...packages)
  } else if (packages.includes('chromium')) {
    run('npx', 'playwright', 'install', 'chromium')
  }
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) install()
