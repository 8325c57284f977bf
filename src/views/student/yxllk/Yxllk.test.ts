/*
 * Checks the rules of the board on plain tiles first, then plays games through the page on fake
 * timers. `play` clears five of the six pairs at 100 milliseconds a tap, the pace at which each
 * tap counts at once, so a test goes on with 1000 milliseconds played and one pair left. How the
 * last two taps are spaced decides whether the second acts at once or waits in the throttle.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { useStudentStore } from '@/store/student'
import { leave } from '@/testing/homeKey'
import { mountApp } from '@/testing/mountApp'
import { deal, tap, type Tile } from './board'
import Yxllk from './Yxllk.vue'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('deals every number twice, and clears pairs alone', () => {
  const dealt = deal(4, 4, 6)
  const labels = new Set(dealt.map(({ label }) => label))
  expect(labels.size).toBe(6)
  for (const label of labels) {
    const types = dealt.filter((tile) => tile.label === label).map(({ type }) => type)
    expect(types.sort()).toEqual(['abacus', 'number'])
    expect(label).toMatch(/^[1-9]\d{3}$/)
  }

  // All four are numbers: a pair is known by its label alone, not by its type.
  const board = ['7', '7', '8', '8'].map((label): Tile => ({
    label,
    type: 'number',
    isActive: false,
    isHide: false,
  }))
  // Draws the board after some taps: `-` has vanished, `*` is picked, `o` just lies there.
  const after = (...taps: number[]) =>
    taps
      .reduce<readonly Tile[]>(tap, board)
      .map(({ isActive, isHide }) => (isHide ? '-' : isActive ? '*' : 'o'))
      .join('')
  expect(after(1)).toBe('o*oo')
  expect(after(1, 1)).toBe('oooo')
  expect(after(1, 2)).toBe('oooo')
  expect(after(1, 0)).toBe('--oo')
  // A tap on a place that is empty by now does not let go of the tile that is picked.
  expect(after(1, 0, 2, 0)).toBe('--*o')
})

/** A game with one digit, up to its last pair. */
async function play(best = 0) {
  const { wrapper, store } = mountApp(Yxllk, {
    useStore: useStudentStore,
    prepare(store) {
      vi.spyOn(store.AC, 'sound').mockResolvedValue(true)
      store.SET_YXLLK_TIME({ key: '1', value: best })
    },
  })
  /** A click of the page's own: that of the test kit fails once the time of day is set back. */
  const press = (name: string) => {
    wrapper
      .findAll<HTMLElement>('button')
      .find((button) => [button.text(), button.attributes('aria-label')].includes(name))!
      .element.click()
    return nextTick()
  }
  await press('1位数')
  // The tiles with beads have no text, so the filter leaves one entry for each pair.
  const numbers = wrapper
    .findAll('.board button')
    .map((tile) => tile.text())
    .filter(Boolean)
  const last = numbers.pop()!
  for (const number of numbers) {
    await press(number)
    await vi.advanceTimersByTimeAsync(100)
    await press(`影像${number}`)
    await vi.advanceTimersByTimeAsync(100)
  }
  return { wrapper, store, press, last }
}

// Best time before and after a game of 1100 milliseconds. 0 and -5 count as none, so both are
// replaced; 900 is better and stands.
it.each([
  [0, 1100],
  [-5, 1100],
  [1100, 1100],
  [900, 900],
])('keeps the best time: %s', async (before, after) => {
  const { store, press, last } = await play(before)
  // The time of day plays no part.
  vi.setSystemTime(0)
  await press(last)
  // Follows at once, so the throttle holds it back for 100 milliseconds: the game is won at 1000 +
  // 100, not before.
  await press(`影像${last}`)
  expect(document.body.textContent).not.toContain('本次')
  await vi.advanceTimersByTimeAsync(100)
  expect(document.body.textContent).toContain('本次 00:01.100')
  expect(store.yxllkTime['1']).toBe(after)
})

it('does not win a game that was left', async () => {
  const { wrapper, store, press, last } = await play()
  await press(last)
  await vi.advanceTimersByTimeAsync(50)
  // Only 50 milliseconds after the tap before, it is still waiting when the game is left, and has
  // to be dropped with it.
  await press(`影像${last}`)
  await press('返回')
  await vi.advanceTimersByTimeAsync(500)
  expect(wrapper.text()).toContain('4位数')
  expect(document.body.textContent).not.toContain('本次')
  expect(store.yxllkTime['1']).toBe(0)
})

it('counts the time for which the tablet was locked', async () => {
  const { press, last } = await play()
  await leave(60, true)
  await press(last)
  await vi.advanceTimersByTimeAsync(100)
  await press(`影像${last}`)
  // 1000 milliseconds played, 60000 locked and 100 between the last two taps make 61100.
  expect(document.body.textContent).toContain('本次 01:01.100')
})
