/*
 * Opens a bare page that puts number layers, whole exercises and single flashes on window, and
 * checks what appears there and for how long. The tests act through page.evaluate and, where a run
 * must be watched, leave its promise pending while locators look at the same page. Spans between
 * rows or layers are taken with performance.now() inside the page, so the round trip between test
 * and browser isn't counted. Expected times carry a tolerance.
 */
import type { Page } from '@playwright/test'
import { watchDisplay } from './bench/display'
import type { DisturbLayout, DisturbSettings } from '../src/components/practice/distraction/disturb'
import { sleep } from './homeKey'
import type {} from './pages/flash'
import { expect, test } from './parts'

// Runs the tests of this file one after another, even where the configuration sets files to run
// fully parallel, so the timed ones don't slow each other down.
test.describe.configure({ mode: 'default' })

test.beforeEach(async ({ page }) => {
  await page.goto('/e2e/pages/flash.html')
  await page.waitForFunction(() => 'disturb' in window)
})

type Layer = Partial<DisturbSettings> & { value: string | string[] }

/**
 * Gives back a handle, not a value: the layer has functions such as remove, which can't be
 * serialised out of the page but can be called through the handle.
 */
const show = (page: Page, layer: Layer) =>
  page.evaluateHandle((props) => window.disturb(props), layer)

const seconds = (page: Page, count: number) => page.waitForTimeout(count * 1000)

const ROWS = ['12', '-3.5', '40', '-7', '1234']

test('rows roll by, then the result is asked for', { tag: '@timed' }, async ({ page }) => {
  // Not awaited here. The rows are checked below while this runs, and the measured seconds are
  // collected at the end.
  const rolling = page.evaluate(async (rows) => {
    const { exercise, start, store } = window.practice
    store.SET_PATTERN(2)
    const options = { disturb: 'roll', stayduration: 1, rollupduration: 1 }
    const set = exercise([''], { calcType: 'lightningcal', options })
    await start([{ ...set, qa: { ...set.qa, questions: [rows] } }])

    const appears = (selector: string) =>
      new Promise<number>((resolve) => {
        // Looks only when the tree changes, so an element that is there already is noticed at the
        // next change. Disconnecting after the first hit keeps one observer to one time.
        new MutationObserver((_, observer) => {
          if (!document.querySelector(selector)) return
          observer.disconnect()
          resolve(performance.now())
        }).observe(document.body, { subtree: true, childList: true })
      })
    const begin = await appears('.numRow')
    return ((await appears('.prompt')) - begin) / 1000
  }, ROWS)

  await expect(page.locator('.numRow')).toHaveCount(5)
  for (const [index, row] of ROWS.entries()) {
    const active = page.locator('.numRow').nth(index)
    await expect(active).toHaveClass(/active/)
    // The sign is told by colour, so '-3.5' is looked up under .minuscolor and must read '3.5'
    // there.
    const marked = active.locator(row.startsWith('-') ? '.minuscolor' : '.pluscolor')
    expect((await marked.allTextContents()).join('')).toBe(row.replace('-', ''))
  }
  await expect(page.getByText('蓝色为加法, 紫色为减法')).toBeVisible()
  expect(Math.abs((await rolling) - 9.5)).toBeLessThan(0.2)
  await expect(page.getByText('请作答')).toBeVisible()
})

test(
  'what moves can be paused, and rests end between pauses',
  { tag: '@timed' },
  async ({ page }) => {
    const roll: Layer = { layout: 'roll', value: ['12'], duration: 0.4, delay: 0, stayDuration: 1 }
    const fly: Layer = { layout: 'exteriorRadiation', value: '12', stayDuration: 0.6 }
    // A pause is the second it starts and the second it ends. Unpaused, roll takes 0.4 + 1 + 0.4 =
    // 1.8. A pause from 0.2 to 0.9 adds its 0.7. The rest would end at 1.4, so 0.9 to 1.9 covers
    // that end and adds a full second, while 0.7 to 1.1 is over before it and adds nothing.
    const cases: [layer: Layer, pause: number[], end: number][] = [
      [roll, [], 1.8],
      // In the first move; in the rest, over its end and not.
      [roll, [0.2, 0.9], 2.5],
      [roll, [0.9, 1.9], 2.8],
      [roll, [0.7, 1.1], 1.8],
      [fly, [], 1.75],
      [fly, [0.9, 1.9], 2.75],
    ]
    const ends = await page.evaluate(async (layers) => {
      const shown = layers.map(([layer]) => window.disturb(layer))
      // Six layers take time to paint before the first one moves.
      await Promise.all(document.getAnimations().map(({ ready }) => ready))
      const begin = performance.now()
      for (const [layer, [, pause]] of layers.entries()) {
        // The first time of a pair stops the layer, the second lets it go on.
        const stop = (index: number) => () => shown[layer].change({ stop: index === 0 })
        pause.forEach((at, index) => setTimeout(stop(index), at * 1000))
      }
      // Outlasts the latest expected end, 2.8 seconds.
      await new Promise((resolve) => setTimeout(resolve, 4000))
      return shown.flatMap(({ completed }) => completed.map((end) => (end - begin) / 1000))
    }, cases)
    // A layer without an end, or with two, would shift those behind it, so the count comes before
    // the pairing by index.
    expect(ends).toHaveLength(cases.length)
    for (const [index, [, , end]] of cases.entries()) {
      expect(Math.abs(ends[index] - end), `${index}: ${ends[index]}`).toBeLessThan(0.2)
    }
  },
)

