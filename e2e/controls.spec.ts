/*
 * Drives the controls of one test page, whose query string picks the group on show: first whether
 * they fit pages of three sizes, then how held buttons, chosen files and the camera behave. `open`
 * waits until the page has put `controls` on the window. `openStill` wraps it with a mocked clock,
 * so that repeats and delays pass only through `runFor`. The upload tests read what was handed
 * over from `window.controls.files`.
 */
import type { Page } from '@playwright/test'
import type {} from './pages/controls'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

async function open(page: Page, group: string) {
  await page.goto(`/e2e/pages/controls.html?${group}`)
  await page.waitForFunction(() => 'controls' in window)
}

/** Opens a group in a page whose time passes only on command. */
async function openStill(page: Page, group: string) {
  // The mocked clock has to be in place before the page loads, so that its scripts pick up the
  // mocked timers. Pausing at ten minutes past zero leaves the load ample time to run before that
  // moment.
  await page.clock.install({ time: 0 })
  await open(page, group)
  await page.clock.pauseAt(600_000)
}

const number = (page: Page, name: string) =>
  page.getByRole('group', { name, exact: true }).getByRole('spinbutton')

const ANDROID = 'Mozilla/5.0 (Linux; Android 14) Chrome/120'

/** What must lie within the page. */
const groups = {
  steppers: 'main > *',
  bars: 'main > *, .calcLayout > *',
  footer: '.footer-main, .panel',
  password: '.panel',
  upload: '.panel',
  won: '.ending, .timer > *',
  lost: '.ending',
}

for (const [width, height] of [
  [1280, 800],
  [1024, 768],
  [2560, 1440],
]) {
  test(`every control fits a page of ${width} × ${height}`, async ({ browser, baseURL }, info) => {
    // Seven groups are loaded one after another in a single test, so it gets three times the usual
    // timeout.
    test.slow()
    const page = await browser.newPage({
      baseURL,
      viewport: { width, height },
      userAgent: ANDROID,
    })
    for (const [group, parts] of Object.entries(groups)) {
      await open(page, group)
      if (group === 'footer') await page.getByRole('button', { name: '闯关' }).click()
      if (group === 'upload') await page.getByRole('button', { name: '头像' }).click()
      await page.evaluate(() => document.fonts.ready)
      await page.screenshot({ path: info.outputPath(`${group}.png`) })

      const outside = await page.locator(parts).evaluateAll((elements) =>
        elements
          .filter((element) => {
            const { left, top, right, bottom } = element.getBoundingClientRect()
            // An input whose text is wider than its box counts as cut, even when the box itself
            // lies within the page.
            const cut = [...element.querySelectorAll('input')].some(
              ({ scrollWidth, clientWidth }) => scrollWidth > clientWidth,
            )
            return cut || left < 0 || top < 0 || right > innerWidth || bottom > innerHeight
          })
          .map(({ className, ariaLabel }) => `${className} ${ariaLabel}`),
      )
      // The group serves as the message, and the list names the class and label of each element
      // that sticks out.
      expect(outside, group).toEqual([])
    }
  })
}

test('a held button repeats until the mouse moves, and a tap counts once', async ({ page }) => {
  await openStill(page, 'steppers')
  const field = number(page, 'medium')
  const plus = page.getByRole('group', { name: 'medium' }).getByRole('button', { name: '加' })
  const { x, y } = (await plus.boundingBox())!

  await plus.tap()
  await expect(field).toHaveValue('2')

  // A tap lifts the finger at once, so a held touch is sent as two raw events with the clock run
  // in between.
  const client = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', [{ x: x + 9, y: y + 9 }])
  await page.clock.runFor(1000)
  await touch('touchEnd', [])
  // From 2 to 8 makes six steps within the held second.
  await expect(field).toHaveValue('8')

  await page.mouse.move(x + 9, y + 9)
  await page.mouse.down()
  await page.clock.runFor(500)
  // One pixel is enough to end the repeat: the first 500 ms took the value from 8 to 11, and the
  // next 500 ms must add nothing.
  await page.mouse.move(x + 10, y + 9)
  await page.clock.runFor(500)
  await page.mouse.up()
  await expect(field).toHaveValue('11')
})

test('a picture is handed over once it is small enough and of a known kind', async ({ page }) => {
  await open(page, 'upload')
  const choose = async (name: string, size: number) => {
    // Listening starts before the click, or the chooser could open unnoticed.
    const picker = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '头像' }).click()
    await (await picker).setFiles({ name, mimeType: 'image/*', buffer: Buffer.alloc(size) })
  }

  // This file is both too large and of an unknown kind, and the message about its size comes
  // first.
  await choose('boy.gif', 12_000_000)
  await expect(page.getByText('上传文件大小不能超过10MB哦!')).toBeVisible()
  await choose('boy.gif', 12)
  await expect(page.getByText('暂不支持上传该格式的文件')).toBeVisible()
  // One byte less than 10 × 1024 × 1024. The same file is chosen twice and must be handed over
  // both times.
  await choose('boy.png', 10_485_759)
  await choose('boy.png', 10_485_759)
  const names = () => page.evaluate(() => window.controls.files.map(({ name }) => name))
  await expect.poll(names).toEqual(['boy.png', 'boy.png'])
})

test('on Android the camera answers after its dialog has gone', async ({ browser, baseURL }) => {
  const page = await browser.newPage({ baseURL, userAgent: ANDROID })
  await openStill(page, 'upload')
  const files = () => page.evaluate(() => window.controls.files)
  const photograph = async () => {
    await page.getByRole('button', { name: '头像' }).click()
    await page.getByRole('button', { name: '拍照' }).click()
    await expect(page.getByRole('dialog')).toBeHidden()
  }

  await photograph()
  // The clock stands still here, so the dialog is known to be gone before the picture arrives.
  expect(await files()).toEqual([])
  await page.clock.runFor(1000)
  await expect.poll(files).toMatchObject([{ name: 'unknown.jpg', type: 'image/jpeg' }])

  await page.evaluate(() => Object.assign(window, { deviceBridge: { cameraFault: 'broken' } }))
  await photograph()
  await page.clock.runFor(1000)
  await expect(page.getByText('检测到拍照设备异常')).toBeVisible()
})
