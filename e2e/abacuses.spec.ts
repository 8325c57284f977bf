/*
 * Drives the abacuses with touches and commands and checks the digits or the picture that result.
 * Each test opens one part of the page, whose window.abacuses gives access to the scene, its state
 * and the number of running tweens. Touches go through a DevTools session in scene units, and a
 * drag lasts until leave ends it. Where a bead has to snap first, still must come before the
 * digits are read.
 */
import type { Page } from '@playwright/test'
import type {} from './pages/abacuses'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

async function open(page: Page, part: string) {
  await page.goto(`/e2e/pages/abacuses.html?${part}`)
  await page.waitForFunction(() => 'abacuses' in window)
}

const still = (page: Page) => page.waitForFunction(() => window.abacuses.tweens() === 0)

const digits = (page: Page) => page.evaluate(() => window.abacuses.scene?.digits().join(''))

/** One finger on the abacus of eleven rods; heights are those of the scene. */
async function finger(page: Page) {
  // Measured once: after the canvas has moved or changed its size, a new finger is needed.
  const box = await page.locator('canvas').boundingBox()
  if (!box) throw new Error('There is no abacus')
  const client = await page.context().newCDPSession(page)
  // Turns scene units into those of the page. Rod 4 is at 162 + 130.5 * 4 = 684 of 1626, so 342
  // from the left edge of a canvas 813 wide.
  const touch = (type: 'touchStart' | 'touchMove', rod: number, y: number) =>
    client.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [
        {
          x: box.x + ((162 + 130.5 * rod) * box.width) / 1626,
          y: box.y + (y * box.height) / 660,
        },
      ],
    })
  const leave = (type: 'touchEnd' | 'touchCancel' = 'touchEnd') =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints: [] })

  // The finger stays down at the end, so that a test can do something before it calls leave.
  async function drag(rod: number, from: number, to: number) {
    await touch('touchStart', rod, from)
    await touch('touchMove', rod, (from + to) / 2)
    await touch('touchMove', rod, to)
  }
  return { touch, leave, drag }
}

test('a dragged bead pushes what is in its way, and snaps to the nearer end', async ({ page }) => {
  await open(page, 'scene')
  const { touch, leave, drag } = await finger(page)
  // Heights of the upper bead and the four lower ones at rest. A raised lower bead is found 113
  // higher, and the upper one comes down by 74.
  const rest = [120, 400, 446, 492, 538]
  const up = 113
  // Each drag starts from the digit that the one before has left. 40 of 74 is past the middle, so
  // the upper bead stays down and 2 becomes 7; 45 of 113 is not, so the bead goes back and 2
  // remains. The last bead takes the others up with it, the first takes them down.
  const drags: [from: number, to: number, digit: string][] = [
    [rest[3], 100, '3'],
    [rest[3] - up, 600, '2'],
    [rest[0], rest[0] + 40, '7'],
    [rest[0] + 74, rest[0] + 34, '2'],
    [rest[2] - up, rest[2] - up + 45, '2'],
    [rest[4], rest[4] - 70, '4'],
    [rest[1] - up, rest[1] - 40, '0'],
  ]
  for (const [from, to, digit] of drags) {
    await drag(4, from, to)
    await leave()
    await still(page)
    expect(await digits(page), `from ${from} to ${to}`).toBe(`0000${digit}000000`)
  }

  // A touch without a move must change nothing, nor may a drag while dragging is switched off. The
  // zeros below check both.
  await touch('touchStart', 4, rest[1])
  await leave()
  await page.evaluate(() => (window.abacuses.state.isDraggable = false))
  await drag(5, rest[1], 100)
  await leave()
  expect(await digits(page)).toBe('00000000000')
})

