/*
 * Checks the separate front ends from two sides: the built scripts under dist, searched as text
 * for storage keys, and the classroom app running in a browser. The first test needs a finished
 * build to read.
 */
import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { projectRoot } from '../sandbox/settings'
import { frontEnds } from '../scripts/frontEnds'
import { expect, test } from './fixtures'

async function codeOf(app: string) {
  const folder = join(projectRoot, 'dist', app, 'assets')
  const scripts = (await readdir(folder)).filter((file) => file.endsWith('.js'))
  return (await Promise.all(scripts.map((file) => readFile(join(folder, file), 'utf8')))).join()
}

test('an app holds nothing of another', async () => {
  // An app without a key gives null from match, hence an empty set and a count of 0, which fails
  // below.
  const storageKeys = await Promise.all(
    frontEnds.map(async (app) => [...new Set((await codeOf(app)).match(/korvani-\w+/g))]),
  )
  // Each has its own, and no other.
  expect(storageKeys.map((keys) => keys.length)).toEqual(frontEnds.map(() => 1))
  // Two apps sharing one key would each count 1, but together make the set too small.
  expect(new Set(storageKeys.flat()).size).toBe(frontEnds.length)
})

test.describe('the classroom app', () => {
  test.use({ frontEnd: 'classroom', viewport: { width: 1920, height: 1080 } })

  test('runs without a screen, and follows the width of its window', async ({ page }) => {
    const errors: string[] = []
    // Listens before the page is opened, so errors at its start count too.
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
    await page.goto('/')
    const scale = () => page.evaluate(() => document.body.style.getPropertyValue('--base-val'))
    await expect.poll(scale).toBe('1')
    await page.setViewportSize({ width: 960, height: 1080 })
    await expect.poll(scale).toBe('0.5')
    await expect(page.locator('body')).toHaveText('')
    expect(errors).toEqual([])
  })
})
