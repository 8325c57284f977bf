/*
 * Plays the listening mode on fake timers and checks what is read aloud, when and at which speed,
 * against what is on screen. The listen helper merges each test's settings into a common base of
 * speed 2 and a pause of 1.5 s. Entries in heard give the second, the text and, after a colon, the
 * speed.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import type { ExerciseOptions } from '@/questions/types/modeOptions'
import { newQaInfo, type QaInfo } from '@/questions/types/qaInfo'
import Listen from './Listen.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

type Setting = Partial<Parameters<typeof playMode>[1]>

/**
 * The setting is spread first and its qa and config are merged again below, so a test can add
 * qaInfo or a record without losing the questions or the usual options.
 */
const listen = (questions: string[][], options: ExerciseOptions = {}, setting: Setting = {}) =>
  playMode(Listen, {
    ...setting,
    qa: { questions, ...setting.qa },
    config: {
      calcType: 'listenheartcal',
      options: { speechspeed: 2, duration: '1.5', ...options },
      ...setting.config,
    },
  })

it('reads a sum row by row, and takes its answer', async () => {
  const start = Date.now()
  const { heard, play, answer, emitted, wrapper } = listen([['35', '12', '-7']])
  const shown: string[] = []
  // These steps look at 0.1, 2.45, 2.55 and 5.05 s: within the first row, just before the second,
  // just after it begins, and within the third.
  for (const seconds of [0.1, 2.35, 0.1, 2.5]) {
    await play(seconds)
    shown.push(
      wrapper
        .findAll('.line:not(.isHidden)')
        .map((line) => line.text())
        .join(),
    )
  }
  expect(shown).toEqual(['35', '', '12', '-7'])
  await play(2)
  // A reading lasts 1 s here and the pause 1.5 s, so rows begin at 0, 2.5 and 5, and the closing
  // sound comes at 6.
  expect(heard).toEqual(['0 3十5:2', '2.5 +1十2:2', '5 -7:2', '6 du'])

  answer('40')
  // The answer's time runs from the start of the question, not from the closing sound: the steps
  // add up to 7.05 s.
  expect(emitted('answer')).toMatchObject([
    [{ answer: '40', questionIndex: 0, startTime: start, endTime: start + 7050 }],
  ])
  expect(emitted('endcalc')).toHaveLength(1)
})

it('goes on at once when an answer falls into a row, or between two', async () => {
  const { heard, play, answer, wrapper } = listen([['1', '2'], ['3', '4'], ['5']])
  await play(0.5)
  answer('3')
  // This reaches 2.95 s. The row 3 ended at 1.5 and the row 4 is due at 3, so the next answer
  // falls into the pause and 4 is never read.
  await play(2.45)
  answer('7')
  await play(0)
  expect(wrapper.get('.line').text()).toBe('5')
  await play(10)
  expect(heard).toEqual(['0 1:2', '0.5 3:2', '2.95 5:2', '3.95 du'])
})

// What is missing takes no time, but the pause after it stays: the row +3 comes at 2.5 + 1.5 = 4
// instead of 5. A product is a single reading, so without it the closing sound comes at 0.
it.each([
  [['1', '2', '3'], '+2', ['0 1:2', '2.5 +2:2', '4 +3:2', '5 du']],
  [['35', 'x24'], '三十五乘以二十四', ['0 三十五乘以二十四:2', '0 du']],
])('asks for the answer to %j although %s is not heard', async (question, missing, sounds) => {
  const { heard, play, wrapper } = listen(
    [question],
    { isHideQuestion: true },
    { missing: [missing] },
  )
  await play(10)
  expect(heard).toEqual(sounds)
  expect(wrapper.text()).toContain('请作答')
})

