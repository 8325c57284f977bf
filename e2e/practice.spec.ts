/*
 * Drives the practice frame on a page of its own, without signing in: `window.practice` builds
 * exercises, starts them and keeps the answers, while the tests type as a student would. Results
 * are read back from the frame's current page and its counts of right and wrong. For the timed
 * tests a watcher is set going before play; it notes the frames in which each number stood, and
 * the notes are judged once the numbers are gone.
 */
import type { Page } from '@playwright/test'
import { button, write } from './fingers'
import type {} from './pages/practice'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

test.beforeEach(async ({ page }) => {
  // The practice is imported only after the saved state has been looked up, so a finished
  // navigation doesn't mean that `window.practice` is there yet.
  await page.goto('/e2e/pages/practice.html')
  await page.waitForFunction(() => 'practice' in window)
})

/** What the frame tells of the run: its page, and the statistics of its exercises. */
const outcome = (page: Page) =>
  page.evaluate(() => {
    const { currentPageOrder, calcStatistical } = window.practice.frame
    const rows = calcStatistical.map(
      (row) => `${row.correct_count} right, ${row.incorrect_count} wrong`,
    )
    return [currentPageOrder, ...rows]
  })

test('a list plays from the count-down to the end view; its mistakes play again', async ({
  page,
}) => {
  // Twenty-five digits are more than a JavaScript number holds exactly; typed in full they must
  // count as right.
  const long = '1234567890123456789012345'
  await page.evaluate((long) => {
    const { exercise, start, store } = window.practice
    store.SET_PATTERN(2)
    store.SET_TOTALQUNUMBER(4)
    return start([exercise(['12', '34']), exercise([long]), exercise(['6'])])
  }, long)
  await expect(page.locator('.ready')).toHaveText('3')
  await expect(page.getByText('请作答')).toBeVisible()
  // For 12, 34, the long number and 6 the answers are 12.0, 43, the same long number and 7. So
  // 12.0 passes for 12, and the exercises end with 1 right and 1 wrong, 1 right, and 1 wrong.
  await write(page, '12.0')
  await expect(page.getByText('已答题数量 : 1')).toBeVisible()
  await write(page, '43')
  await write(page, long)
  await write(page, '7')
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  const first = ['1 right, 1 wrong', '1 right, 0 wrong', '0 right, 1 wrong']
  expect(await outcome(page)).toEqual(['endView', ...first])

  // The second call comes 300 ms into the replay that the first one began, and must not upset it.
  // Only 34 and 6 are asked again: 34 is now right, which lifts the first exercise to 2 right, and
  // 7 is wrong once more, so the third stays as it was.
  await page.evaluate(async () => {
    const { frame } = window.practice
    void frame.handleAgain(true)
    await new Promise((resolve) => setTimeout(resolve, 300))
    void frame.handleAgain(true)
  })
  await expect(page.locator('.ready')).toBeVisible()
  await write(page, '34')
  await write(page, '7')
  await expect(page.getByRole('heading', { name: '结束' })).toBeVisible()
  const second = ['2 right, 0 wrong', '1 right, 0 wrong', '0 right, 1 wrong']
  expect(await outcome(page)).toEqual(['endView', ...second])
  const places = await page.evaluate(() =>
    window.practice.answers.map(({ exercise, questionIndex }) => [exercise, questionIndex]),
  )
  expect(places.slice(0, 4)).toEqual([
    [0, 0],
    [0, 1],
    [1, 0],
    [2, 0],
  ])
})

test('an exercise that nobody knows leaves a contest on an empty page', async ({ page }) => {
  // Without a schedule the unknown exercise makes `start` answer false and the main page appears.
  // With schedule 8 it answers true and the frame stays empty; the half second of waiting shows
  // that it doesn't move on to the second exercise by itself.
  const start = (scheduleId: string) =>
    page.evaluate((id) => {
      const { exercise, start, store } = window.practice
      store.SET_SCHEDULEID(id)
      return start([exercise(['1'], { calcType: 'unknown' as never }), exercise(['2'])])
    }, scheduleId)
  expect(await start('')).toBe(false)
  await expect(page.getByRole('heading', { name: '主页' })).toBeVisible()
  expect(await start('8')).toBe(true)
  await expect(page.locator('.practiceFrame')).toBeEmpty()
  await page.waitForTimeout(500)
  expect(await outcome(page)).toEqual(['calcModeView'])
})

/**
 * Notes of each number when it was painted first and last, and when it was gone, by the timestamps
 * of the frames.
 */