test('a contest goes on without the child: only the answer box waits', async ({ page }) => {
  await page.evaluate(async (rows) => {
    const { exercise, start, store } = window.practice
    store.SET_SCHEDULEID(8)
    // Five rows of 3 seconds make 15, fewer than the 20 slept below, so on waking there is no
    // later number left to show.
    const options = { stayduration: 3, duration: 0 }
    const set = exercise([''], { calcType: 'lightningcal', options })
    await start([{ ...set, qa: { ...set.qa, questions: [rows] } }])
  }, ROWS)
  const number = page.locator('.numberContainer')
  await expect(number).toHaveText('12')
  // Has to be collecting before the sleep. It notes the text at each frame until the prompt comes;
  // frames without a number give undefined and are filtered out.
  const seen = page.evaluate(async () => {
    const texts = new Set<string | undefined>()
    while (!document.querySelector('.prompt')) {
      texts.add(document.querySelector('.numberContainer')?.textContent)
      await new Promise(requestAnimationFrame)
    }
    return [...texts].filter(Boolean)
  })
  await sleep(page, 20)
  expect(await seen).toEqual(['12'])
})

test('what is read aloud is where it would have been', async ({ page, context }) => {
  /** Milliseconds from the first row to the last one. */
  async function listen(listener: Page, asleep: number) {
    await listener.goto('/e2e/pages/practice.html')
    await listener.waitForFunction(() => 'practice' in window)
    const reading = listener.evaluate(async () => {
      const { exercise, start, store } = window.practice
      store.SET_SCHEDULEID(8)
      const options = { speechspeed: 1, duration: 0.5 }
      const set = exercise([''], { calcType: 'listenheartcal', options })
      await start([{ ...set, qa: { ...set.qa, questions: [['12', '23', '34', '4']] } }])
      const appears = async (text: string) => {
        // Compares the whole text, so '34' isn't taken for the last row, '4'.
        while (document.querySelector('.line')?.textContent.trim() !== text) {
          await new Promise((resolve) => setTimeout(resolve, 10))
        }
        return performance.now()
      }
      const begin = await appears('12')
      return (await appears('4')) - begin
    })
    // The sleep may start only once the first row is up, or it would fall outside the measured
    // span.
    await expect(listener.locator('.line')).toHaveText('12')
    if (asleep > 0) await sleep(listener, asleep)
    return reading
  }
  const [whole, rest] = await Promise.all([listen(page, 0), listen(await context.newPage(), 2)])
  // Sleeping moves Date.now() but not performance.now(). The page that slept 2 seconds therefore
  // reaches its last row 2000 ms sooner by this measure.
  expect(Math.abs(whole - rest - 2000), `${whole}, ${rest}`).toBeLessThan(500)
})

test('a number flies into the page; a layer that goes takes its motion with it', async ({
  page,
}) => {
  const shown = await show(page, {
    layout: 'exteriorRadiation',
    value: '-1234.567',
    stayDuration: 0.5,
  })
  await seconds(page, 1.3)
  await expect(page.locator('.numberBox')).toHaveText('-1,234.567')
  await expect(page.locator('.numberBox')).toBeInViewport({ ratio: 0.999 })
  const motions = () => page.evaluate(() => document.getAnimations().length)
  expect(await motions()).toBe(1)
  await shown.evaluate(({ remove }) => remove())
  expect(await motions()).toBe(0)
})

test('the place of a number is chosen for all of its beads', async ({ page }) => {
  const heights = await page.evaluate(async () => {
    window.disturb({ layout: 'number', value: '1234', cumulNum: '1234', showImageAnswer: true })
    const height = () => document.querySelector<HTMLElement>('.numberBox')!.offsetHeight
    const atFirst = height()
    // The height is read before and after the images are decoded. Beads that took up no room until
    // then would make the second one larger.
    await Promise.all(Array.from(document.images, (image) => image.decode()))
    return [atFirst, height()]
  })
  expect(heights[0]).toBe(heights[1])
})

test('digits keep changing behind a number', async ({ page }) => {
  for (const layout of ['number', 'barrier'] as const) {
    const shown = await show(page, { layout, value: '12' })
    const field = page.locator('.numberContent')
    const look = async () => (await field.screenshot()).toString('base64')
    // A PNG grows with its detail, so this waits for a drawn field before the picture to compare
    // with is taken.
    await expect.poll(async () => (await look()).length).toBeGreaterThan(20_000)
    const before = await look()
    await expect.poll(look).not.toBe(before)
    await shown.evaluate(({ remove }) => remove())
  }
})

/**
 * The milliseconds for which numbers are on the screen, from the shortest to the longest. A busy
 * machine may drop frames now and then.
 */
async function flash(page: Page, count: number, layout: DisturbLayout) {
  const display = await watchDisplay(page)
  await page.evaluate((flashes) => window.flash(...flashes), [count, 0.3, layout] as const)
  const times = await display.end()
  expect(times.length).toBeGreaterThanOrEqual(count - 1)
  // Needs the comparator: without it, numbers are sorted as text.
  return times.sort((a, b) => a - b)
}

test('numbers show for exactly their time', { tag: '@timed' }, async ({ page }) => {
  const times = await flash(page, 9, 'number')
  // Takes a time from the middle of the sorted list, so a few dropped frames at either end don't
  // matter.
  expect(Math.abs(times[4] - 300)).toBeLessThan(8)
})

test('a busy page never takes time from a number', { tag: '@timed' }, async ({ page }) => {
  await page.evaluate(() => {
    setInterval(() => {
      const end = performance.now() + 45
      while (performance.now() < end);
    }, 170)
  })
  // A machine that is busy itself skips single frames. What waits for the page loses up to three.
  const [shortest] = await flash(page, 15, 'barrier')
  // Allows 275 ms: one frame of about 17 and a tolerance of 8. Three lost frames, about 50 ms,
  // would fail.
  expect(shortest).toBeGreaterThan(300 - 17 - 8)
})