describe('a product', () => {
  it('is read whole, and stays to be heard', async () => {
    const { heard, play, wrapper } = listen([['35', 'x24'], ['1']], { isHideQuestion: true })
    await play(10)
    // No closing sound follows even after 10 s: the mode still invites to listen, unlike the
    // product above whose reading was missing.
    expect(heard).toEqual(['0 三十五乘以二十四:2'])
    expect(wrapper.text()).toContain('请听题')
  })

  it('is read row by row beside its running total', async () => {
    const { heard, play, wrapper } = listen([['35', 'x24'], ['1']], { showImage: true })
    await play(10)
    expect(heard).toEqual(['0 3十5:2', '2.5 x2十4:2', '3.5 du'])
    expect(wrapper.getComponent({ name: 'abacus' }).props('value')).toBe('840')
  })
})

// In a contest the choice is the speed itself, with 1 for 0 or no choice. Without a record it
// counts backwards: 3 gives 1, and 0 gives 4.
it.each([
  ['of a contest', {}, [undefined, 0, 1, '2', 3, 4, 5, 6], [1, 1, 1, 2, 3, 4, 5, 6]],
  ['of the other apps', null, [undefined, 3, 2, '1', 0], [1, 1, 2, 3, 4]],
])('knows the speeds %s', (_, record, choices, speeds) => {
  const asked = choices.map((speechspeed) => {
    const { heard } = listen([['7']], { speechspeed }, { record })
    // The first reading starts at second 0, so no time has to be played.
    return Number(heard[0].split(':')[1])
  })
  expect(asked).toEqual(speeds)
})

describe('a question with a blank', () => {
  const blank = (change: Partial<QaInfo>): QaInfo => ({ ...newQaInfo('÷'), ...change })
  const fillCol = { o: '56', t: '7', tt: '8', f: '', key: 'o', fs: '( )' } as const

  it.each([
    ['column', { isFill: true, fillCol }, '7( )'],
    ['column', { isDislocation: true, disCol: ['59', '56'] }, '-56'],
    ['row', { isFill: true, fillCol, format: '( )÷7=8' }, '( )÷7=8'],
    ['row', { isDislocation: true, disCol: ['59', '56'], format: '59÷7=' }, '59÷7='],
  ])('is shown in place of being read: in a %s, %j', async (columnRow, info, shown) => {
    const setting = { qa: { qaInfo: [blank(info)] }, record: { scheduleId: '' } }
    const options = { isHideQuestion: true, showImage: true, columnRow }
    const { heard, play, wrapper } = listen([['56', '÷7'], ['1']], options, setting)
    await play(5)
    expect(heard).toEqual([])
    expect(wrapper.text()).toContain(shown)
  })

  it('is read in a contest', () => {
    const setting = {
      qa: { qaInfo: [blank({ isFill: true, fillCol })] },
      record: { scheduleId: 8 },
    }
    // With this record the same blank is read whole, as 56 ÷ 7, instead of being shown.
    expect(listen([['56', '÷7']], {}, setting).heard).toEqual(['0 五十六除以七:2'])
  })
})

it('shows the easier question of a pair below, long numbers smaller', () => {
  // Both questions have the same digits, so the class isLong can only come from the place of the
  // line.
  const contrast = { question: ['-1234567'], answer: '', format: '' }
  const qaInfo = [{ ...newQaInfo('+'), contrast }]
  const { wrapper } = listen([['-1234567']], {}, { qa: { qaInfo } })
  const lines = wrapper.findAll('.line').map((line) => [line.text(), line.classes('isLong')])
  expect(lines).toEqual([
    ['-1,234,567', false],
    ['-1,234,567', true],
  ])
})

it('ends blank and silent when the time runs out in mid-row', async () => {
  // The limit is in minutes, so this is 2 seconds. The row at 2.5 s is still heard because the
  // clock starts later than the first reading; the third, due at 5, never comes.
  const record = { pattern: 1, remainDuration: 2 / 60 }
  const { heard, play, emitted, wrapper } = listen([['1', '2', '3'], ['4']], {}, { record })
  await play(10)
  expect(heard).toEqual(['0 1:2', '2.5 +2:2'])
  expect(emitted('endcalc')).toEqual([[2]])
  expect(wrapper.find('.line').exists()).toBe(false)
})
