/*
 * Checks how questions are laid out and moved, by measuring real boxes and animations. `show` puts
 * a component into a region of the page and returns a handle through which a test can change,
 * pause, play or remove it. `state` reads the events it has reported together with the page's
 * first animation. Instead of waiting for a motion, a test can set the animation's time and look
 * at where things stand.
 */
import type { Page } from '@playwright/test'
import type { Display } from './pages/equations'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

test.beforeEach(async ({ page }) => {
  await page.goto('/e2e/pages/equations.html')
  await page.waitForFunction(() => 'show' in window)
})

/**
 * A handle is returned because the display carries methods, which would be lost if it were copied
 * out of the page.
 */
const show = (page: Page, ...args: Parameters<Window['show']>) =>
  page.evaluateHandle((given) => window.show(...given), args)

/** The running motion, and what the display has reported. */
const state = (display: Awaited<ReturnType<typeof show>>) =>
  display.evaluate(({ reports }: Display) => {
    // Without an animation `playState` is undefined and `time` becomes NaN, which is how the tests
    // tell that nothing moves.
    const [motion] = document.getAnimations()
    return {
      reports: reports.map(({ event, seconds }) => [event, seconds]),
      playState: motion?.playState,
      time: Number(motion?.currentTime),
    }
  })

test('a question lies within its region when it is first drawn', async ({ page }) => {
  const working = { isDislocation: true, disCol: ['98765432', '-08', '-16', '-24', '-32', '-40'] }
  const questions = [
    ['Equation', { value: Array(15).fill('-123456') }],
    ['Equation', { value: ['98765432109876543210', '-1234567890.25'] }],
    ['Equation', { value: Array(6).fill('1234'), columnRow: 'row' }],
    ['Equation', { value: ['123', '-45', '67'], imagestrokes: 3 }],
    ['MultiDivisEquation', { value: ['98765432109876', 'x98765432'], layout: 'MultiCol' }],
    ['MultiDivisEquation', { value: ['98765432109876', '÷98765432'], layout: 'DivisCol' }],
    ['MultiDivisEquation', { value: ['98765432109876', '÷98765432'], layout: 'DivisRow' }],
    ['MultiDivisEquation', { value: ['1', '÷1'], layout: 'DivisCol', qaInfo: working }],
  ] as const

  const fits = await page.evaluate(async (list) => {
    const results = []
    for (const [name, props] of list) {
      const display = window.show(name, props, 600, 500)
      // Only one frame is allowed to pass, so the size has to be right at the first drawing and
      // not after a later correction.
      await new Promise(requestAnimationFrame)
      const region = document.querySelector('section')!
      const content = region.firstElementChild!.firstElementChild!
      const [outer, inner] = [region, content].map((element) => element.getBoundingClientRect())
      // The larger share decides. 100 means that the content fills the region in one direction and
      // does not exceed it in the other; in a region of 600 × 500, content of 600 × 200 gives 1
      // and 0.4, so 100.
      const share = Math.max(inner.width / outer.width, inner.height / outer.height)
      results.push(Math.round(share * 100))
      // The next round takes the first `section` it finds, so this one has to go.
      display.remove()
    }
    return results
  }, questions)
  expect(fits).toEqual(questions.map(() => 100))
})

test('each digit of a staggered working stands in its column', async ({ page }) => {
  const qaInfo = { isDislocation: true, disCol: ['28', '35', '42'] }
  await show(page, 'MultiDivisEquation', { value: ['456', 'x7'], layout: 'MultiCol', qaInfo })
  const places = await page.locator('.numberContainer .txtContainer').evaluateAll((numbers) => {
    const boxes = numbers.map((number) => number.getBoundingClientRect())
    // The first number, 28, has two digits, so half its width is one column. The left edges are
    // then counted in columns from it.
    const digit = boxes[0].width / 2
    return boxes.map(({ left }) => Number(((left - boxes[0].left) / digit).toFixed(2)))
  })
  expect(places).toEqual([0, 1, 2])
})

test('a standing question reports its time at once and does not move', async ({ page }) => {
  const display = await show(page, 'Equation', { value: ['1234', '-56', '7.50'], duration: 4 })
  // The full 4 seconds are reported although nothing is animated.
  expect(await state(display)).toMatchObject({ reports: [['dtionCallback', 4]], time: NaN })
  await expect(page.locator('.numberContainer')).toHaveText(['1,234', '-56', '7.50'])
})

