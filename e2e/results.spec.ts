/*
 * Opens single parts of a results page by query string and checks what can only be seen in a real
 * browser: a moving canvas, a shared image and the colours of a picture. Each test calls open
 * first, which waits for the page to put its results on window.
 */
import type { Page } from '@playwright/test'
import type {} from './pages/results'
import { expect, test } from './parts'

// Keeps the tests of this file in order in one worker, even where the configuration runs tests
// fully in parallel.
test.describe.configure({ mode: 'default' })

async function open(page: Page, part: string) {
  await page.goto(`/e2e/pages/results.html?${part}`)
  await page.waitForFunction(() => 'results' in window)
}

/** What went to the device's share sheet. */
const shared = (page: Page) =>
  page.evaluate(
    () =>
      (window as unknown as { deviceBridge: { shared: { files: string[] }[] } }).deviceBridge
        .shared,
  )

test('a question of a run is worked on the abacus, as far as it has rods', async ({ page }) => {
  await open(page, 'result')
  const close = page.getByRole('button', { name: '关闭' })
  // Both numbers have eight digits, but the sum, 123,456,789, has nine. It is the answer that is
  // too long.
  await page.getByText('99,999,999+23,456,790=').click()
  await page.getByRole('button', { name: '查看珠算演示' }).click()
  await expect(page.getByText('答案的位数太长，无法演示！')).toBeVisible()
  await close.click()

  await page.getByText('1,234-56+789=').click()
  await page.getByRole('button', { name: '查看珠算演示' }).click()
  await expect(page.locator('.abacus-demo')).toContainText('1,234-56+789=')
  await page.getByRole('button', { name: '指法演示' }).click()
  await expect(page.getByText('请等待算盘动画结束')).toBeVisible()

  const beads = page.locator('canvas')
  const picture = () => beads.evaluate((canvas: HTMLCanvasElement) => canvas.toDataURL())
  await expect(beads).toBeVisible()
  const before = await picture()
  // The canvas has no text to look for, so a changed picture is the proof that the beads move.
  await expect.poll(picture).not.toBe(before)
  await close.click()
  await expect(beads).toHaveCount(0)
})

test('a poster without its QR picture is whole else, and is handed on as one picture', async ({
  page,
}) => {
  await open(page, 'poster')
  await expect(page.getByText('获取二维码失败！')).toHaveCount(1)
  await expect(page.getByAltText('海报')).toBeVisible()
  await page.getByRole('button', { name: '好友' }).click()
  await page.getByRole('button', { name: '动态' }).click()
  const once = {
    message: '分享',
    subject: '荣誉证书',
    files: [expect.stringMatching(/^data:image\/jpeg;base64,.{50000}/)],
  }
  expect(await shared(page)).toEqual([once, once])
})

test('a certificate that has not been earned is grey', async ({ page }) => {
  await open(page, 'certificates')
  const pictures = page.locator('.diploma img')
  await expect(pictures).toHaveCount(4)
  /** The colours of the medal. */
  const medals = await pictures.evaluateAll((images: HTMLImageElement[]) =>
    Promise.all(
      images.slice(0, 2).map(async (image) => {
        // An image not yet loaded would draw nothing, and the empty pixel, 0 - 0, would pass for
        // grey.
        await image.decode()
        const paper = document.createElement('canvas').getContext('2d')!
        // The offset brings the image's point (880, 800) to the canvas corner, where a single
        // pixel is read.
        paper.drawImage(image, -880, -800)
        const [red, , blue] = paper.getImageData(0, 0, 1, 1).data
        return red - blue
      }),
    ),
  )
  // Grey has equal channels: (128, 128, 128) gives 0, while a golden (200, 160, 60) gives 140.
  expect(medals[0]).toBeGreaterThan(100)
  expect(medals[1]).toBeLessThan(3)
})
