/*
 * Runs the clock page on fake timers and reads its six digits. `open` sets one minute, starts in
 * the wanted mode and hands back a list of what is played, so that ticks can be counted as well as
 * seen. The first tick falls on the press itself, which is why the digits are one step ahead of
 * the time that has passed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useStudentStore } from '@/store/student'
import { leave } from '@/testing/homeKey'
import { mountApp } from '@/testing/mountApp'
import Sz from './Sz.vue'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/** A clock for one minute, with what it plays. */
async function open(start: string) {
  const sounds: string[] = []
  const { wrapper } = mountApp(Sz, {
    useStore: useStudentStore,
    prepare({ AC }) {
      vi.spyOn(AC, 'sound').mockImplementation(async (name: unknown) => {
        sounds.push(String(name))
        return true
      })
      // Noted in the same list as the ticks, so that a tick after the silence would show.
      vi.spyOn(AC, 'stopSound').mockImplementation(() => sounds.push('silence'))
    },
  })
  const press = (name: string) =>
    wrapper
      .findAll('button')
      .find((button) => [button.text(), button.attributes('aria-label')].includes(name))!
      .trigger('click')
  // 5 minutes less four steps of one leave 1.
  await press('5分钟')
  for (let time = 0; time < 4; time++) await press('减')
  await press(start)

  async function shown(seconds: number) {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return wrapper.get('.digits').text()
  }
  return { wrapper, sounds, press, shown }
}

it('counts down to 0, ticks once more, and is over', async () => {
  const { sounds, press, shown } = await open('开始限时')
  expect(await shown(0)).toBe('000059')
  expect(await shown(58)).toBe('000001')
  expect(await shown(1)).toBe('000000')
  // One tick at the start, and one for each of the 59 seconds since.
  expect(sounds).toHaveLength(60)
  // The tick that would go below 0 ends the countdown: the display stays at 0, and the sound is an
  // ordinary tick.
  await shown(1)
  expect(sounds).toEqual(Array(61).fill('chaaa'))
  await press('继续')
  expect(await shown(5)).toBe('000000')
  expect(sounds).toHaveLength(61)
})

it('counts on after its end, and skips the ticks of a pause', async () => {
  const { wrapper, sounds, press, shown } = await open('开始计时')
  expect(await shown(0)).toBe('000001')
  await press('暂停')
  // The timer runs on during the pause. Its ticks at 1 to 10 seconds are skipped, and the half
  // second after the pause reaches the one at 11.
  expect(await shown(10.5)).toBe('000001')
  await press('继续')
  expect(await shown(0.5)).toBe('000002')
  expect(sounds).not.toContain('timekeepend')
  expect(await shown(58)).toBe('000100')
  expect(sounds.slice(-2)).toEqual(['chaaa', 'timekeepend'])
  expect(await shown(2)).toBe('000102')
  expect(sounds.filter((name) => name === 'timekeepend')).toHaveLength(1)

  wrapper.unmount()
  await vi.advanceTimersByTimeAsync(5000)
  expect(sounds.at(-1)).toBe('silence')
})

it('goes on while the screen is dark, but not during a pause', async () => {
  const { sounds, press, shown } = await open('开始计时')
  await leave(30, true)
  // 1 from the start, 30 in the dark and 1 for the next tick make 32.
  expect(await shown(1)).toBe('000032')
  await press('暂停')
  await leave(30, true)
  await press('继续')
  expect(await shown(1)).toBe('000033')
  await leave(40, true)
  // 33, 40 and 1 make 74 seconds, or 1:14. The end at 60 is jumped over, and its sound must still
  // come, once.
  expect(await shown(1)).toBe('000114')
  expect(sounds.filter((name) => name === 'timekeepend')).toHaveLength(1)
})
