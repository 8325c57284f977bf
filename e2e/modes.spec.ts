import type { Page } from '@playwright/test'
import { exercise, open, speedBar, start, type Config } from './exercises'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

const userAnswers = (page: Page) =>
  page.evaluate(() => window.practice.frame.calcOptionsList.map(({ qa }) => qa.userAnswers))

const shown = { duration: 0.1, intervalDuration: 0.1, bType: 'kd' }

test.describe('on a small tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  for (const [config, question] of [
    [{ calcType: 'watchheartcal', options: { rollupdirect: 'row', ...speedBar } }, '1 2'],
    [{ calcType: 'watchheartcal', exerciseMode: 'multidrill', options: speedBar }, '12 x3'],
    [{ calcType: 'marathon', exerciseMode: 'dividedrill', options: {} }, '12 ÷3'],
    [{ calcType: 'kanzhuxieshu', options: { ...shown, ...speedBar } }, '305'],
    [{ calcType: 'watchbeadcal' }, '1 2'],
    [{ calcType: 'dbz', options: shown }, '1 +2'],
  ] as [Config, string][]) {
    test(`every key can be reached: ${config.calcType} ${config.exerciseMode ?? ''}`, async ({
      page,
    }) => {
      await page.clock.install()
      await open(page)
      for (const keyboardLayout of [1, 2]) {
        await page.evaluate((layout) => {
          Object.assign(window.practice.store.userInfo, { keyboardLayout: layout })
          window.practice.store.SET_PATTERN(2)
        }, keyboardLayout)
        await start(page, exercise(config, [question, question]))
        await page.clock.runFor(5000)
        await expect(page.locator('.key')).toHaveCount(13)
        const covered = await page.locator('.key').evaluateAll((keys) =>
          keys
            .filter((key) => {
              const { left, right, top, bottom } = key.getBoundingClientRect()
              const corners = [left + 8, right - 8].flatMap((x) =>
                [top + 8, bottom - 8].map((y) => document.elementFromPoint(x, y)),
              )
              return corners.some((element) => !key.contains(element))
            })
            .map((key) => key.textContent),
        )
        expect(covered).toEqual([])
      }
    })
  }
})

test('beads sweep by for the time of their number, every number again', async ({ page }) => {
  await open(page)
  const options = { duration: 1, isFlicker: true, graph: 'cherry' }
  const numbers = ['305', '1412']
  await start(page, exercise({ calcType: 'kanzhuxieshu', options }, numbers))

  for (const number of numbers) {
    const beads = page.locator('.beads')
    await expect(beads.locator('.abacusContent')).toHaveCount(number.length)
    const way = await beads.evaluate((element) => {
      const motions = element.getAnimations()
      for (const motion of motions) motion.pause()
      return [0, 250, 500, 1000].map((time) => {
        for (const motion of motions) motion.currentTime = time
        const { opacity, transform } = getComputedStyle(element)
        return [Number(opacity), new DOMMatrix(transform).m41]
      })
    })
    const expected = [
      [0, -400],
      [Math.SQRT1_2, -275],
      [1, 100],
      [0, 600],
    ]
    for (const [index, [opacity, left]] of expected.entries()) {
      expect(way[index][0]).toBeCloseTo(opacity, 2)
      expect(way[index][1]).toBeCloseTo(left, 0)
    }
    await page.getByRole('button', { name: '确定' }).tap()
  }
})

