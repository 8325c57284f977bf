/*
 * Types answers on the key pad and checks what its line shows and which answers are handed over.
 * The output element holds the text being typed, and data-answers the list of accepted answers as
 * JSON. Plain typing uses taps through press; fingersOf sends single touch events, for fingers
 * that overlap, wander or stay down.
 */
import type { Page } from '@playwright/test'
import { button } from './fingers'
import { expect, test } from './parts'

const typed = (page: Page) => page.locator('output')
const answers = (page: Page) => page.locator('[data-answers]').getAttribute('data-answers')

async function open(page: Page, query = '') {
  await page.goto(`/e2e/pages/answer.html?${query}`)
  await expect(button(page, '1')).toBeVisible()
}

/**
 * Goes through the names character by character, so keys with longer names, such as "确定", have to
 * be tapped on their own.
 */
async function press(page: Page, names: string) {
  for (const name of names) await button(page, name).tap()
}

/** Puts a finger on a key, moves it to another, or lifts it. */
async function fingersOf(page: Page) {
  const session = await page.context().newCDPSession(page)
  return async (type: 'touchStart' | 'touchMove' | 'touchEnd', name: string, id = 0) => {
    // The key is measured anew for each event, and its centre is touched. The id tells two fingers
    // apart that are down together.
    const { x, y, width, height } = (await button(page, name).boundingBox())!
    const touchPoints = [{ id, x: x + width / 2, y: y + height / 2 }]
    await session.send('Input.dispatchTouchEvent', { type, touchPoints })
  }
}

test('an answer is typed, corrected and handed over', async ({ page }) => {
  await open(page, 'rem=0')
  await press(page, '1234.5')
  await expect(typed(page)).toHaveText('1,234.5')
  await button(page, '确定').tap()
  await expect(typed(page)).toHaveText('')

  // An answer that ends in its point is refused but kept. Deleting takes one character, so "5."
  // becomes "5" and then "5余3". The list has "1234.5" without the comma that the line shows.
  await press(page, '5.')
  await button(page, '确定').tap()
  await expect(page.getByText('当前输入格式有误，请重新输入!')).toBeVisible()
  await expect(typed(page)).toHaveText('5.')
  await button(page, '删除').tap()
  await press(page, '余3')
  await button(page, '确定').tap()
  expect(await answers(page)).toBe('["1234.5","5余3"]')
})

test('what is typed last stays in sight', async ({ page }) => {
  await open(page, 'layout=2&digits=30')
  /** How far the text begins, and ends, within its line. */
  const room = () =>
    typed(page).evaluate((line) => {
      // A range measures the text itself, which can be wider than its line. A negative distance
      // then means that the text sticks out on that side.
      const text = document.createRange()
      text.selectNodeContents(line)
      const [inner, outer] = [text.getBoundingClientRect(), line.getBoundingClientRect()]
      return { left: inner.left - outer.left, right: outer.right - inner.right }
    })

  await press(page, '12')
  const short = await room()
  // A short text begins inside the line and lies nearer to its left edge.
  expect(short.left).toBeGreaterThanOrEqual(0)
  expect(short.left).toBeLessThan(short.right)
  // 28 more digits make 30, as many as the page was opened with.
  await press(page, '3456789012345678901234567890')
  await expect(typed(page)).toHaveText('123,456,789,012,345,678,901,234,567,890')
  const long = await room()
  // The beginning has moved out to the left, while the end is still inside.
  expect(long.left).toBeLessThan(0)
  expect(long.right).toBeGreaterThanOrEqual(0)
})

test('two quick thumbs lose no digit', async ({ page }) => {
  await open(page)
  const touch = await fingersOf(page)
  // Each thumb comes down before the other one is up, in the end on the same key.
  await touch('touchStart', '1', 0)
  await touch('touchStart', '2', 1)
  await touch('touchEnd', '1', 0)
  await touch('touchStart', '2', 0)
  await touch('touchEnd', '2', 1)
  await touch('touchEnd', '2', 0)
  // The second touch of "2" counts although another finger still holds that key.
  await expect(typed(page)).toHaveText('122')
})

test('keys count in the order in which they are touched', async ({ page }) => {
  await open(page)
  const touch = await fingersOf(page)
  // The thumb that comes down last is up first.
  for (const [first, second] of ['12', ['3', '确定']]) {
    await touch('touchStart', first, 0)
    await touch('touchStart', second, 1)
    await touch('touchEnd', second, 1)
    await touch('touchEnd', first, 0)
  }
  // Counted by their release, the digits would be "21", and the answer would be handed over before
  // its 3.
  expect(await answers(page)).toBe('["123"]')
  await expect(typed(page)).toHaveText('')
})

test('a finger that leaves its key presses nothing', async ({ page }) => {
  await open(page)
  await press(page, '12')
  const touch = await fingersOf(page)
  for (const name of ['5', '删除', '确定']) {
    await touch('touchStart', name)
    // Coming back to the key must not revive the press, and "9", which was only passed over, must
    // not be typed either.
    await touch('touchMove', '9')
    await touch('touchMove', name)
    await touch('touchEnd', name)
  }
  await expect(typed(page)).toHaveText('12')
  expect(await answers(page)).toBe('[]')
})

test('holding the delete key clears all, and its release does no more', async ({ page }) => {
  await open(page)
  await press(page, '123')
  const touch = await fingersOf(page)
  await touch('touchStart', '删除')
  // The key is still down here: holding it is what clears the line.
  await expect(typed(page)).toHaveText('')
  // A digit typed by another finger meanwhile gives the release something to delete, which it must
  // not do.
  await touch('touchStart', '4', 1)
  await touch('touchEnd', '4', 1)
  await touch('touchEnd', '删除')
  await expect(typed(page)).toHaveText('4')
})

test('a tap never becomes a click on what the answer has brought there', async ({ page }) => {
  await open(page)
  await page.evaluate(() => {
    window.addEventListener('click', () => document.body.append('clicked'))
  })
  await press(page, '7')
  await button(page, '确定').tap()
  // Leaves time for a click that the browser might send after the touch.
  await page.waitForTimeout(400)
  expect(await answers(page)).toBe('["7"]')
  await expect(page.locator('body')).not.toContainText('clicked')
})

test(
  'a digit is there within a frame, also on a slow tablet',
  { tag: '@timed' },
  async ({ page }) => {
    await open(page)
    const session = await page.context().newCDPSession(page)
    // The processor runs four times slower from here on.
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    await page.evaluate(() => {
      const output = document.querySelector('output')!
      const times: number[] = []
      let pressed = 0
      // Listening on the window in the capture phase takes the time before the handlers of the
      // keys get the event.
      window.addEventListener('pointerup', () => (pressed = performance.now()), { capture: true })
      new MutationObserver(() => {
        times.push(performance.now() - pressed)
        // The times are kept in an attribute. The observer watches text and children but no
        // attributes, so this doesn't set it off again.
        output.dataset.times = JSON.stringify(times)
      }).observe(output, { childList: true, characterData: true, subtree: true })
    })
    await press(page, '12345678901234567890')
    const times = JSON.parse((await typed(page).getAttribute('data-times'))!) as number[]
    // One change for each digit: none is lost, and none is drawn in two steps.
    expect(times).toHaveLength(20)
    // The eleventh of twenty sorted times is about the median. Nine slower ones may exceed the 16
    // ms of a frame without failing the test.
    expect(times.sort((a, b) => a - b)[10]).toBeLessThan(16)
  },
)
