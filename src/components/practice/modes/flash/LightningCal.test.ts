/*
 * Samples what the flashing mode shows, step by step on fake timers, and compares the times at
 * which rows come and go. The flash helper turns strings into questions and partner questions, and
 * its watch builds the log of what was seen. Other tests change the speed, add beads or a second
 * stream, or unmount in mid-question.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import Abacus from '../../../abacuses/abacus/Abacus.vue'
import { playMode } from '@/testing/playMode'
import type { AnswerObj } from '@/questions/types/answerObj'
import type { ExerciseOptions } from '@/questions/types/modeOptions'
import LightningCal from './LightningCal.vue'

// It paints, which the page of these tests can't.
vi.mock('../../distraction/field/DigitField.vue', () => ({ default: { render: () => null } }))

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

/**
 * Rows that are hidden by class or by opacity may still be in the page, so they are left out here.
 */
const SHOWN = '.disturbLayout > :not(.isHide, [style*="opacity: 0"]), .insideContent, .prompt'

/** Questions are rows parted by blanks. */
const rowsOf = (questions: string[]) => questions.map((question) => question.split(' '))

function flash(questions: string[], options: ExerciseOptions, partners: string[] = []) {
  const app = playMode(LightningCal, {
    qa: {
      questions: rowsOf(questions),
      answers: questions.map(() => '1'),
      questions1: rowsOf(partners),
      answers1: partners.map(() => '2'),
    },
    config: { calcType: 'lightningcal', options, gameType: 'emigrated', lifeNumbers: 3 },
    record: { totalQuNumber: 10 },
  })
  const look = () =>
    app.wrapper
      .findAll(SHOWN)
      .map((shown) => shown.text())
      .join()

  /** What shows in these seconds, from when and until when. */
  async function watch(seconds: number) {
    const seen: string[] = []
    let [before, since] = ['', 0]
    for (let now = 0; now < seconds; now += 0.01) {
      const text = look()
      // An entry is written only when the text changes, and a blank spell writes none. Two equal
      // rows in a row therefore count as two only if a gap parts them.
      if (text !== before) {
        if (before) seen.push(`${before}: ${since.toFixed(1)}-${now.toFixed(1)}`)
        ;[before, since] = [text, now]
      }
      await app.play(0.01)
    }
    // Times count from the call of watch, not from the start of the set. The last text is still
    // up, so it has no end.
    return [...seen, `${before}: ${since.toFixed(1)}`]
  }
  return { ...app, watch }
}

it.each([
  ['none', 1, 0.5, '5 5 -7', ['5: 0.1-1.1', '5: 1.7-2.7', '-7: 3.2-4.2', '请作答: 4.3']],
  ['none', 0.1, 0.5, '5 7', ['5: 0.1-0.2', '7: 1.6-1.7', '请作答: 1.8']],
  ['number', '0.3', '1', '5 5 -7', ['5: 0.5-1.3', '5: 2.6-3.4', '-7: 4.7-5.0', '请作答: 5.1']],
  ['barrier', 0.4, 0.1, '5 7', ['5: 0.4-0.8', '7: 1.2-1.6', '请作答: 1.6']],
  ['a new one', 0.5, 1, '1234567', ['1,234,567: 0.1-0.6', '请作答: 0.6']],
  ['number', 1, 0.5, '12 x3', ['12x3: 0.0-1.5', '请作答: 1.5']],
])('with distraction %s, %s s and %s s between: %s', async (disturb, stay, between, rows, seen) => {
  const { watch, heard } = flash([rows], { disturb, stayduration: stay, duration: between })
  expect(await watch(6)).toEqual(seen)
  // Dropping one entry for the closing prompt leaves one sound for each thing flashed. A product
  // such as 12x3 flashes whole and sounds once.
  expect(heard.map((sound) => sound.split(' ')[1])).toEqual(seen.slice(1).map(() => 'chaaa'))
})

it('shows a row for the time that was chosen before it', async () => {
  const speedBar = {
    speedControl: true,
    speedControlParam: 'stayduration',
    staydurationList: [1, 2],
  }
  const { play, watch, wrapper } = flash(['5 7 9'], { stayduration: 1, duration: 0, ...speedBar })
  await play(0.5)
  await wrapper.findAll('.ctl-item')[1].trigger('click')
  // The 5 is already up when 2 s is chosen, so it keeps its 1 s and goes 0.6 s into this watch.
  // The 7 and the 9 stay for 2 s each.
  expect(await watch(6)).toEqual(['5: 0.0-0.6', '7: 0.8-2.8', '9: 3.0-5.0', '请作答: 5.0'])
})

it('shows the total as beads beside a number, and the first rows as nothing but beads', async () => {
  const options = { showImage: true, imagestrokes: '1', stayduration: 1, duration: 0 }
  const { play, wrapper } = flash(['-12 x3'], options)
  const look = () => [
    wrapper.get('.numberContainer').text(),
    wrapper.getComponent(Abacus).props('value'),
  ]
  await play(0.5)
  // With imagestrokes 1, the first row shows only its sign as text and 12 as beads. The second
  // shows x3 beside the total, -12 x 3 = -36.
  expect(look()).toEqual(['-', '12'])
  await play(1)
  expect(look()).toEqual(['x3', '-36'])
})

it('shows two streams side by side, and takes an answer to each', async () => {
  const options = { twins: true, disturb: 'barrier', stayduration: 1, duration: 0 }
  const { answer, emitted, play, watch, wrapper } = flash(['1 2', '5'], options, ['3 -4'])
  // The texts of both streams run together: 13 is 1 beside 3, and 2-4 is 2 beside -4.
  expect(await watch(4)).toEqual(['13: 0.4-1.4', '2-4: 1.7-2.7', '请作答: 2.8'])
  answer('1')
  await play(0)
  expect(wrapper.find('.textActive').exists()).toBe(true)
  // The partner expects 2, so this costs one of the three lives.
  answer('9')
  await play(0)
  // The last one has no partner.
  expect(await watch(3)).toEqual(['5: 0.5-1.5', '请作答: 1.6'])
  expect(wrapper.get('.hearts').attributes('aria-label')).toBe('2 / 3')
  answer('1')
  const answers = emitted('answer') as [AnswerObj][]
  // Each stream's answer has an index of its own, so two questions give 0, 1 and 2.
  expect(answers.map(([{ questionIndex }]) => questionIndex)).toEqual([0, 1, 2])
  expect(emitted('endcalc')).toHaveLength(1)
})

it('leaves nothing behind when the player leaves in mid-question', async () => {
  const { play, wrapper } = flash(['1 2'], { disturb: 'number', stayduration: 1, duration: 1 })
  await play(0.7)
  wrapper.unmount()
  await play(0)
  expect(vi.getTimerCount()).toBe(0)
})