test('a sum stands in one line only as long as it can be read', async ({ page }) => {
  for (const [count, rows] of [
    [6, 0],
    [10, 10],
  ]) {
    const display = await show(page, 'Equation', {
      value: Array(count).fill('1234'),
      columnRow: 'row',
    })
    await expect(page.locator('.equationContent')).toHaveText(/^1,234/)
    await expect(page.locator('.numberContainer')).toHaveCount(rows)
    await display.evaluate(({ remove }: Display) => remove())
  }
})

test('a column rolls through its box at the speed of its setting', async ({ page }) => {
  await page.evaluate(() => {
    const style = new CSSStyleSheet()
    document.adoptedStyleSheets.push(style)
    // Fixed heights make the distances below predictable: ten rows of 150 pixels give a column of
    // 1500.
    style.replaceSync(
      'body { --u: 1px } .numberContainer { height: 150px } .eqLine { display: none }',
    )
  })
  const value = Array(10).fill('1234')
  const display = await show(page, 'Equation', { value, layout: 'column', duration: 4 }, 900, 500)
  const box = page.locator('.equationLayout')
  const content = page.locator('.equationContent')
  const tops = async () => [(await box.boundingBox())?.y, (await content.boundingBox())?.y]

  await page.waitForFunction(() => document.getAnimations().length)
  // The setting of 4 seconds is the time for one box height. The column's 1500 and the box's 500
  // make four of them, so 16 seconds.
  expect((await state(display)).reports).toEqual([['dtionCallback', 16]])

  const at = (seconds: number) =>
    page.evaluate((time) => void (document.getAnimations()[0].currentTime = time), seconds * 1000)
  // The motion is paused first, so that each time set below holds still while the boxes are
  // measured.
  await display.evaluate((shown) => shown.pause())
  await at(0)
  const [top = 0, start] = await tops()
  expect(start).toBe(top + 500)
  await at(8)
  // Half of the 16 seconds covers half the way. That way is 500 + 1500 + 20 = 2020 pixels, so the
  // column has risen 1010 from its start at the lower edge.
  expect((await tops())[1]).toBe(top + 500 - (500 + 1500 + 20) / 2)

  // A new question on a live display takes over the motion as it is.
  await display.evaluate((shown) => shown.change({ value: ['5', '6'] }))
  await expect(page.locator('.numberContainer')).toHaveCount(2)
  expect(await state(display)).toMatchObject({ playState: 'paused', time: 8000 })

  await display.evaluate((shown) => shown.play())
  // Jumping to 10 ms before the end brings the final report without a wait of 16 seconds.
  await at(15.99)
  await expect
    .poll(async () => (await state(display)).reports)
    .toContainEqual(['complete', undefined])
})

test('a line slides in paused, and ends with another layout or with its display', async ({
  page,
}) => {
  const props = { value: ['1234', '-56', '7.50'], layout: 'row', duration: 4, stop: true }
  const display = await show(page, 'Equation', props)
  await page.waitForFunction(() => document.getAnimations().length)
  // Numbers after the first carry their sign in a line, so 7.50 gains a plus.
  await expect(page.locator('.rowTxt')).toHaveText('1,234-56+7.50')
  const { reports, playState } = await state(display)
  const [line, box] = await page.evaluate(() =>
    ['.equationContent', '.equationLayout'].map(
      (name) => document.querySelector<HTMLElement>(name)!.offsetWidth,
    ),
  )
  expect(playState).toBe('paused')
  // The line travels its own width and that of the box, at 4 seconds for each box width: a line of
  // 300 in a box of 600 would take 6 seconds.
  expect(reports).toEqual([['dtionCallback', (4 * (line + box)) / box]])

  await display.evaluate((shown) => shown.change({ layout: 'default' }))
  await expect.poll(() => state(display)).toMatchObject({ playState: undefined })
  // The standing layout adds one report of its own to the first.
  expect((await state(display)).reports).toHaveLength(2)

  await display.evaluate((shown) => shown.change({ layout: 'column' }))
  await page.waitForTimeout(300)
  // The display is removed before the new column has reported anything. After a further 600 ms
  // there must still be two reports and no motion, so nothing pending outlives the display.
  await display.evaluate((shown) => shown.remove())
  await page.waitForTimeout(600)
  expect(await state(display)).toMatchObject({ playState: undefined })
  expect((await state(display)).reports).toHaveLength(2)
})
