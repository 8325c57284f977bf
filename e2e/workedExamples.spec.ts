/*
 * Checks the abacus of the student app through its canvas: worked examples with the chosen
 * settings, a refused example, a turned tablet and the free abacus. Each test signs in and goes
 * through buttons to an abacus. As beads are no elements of the page, the tests read digits,
 * colours or whole pictures from the canvas and poll until an animation has brought the expected
 * state.
 */
import type { Locator, Page } from '@playwright/test'
import { coloursAt, digitsSeen, rodX } from './abacusSight'
import { acceptTerms, expect, fillIn, test } from './fixtures'

test.use({ frontEnd: 'student' })

/**
 * The exact name matters: '算盘' would otherwise match '算盘样式' too.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Goes through buttons to an abacus. */
async function openAbacus(page: Page, ...names: string[]) {
  for (const name of names) await press(page, name)
  await expect(page.locator('canvas')).toBeVisible()
}

async function signIn(page: Page) {
  await acceptTerms(page)
  await page.getByText('我已阅读并同意').click()
  await fillIn(page, 's1001')
  await expect(page.getByRole('button', { name: '珠算应用' })).toBeVisible()
}

async function typeExample(page: Page, example: string) {
  await press(page, '自选例题')
  // Each character is the name of a button: '5÷0' presses 5, ÷ and 0.
  for (const key of example) await press(page, key)
  await press(page, '确定')
}

/** Milliseconds from the next press to the first move of a rod's first bead. */
const startOfMoves = (canvas: Locator, x: number) =>
  canvas.evaluate(
    (element: HTMLCanvasElement, place) =>
      new Promise<number>((resolve) => {
        // Places are given for a drawing 1037 wide and 421 high, centred in the canvas. On a
        // canvas of 2274 by 842, scale is 2 and left is 100, so place 50 is read at 200.
        const scale = element.height / 421
        const left = (element.width - 1037 * scale) / 2
        const picture = element.getContext('2d')!
        const look = () => picture.getImageData(left + place * scale, 250 * scale, 1, 1).data.join()
        const before = look()
        let pressed = 0
        // Each click sets the time anew, so the result counts from the last click before the bead
        // moves. Capturing on the window comes before the button's own handler.
        addEventListener('click', () => (pressed = performance.now()), { capture: true })
        const watch = () =>
          look() === before ? requestAnimationFrame(watch) : resolve(performance.now() - pressed)
        watch()
      }),
    x,
  )

test('an example is worked as the student has chosen', async ({ page }) => {
  await signIn(page)
  await press(page, '设置')
  await press(page, '算盘样式')
  for (const choice of ['purple', '快', '后乘', '关闭']) await press(page, choice)

  await openAbacus(page, '珠算应用', '例题讲解')
  const canvas = page.locator('canvas')
  const digits = () => digitsSeen(canvas)
  // Not awaited here: the watch must hold the resting picture before the example is typed. Rod 7
  // is the tens rod, as the digits below show.
  const start = startOfMoves(canvas, rodX(7) - 20)
  await typeExample(page, '12+35-8')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByText('12+35-8=')).toBeVisible()
  expect(await start).toBeGreaterThanOrEqual(1000)
  // 12+35-8 is 39: the 3 stands on rod 7 and the 9 on rod 8, counted from 0, with two empty rods
  // after them.
  await expect.poll(digits).toBe('00000003900')
  const firstBeads = [0, 2, 5, 8, 10].map((rod): [number, number] => [rodX(rod), 253])
  // Rod 8 shows 9, so its first bead is pushed up and is looked for higher than the others.
  firstBeads[3][1] = 182
  const [purple, red] = ['#9b80e0', '#e16c64']
  expect(await coloursAt(canvas, firstBeads)).toEqual([purple, red, red, red, purple])

  const waiting = page.getByText('请等待算盘动画结束')
  const again = page.getByRole('button', { name: '指法演示' })
  // The pause runs in the page, so the time of a round trip to the browser does not stretch it.
  const pressAfter = (pause: number) =>
    again.evaluate(
      (button: HTMLElement, ms) =>
        new Promise<void>((done) => setTimeout(() => (button.click(), done()), ms)),
      pause,
    )
  // Two presses 300 ms apart bring no message and the abacus is emptied; a press 1100 ms after
  // that is answered with the request to wait.
  await pressAfter(0)
  await pressAfter(300)
  await expect(waiting).toHaveCount(0)
  await expect.poll(digits).toBe('00000000000')
  await pressAfter(1100)
  await expect(waiting).toBeVisible()

  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('heading', { name: '珠算应用' })).toBeVisible()
  // The reload shows that the choices outlast the page.
  await page.reload()
  await press(page, '设置')
  await press(page, '算盘样式')
  for (const choice of ['blue', '中', '前乘'])
    await expect(page.getByRole('button', { name: choice, exact: true })).toHaveAttribute(
      'aria-pressed',
      'true',
    )
})

test('an example that the abacus refuses leaves room for the next one', async ({ page }) => {
  await signIn(page)
  await openAbacus(page, '珠算应用', '例题讲解')
  await typeExample(page, '5÷0')
  await expect(page.getByText('数据异常，请正确输入')).toBeVisible()
  await typeExample(page, '8÷4')
  // The quotient 2 stands on rod 2, so the refused example has left nothing behind on the other
  // rods.
  await expect.poll(() => digitsSeen(page.locator('canvas'))).toBe('00200000000')
})

test('a tablet that is turned in the middle of an example can leave it', async ({ page }) => {
  await signIn(page)
  await openAbacus(page, '珠算应用', '例题讲解')
  const digits = () => digitsSeen(page.locator('canvas'))
  await typeExample(page, '23x45')
  // Any digit on the abacus tells that the example is under way before the tablet turns.
  await expect.poll(digits).not.toBe('00000000000')
  for (const [width, height] of [
    [800, 1280],
    [1280, 800],
  ]) {
    await page.setViewportSize({ width, height })
    await page.waitForTimeout(100)
  }
  await press(page, '返回')
  await expect(page.getByRole('heading', { name: '珠算应用' })).toBeVisible()
  await page.waitForTimeout(100)
})

test('the free abacus keeps its beads until it is cleared or changed', async ({ page }) => {
  await signIn(page)
  await openAbacus(page, '珠算应用', '下一页', '算盘')
  const canvas = page.locator('canvas')
  const picture = () => canvas.evaluate((element: HTMLCanvasElement) => element.toDataURL())
  let empty = ''
  // The left side is read before the new picture is taken, so this compares each picture with the
  // one before it and is true once two in a row are equal. The first comparison, with '', fails.
  await expect.poll(async () => empty === (empty = await picture())).toBe(true)

  const box = (await canvas.boundingBox())!
  // Places are shares of the canvas box, so the drag does not depend on the size at which it is
  // shown.
  const x = box.x + box.width * (190 / 1633)
  await page.mouse.move(x, box.y + box.height * (604 / 789))
  await page.mouse.down()
  await page.mouse.move(x, box.y + box.height * 0.4, { steps: 4 })
  await page.mouse.up()
  let moved = ''
  await expect.poll(async () => moved === (moved = await picture())).toBe(true)
  expect(moved).not.toBe(empty)

  await press(page, '9档')
  // Pressing 9档 leaves the picture as it is, while 11档 below changes the height of the canvas.
  expect(await picture()).toBe(moved)
  await press(page, '清盘')
  await expect.poll(picture).toBe(empty)
  await press(page, '11档')
  await expect(canvas).toHaveAttribute('height', '362')
  await expect(page.getByRole('button', { name: '11档' })).toHaveAttribute('aria-pressed', 'true')
})