test('one drag at a time, and none is left behind', async ({ page }) => {
  await open(page, 'scene')
  const { leave, drag } = await finger(page)

  // The cancelled drag had come 100 of 113, so its bead still snaps up and rod 0 shows 1. Rod 1 is
  // dragged without waiting for that, and must stay at 0.
  await drag(0, 400, 300)
  await leave('touchCancel')
  await drag(1, 400, 100)
  await leave()
  await still(page)
  expect(await digits(page)).toBe('10000000000')

  // The first reset comes while a released bead may still be moving, the second while the finger
  // is still down. Neither may leave a tween or a held bead that spoils the drag on rod 4.
  await drag(2, 400, 300)
  await leave()
  await page.evaluate(() => window.abacuses.scene?.reset())
  expect(await page.evaluate(() => window.abacuses.tweens())).toBe(0)
  await drag(3, 446, 100)
  await page.evaluate(() => window.abacuses.scene?.reset())
  await leave()
  await drag(4, 492, 100)
  await leave()
  await still(page)
  expect(await digits(page)).toBe('00003000000')
})

test('moves on command are paused, resumed and dropped', async ({ page }) => {
  await open(page, 'scene')
  const ended = await page.evaluate(async () => {
    const scene = window.abacuses.scene!
    const ended: string[] = []
    const move = (name: string, rod: number, digit: number, seconds: number) =>
      scene.moveRod(rod, digit, seconds).then(() => ended.push(name))
    const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

    // The move would take 0.1 seconds, so the wait of 300 ms shows that the pause holds it. A move
    // to the digit already shown ends even during the pause, without taking its 5 seconds.
    const paused = move('paused', 0, 7, 0.1)
    scene.pause()
    await move('the same digit', 1, 0, 5)
    await wait(300)
    ended.push('resumed')
    scene.resume()
    await paused
    // Not awaited, because a dropped move must not report its end.
    void move('dropped', 0, 3, 0.1)
    scene.drop()
    await wait(300)
    return ended
  })
  expect(ended).toEqual(['the same digit', 'resumed', 'paused'])
})

test('the free abacus changes its rods and beads, and is cleared', async ({ page }) => {
  await open(page, 'touch')
  const canvas = page.locator('canvas')
  const picture = () => canvas.evaluate((element: HTMLCanvasElement) => element.toDataURL())
  // It has as many pixels as are shown, whatever its scene measures.
  await expect(canvas).toHaveAttribute('width', '893')
  await expect(canvas).toHaveAttribute('height', '362')
  let eleven = ''
  // The left side is read before the assignment, so this compares the last picture with a new one.
  // It is true once two polls in a row give the same picture.
  const hasSettled = async () => eleven === (eleven = await picture())
  await expect.poll(hasSettled).toBe(true)

  const { leave, drag } = await finger(page)
  await drag(0, 492, 100)
  await leave()
  await still(page)
  expect(await picture()).not.toBe(eleven)
  await page.evaluate(() => window.abacuses.resetAbacus())
  await expect.poll(picture).toBe(eleven)

  await page.evaluate(() => (window.abacuses.state.skin = 'zhifayanshi_ic_bead_green'))
  await expect.poll(picture).not.toBe(eleven)

  // The bead has just been let go when the number of rods changes. The new canvas must not inherit
  // its tween.
  await drag(0, 492, 300)
  await leave()
  await page.evaluate(() => (window.abacuses.state.columnType = 'nineColumn'))
  await expect(canvas).toHaveAttribute('height', '431')
  expect(await page.evaluate(() => window.abacuses.tweens())).toBe(0)

  await page.evaluate(() => (window.abacuses.state.columnType = null))
  await expect(canvas).toHaveCount(0)
  // With no abacus left, a reset must do nothing; if it threw, evaluate would fail the test.
  await page.evaluate(() => window.abacuses.resetAbacus())
})

test('a number has all its beads from its first frame', async ({ page }) => {
  await open(page, 'display')
  const complete = await page.evaluate(async () => {
    window.abacuses.state.value = 987_654_321
    await new Promise(requestAnimationFrame)
    const beads = [...document.querySelectorAll<HTMLImageElement>('.abacusLayout img')]
    // Nine digits of five beads make 45 images, and there must be more. An image that failed to
    // load is complete too, so its width is checked as well.
    return beads.length > 45 && beads.every((bead) => bead.complete && bead.naturalWidth > 0)
  })
  expect(complete).toBe(true)
})