test('the hundred beads are heard in an app without recordings', async ({ page }) => {
  await open(page, 'student')
  await page.getByRole('heading').tap()
  await page.evaluate(() => {
    const { AC } = window.practice.store
    const { sound } = AC
    window.heard = []
    AC.sound = (async (what: string[], speed: number) => {
      const result: unknown = await sound(what, speed)
      if (Array.isArray(what)) window.heard.push(`${what.join('')} ${result}`)
      return result
    }) as typeof sound
  })
  const options = { bType: 'td', speed: 'celerity', intervalDuration: 0.2 }
  await start(page, exercise({ calcType: 'dbz', options }, ['12 -1 -2'], { answers: ['9'] }))
  await expect(page.getByText('请听题')).toBeVisible()
  await page.getByRole('button', { name: '9', exact: true }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  expect(await page.evaluate(() => window.heard)).toEqual(['1十2 true', '-1 true', '-2 true'])
  expect(await userAnswers(page)).toEqual([['9']])
})

declare global {
  interface Window {
    heard: string[]
  }
}

test('totals with decimals can be set on the abacuses', async ({ page }) => {
  await open(page, 'student')
  await start(page, exercise({ calcType: 'drawbead' }, ['1.2 3.4']))
  const tap = (row: number, rod: number, bead: number) =>
    page
      .locator('.quRow')
      .nth(row)
      .locator('.abacusContent')
      .nth(rod)
      .locator('.beadIcon')
      .nth(bead)
      .tap()
  const beads: [number, number, number][] = [
    [0, 0, 1],
    [0, 1, 2],
    [1, 0, 4],
    [1, 1, 0],
    [1, 1, 1],
  ]
  for (const bead of beads) await tap(...bead)
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  expect(await userAnswers(page)).toEqual([['t_1.2__t_4.6']])
})

test('a question of thousands of rows builds few abacuses, and keeps the beads of all', async ({
  page,
}) => {
  await open(page, 'student')
  await start(page, exercise({ calcType: 'drawbead' }, [Array(2000).fill('20').join(' ')]))
  const rows = page.locator('.quRow')
  const rod = rows.first().locator('.abacusContent').nth(3)
  const untouched = await rod.innerHTML()
  await rod.locator('.beadIcon').nth(2).tap()
  const set = await rod.innerHTML()
  expect(set).not.toBe(untouched)

  const box = page.locator('.abacusBox')
  const width = () => box.evaluate(({ scrollWidth }) => scrollWidth)
  const before = await width()
  for (const end of [rows.last(), rows.first()]) {
    await box.evaluate((all) => {
      all.scrollLeft = all.scrollLeft > 0 ? 0 : all.scrollWidth
    })
    await expect(end).toBeInViewport({ ratio: 0.9 })
    expect(await rows.count()).toBeLessThan(20)
    expect(Math.abs((await width()) - before)).toBeLessThan(10)
  }
  expect(await rod.innerHTML()).toBe(set)
})

/** Calls that the page makes by itself within a second: loops that have outlived their question. */
const callsAtRest = (page: Page) =>
  page.evaluate(async () => {
    const { setTimeout, requestAnimationFrame } = window
    let calls = 0
    const count = <Args extends unknown[]>(call: (...args: Args) => number) =>
      ((...args: Args) => {
        calls += 1
        return call(...args)
      }) as never
    window.setTimeout = count(setTimeout)
    window.requestAnimationFrame = count(requestAnimationFrame)
    await new Promise((resolve) => setTimeout(resolve, 1000))
    Object.assign(window, { setTimeout, requestAnimationFrame })
    return calls
  })

test('a hundred questions leave nothing behind', async ({ page }) => {
  test.setTimeout(90_000)
  await open(page)
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')

  /** Plays every mode that makes no pause after an answer, and tells what there is afterwards. */
  async function play(count: number) {
    const numbers = Array.from({ length: count }, (_, index) => `${index + 1}`)
    const sums = numbers.map((number) => `${number} ${number}`)
    const [still, rolling] = [{ rollupduration: 5 }, { rollupduration: 5, rollupdirect: 'column' }]
    await start(
      page,
      exercise({ calcType: 'watchheartcal', options: still }, sums),
      exercise({ calcType: 'marathon', options: rolling }, sums),
      exercise({ calcType: 'kanzhuxieshu', options: { duration: 0.05, isFlicker: true } }, numbers),
      exercise({ calcType: 'timer', options: { duration: 0.05 } }, numbers),
    )
    await page.evaluate(async () => {
      const { answers, frame, store } = window.practice
      const press = (caption: string) => {
        const keys = [...document.querySelectorAll('.key')]
        const key = keys.find(({ textContent }) => textContent?.trim() === caption)
        key?.dispatchEvent(new PointerEvent('pointerdown'))
        key?.dispatchEvent(new PointerEvent('pointerup'))
      }
      while (frame.currentPageOrder !== 'endView') {
        press('1')
        press('确定')
        await new Promise(requestAnimationFrame)
      }
      // A contest posts its answers.
      store.SET_TRAIN_ANSWERS([])
      answers.length = 0
    })
    const calls = await callsAtRest(page)
    await session.send('HeapProfiler.collectGarbage')
    const { metrics } = await session.send('Performance.getMetrics')
    const metric = (name: string) => metrics.find((one) => one.name === name)?.value ?? NaN
    return {
      kept: { calls, nodes: metric('Nodes'), listeners: metric('JSEventListeners') },
      memory: metric('JSHeapUsedSize'),
    }
  }

  await play(2)
  const before = await play(5)
  const after = await play(25)
  expect(after.kept).toEqual({ ...before.kept, calls: 0 })
  expect(after.memory - before.memory).toBeLessThan(1_000_000)
})
