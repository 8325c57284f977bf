/*
 * Checks what a child finds on the screen after the page was hidden for a while. `open` mounts a
 * mode as a contest or a training, `leave` hides the page, and `watch` then records what shows and
 * for how long. In a contest the time away counts, so rows are missed; in a training play resumes
 * where it stopped.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { holdFrames, leave } from '@/testing/homeKey'
import { playMode } from '@/testing/playMode'
import type { CalcType } from '@/questions/types/calcTypes'
import type { ExerciseOptions } from '@/questions/types/modeOptions'
import LightningCal from './flash/LightningCal.vue'
import Listen from './listen/Listen.vue'
import ListenAndWrite from './listenAndAnswer/ListenAndWrite.vue'
import Timer from './lookAndWrite/Timer.vue'
import RowDrill from './rowDrill/RowDrill.vue'
import Twins from './twins/Twins.vue'
import Watch from './watch/Watch.vue'

// It paints, which the page of these tests can't.
vi.mock('../distraction/field/DigitField.vue', () => ({ default: { render: () => null } }))

beforeEach(() => {
  vi.useFakeTimers()
  holdFrames()
})
afterEach(() => {
  vi.useRealTimers()
})

/**
 * Both `dbz` and `dsjj` run in `RowDrill`, told apart by `calcType` alone.
 */
const modes: Partial<Record<CalcType, Component>> = {
  lightningcal: LightningCal,
  timer: Timer,
  watchheartcal: Watch,
  listenheartcal: Listen,
  tingshuxieshu: ListenAndWrite,
  dbz: RowDrill,
  dsjj: RowDrill,
  twins: Twins,
}

/**
 * The first selector takes what the disturbance layout leaves visible, the second the elements
 * that carry rows, prompts or the active answer box.
 */
const SHOWN = [
  '.disturbLayout > :not(.isHide, [style*="opacity: 0"])',
  '.number, .sum, .line, .row, .pair, .heard, .prompt, .textActive',
].join()

/**
 * An empty `scheduleId` makes a training, any other value a contest.
 */
interface Setting {
  rows?: string
  scheduleId?: number | ''
}

function open(
  calcType: CalcType,
  options: ExerciseOptions,
  { rows = '1 2 3 4', scheduleId = 8 }: Setting = {},
) {
  const questions = [rows.split(' ')]
  const app = playMode(modes[calcType]!, {
    config: { calcType, options },
    qa: { questions, questions1: calcType === 'twins' ? questions : [] },
    record: { scheduleId },
  })
  // An element without text becomes `…`, so a blank row or an empty answer box still counts as
  // something shown.
  const look = () => app.wrapper.findAll(SHOWN).map((shown) => shown.text() || '…')

  /** What shows from now on, and for how many seconds. */
  async function watch(seconds: number) {
    // Samples every 0.02 s. A text is noted with its duration once another replaces it, so the
    // last one stands without a time. Nothing is noted for stretches in which no element matched.
    const seen: string[] = []
    let [before, since] = ['', 0]
    for (let now = 0; now <= seconds; now += 0.02) {
      const text = look().join()
      if (text !== before) {
        // The first frame takes away what was on the screen.
        if (before && now - since > 0.05) seen.push(`${before} ${(now - since).toFixed(1)}`)
        ;[before, since] = [text, now]
      }
      await app.play(0.02)
    }
    return [...seen, before]
  }
  return { ...app, watch }
}

const flash = { stayduration: 1, duration: 0.5 }
const roll = { rollupdirect: 'default', rollupduration: 4 }
/**
 * Row 2 stands from 2.0 to 3.0 s here, after two pauses of 0.5 s and one row of 1 s. Hidden at 0.7
 * s for 2 s, the child returns at 2.7 s and sees it for 0.3 s.
 */
const drill = { duration: 1, intervalDuration: 0.5, bType: 'kd' }
const speech = { speechspeed: 2, duration: 1.5 }

it.each<[CalcType, ExerciseOptions, at: number, seconds: number, seen: string[]]>([
  ['lightningcal', flash, 1.2, 14, ['请作答']],
  ['lightningcal', flash, 0.5, 2.9, ['3 0.8', '4 1.0', '请作答']],
  [
    'lightningcal',
    { ...flash, disturb: 'barrier' },
    0.2,
    2.25,
    ['2 0.4', '3 1.0', '4 1.0', '请作答'],
  ],
  [
    'lightningcal',
    { ...flash, disturb: 'insideRadiation' },
    1.2,
    2,
    ['2 1.1', '3 1.5', '4 1.5', '请作答'],
  ],
  ['timer', { duration: 2 }, 0.5, 5, ['请作答']],
  ['watchheartcal', roll, 1, 2, ['1234 1.0', '请作答']],
  ['dbz', drill, 0.7, 2, ['2 0.3', '… 0.5', '3 1.0', '… 0.5', '4 1.0', '…']],
  ['twins', { speed: 1 }, 1.2, 9, ['…']],
  ['dsjj', {}, 0.5, 2, ['请听题 1.5', '…']],
  ['listenheartcal', speech, 0.5, 2.6, ['2 1.9', '3 2.5', '4']],
  ['tingshuxieshu', { topic: true }, 0.5, 1.5, ['1 0.5', '…']],
])('a contest goes on without the child: %s, %j, hidden at %s s for %s s', async (...given) => {
  const [calcType, options, at, seconds, seen] = given
  // Both values of the flag must lead to the same sight. Unmounting ends the first app before the
  // second one starts on the same fake clock.
  for (const isAsleep of [false, true]) {
    const { play, watch, wrapper } = open(calcType, options)
    await play(at)
    await leave(seconds, isAsleep)
    expect(await watch(10)).toEqual(seen)
    wrapper.unmount()
  }
})

it('plays no sound for what was missed', async () => {
  const { play, heard } = open('lightningcal', flash)
  await play(0.5)
  await leave(2.9)
  await play(10)
  // The page is hidden from 0.5 to 3.4 s. Sounds at about 0 and 5 s leave none for that stretch,
  // nor a late one on return.
  expect(heard.map((sound) => Math.round(parseFloat(sound)))).toEqual([0, 5])
})

it('a training waits', async () => {
  const { play, watch } = open('lightningcal', flash, { scheduleId: '' })
  await play(1.2)
  await leave(14)
  // After 14 s away row 2 still gets its full second.
  expect(await watch(10)).toEqual(['2 1.0', '3 1.0', '4 1.0', '请作答'])
})