const watchNumbers = (page: Page) =>
  page.evaluate(() => {
    window.shown = []
    let now = 0
    let before: string | undefined
    // A frame tells of changed sizes last, when it is as it will be painted.
    const probe = document.body.appendChild(document.createElement('div'))
    // The probe's width changes in every frame, so this runs each time after the animation
    // callbacks and layout but before the paint, when `now` is that frame's timestamp. A number
    // that follows an equal one without a gap would not be noted as new.
    new ResizeObserver(() => {
      const number = document.querySelector('.number')?.textContent
      // Closes the old number before a new one is pushed, because `at(-1)` would then be the new
      // one.
      if (before && number !== before) window.shown.at(-1)!.gone = now
      if (number && number !== before) {
        const shown = { first: now, last: now, gone: 0, isLate: false }
        window.shown.push(shown)
        // Runs once the frame has been painted.
        setTimeout(() => {
          shown.isLate = performance.now() - shown.first > 12
        })
      }
      if (number) window.shown.at(-1)!.last = now
      before = number
    }).observe(probe)
    requestAnimationFrame(function change(time) {
      now = time
      probe.style.width = probe.style.width === '1px' ? '2px' : '1px'
      requestAnimationFrame(change)
    })
  })

declare global {
  interface Window {
    shown: { first: number; last: number; gone: number; isLate: boolean }[]
  }
}

/**
 * A busy machine may drop the frame that is due; then the next one has to do. A number whose first
 * frame took too long showed later than its timestamp says, and so it went.
 */
async function expectTimes(page: Page, count: number, duration: number) {
  const shown = await page.evaluate(() => window.shown)
  // Half a frame at 60 Hz is taken off, as frames don't fall exactly on the wanted time. For 100
  // ms this gives about 91.7: a number last painted at 83.3 and gone at 100 passes, one still
  // painted at 100 fails, and so does one gone at 83.3. A number still on screen has `gone` at 0
  // and fails too.
  const due = duration - 1000 / 60 / 2
  const wrong = shown.filter(
    ({ first, last, gone, isLate }) => !isLate && (last - first > due || gone - first < due - 1),
  )
  expect([shown.length, wrong]).toEqual([count, []])
}

test(
  'a number is shown for its time, then asked for; an empty answer counts',
  { tag: '@timed' },
  async ({ page }) => {
    // Watching begins before play, or the first number could be missed.
    await watchNumbers(page)
    await page.evaluate(() => {
      const { exercise, start } = window.practice
      return start([exercise(['1234567', '8'], { options: { duration: '2' } })])
    })
    await expect(page.locator('.number')).toHaveText('1,234,567')
    await expect(page.getByText('请作答')).toBeVisible()
    await expectTimes(page, 1, 2000)
    await button(page, '确定').tap()
    await expect(page.locator('.number')).toHaveText('8')
    const answers = await page.evaluate(() => window.practice.answers)
    expect(answers).toMatchObject([{ answer: '', questionIndex: 0 }])
  },
)

test(
  'numbers give way to each other in the frame that is due, also on a slow tablet',
  { tag: '@timed' },
  async ({ page }) => {
    // Makes the processor four times slower through the DevTools protocol, which needs Chromium.
    const session = await page.context().newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    await watchNumbers(page)
    await page.evaluate(() => window.practice.flash(50, 0.1))
    await expectTimes(page, 50, 100)
  },
)

test('play that resumes in a later exercise counts down first', async ({ page }) => {
  await page.evaluate(() => {
    const { exercise, start } = window.practice
    // Twenty seconds keep the number in sight until the slowest check has seen it.
    const options = { duration: 20 }
    return start([exercise(['1']), exercise(['2'], { options })], { exerciseIndex: 1 })
  })
  await expect(page.locator('.ready')).toBeVisible()
  await expect(page.locator('.number')).toHaveText('2')
})

test('leaving in mid-question asks first, while the question goes on', async ({ page }) => {
  await page.evaluate(() => {
    const { exercise, start } = window.practice
    return start([exercise(['12', '34'], { options: { duration: 2 } })])
  })
  await expect(page.locator('.number')).toBeVisible()
  await button(page, '返回').tap()
  await expect(page.getByText('请确认是否离开？')).toBeVisible()
  await expect(page.getByText('请作答')).toBeVisible()
  await button(page, '取消').tap()
  await write(page, '12')
  await expect(page.locator('.number')).toHaveText('34')

  await button(page, '返回').tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByRole('heading', { name: '主页' })).toBeVisible()
  // Longer than the two seconds a number is shown, so a timer left running would have fired by
  // now; the frame must still be on the main page, with no statistics.
  await page.waitForTimeout(2200)
  expect(await outcome(page)).toEqual(['main'])
})
