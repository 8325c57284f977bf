/*
 * Tests the two drills that consist of one long chain, 打百子 and 定数加减. Steps are applied as a user
 * would make them, one field after the other, and the settings are compared afterwards. Two
 * further tests follow the settings into a generated exercise and through a saved task.
 */
import { expect, it } from 'vitest'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { setField } from '@/testing/setField'
import { dbz } from './dbz'
import { dsjj } from './dsjj'
import { openDrill, type OpenDrill } from './openDrill'

/**
 * The path includes the operation, as in `minus.start`, so `plminus` must be switched before a
 * number of the other operation is set.
 */
type Step = [field: string, value: unknown]

const make = async (drill: OpenDrill) => {
  const { qa, title } = await makeExercise(drill.getConfigData() as SavedExercise)
  return { rows: qa.questions, answers: qa.answers, title }
}

// Changing one number moves those that depend on it. With a start of 101 the end becomes 105, and
// the least base is (101 + 105) / 2 × 5 = 515, so 415 is raised. A lower limit beats an upper one:
// a start of 999 needs an end of 1003 although the field stops at 999, and 100 to 200 needs 15150.
// In 定数加减, taking 10 away 100 times needs a start of 1000.
it.each<[typeof dbz | typeof dsjj, Step[], object]>([
  [dbz, [], { plus: { basics: 0, start: 1, end: 5 } }],
  [dbz, [['plus.end', -5]], { plus: { start: 1, end: 5 } }],
  [dbz, [['plus.start', 1050]], { plus: { start: 999, end: 1003 } }],
  [
    dbz,
    [
      ['plminus', 'minus'],
      ['minus.start', 101],
      ['minus.basics', 415],
    ],
    { minus: { basics: 515, start: 101, end: 105 }, plus: { basics: 0, start: 1, end: 5 } },
  ],
  [
    dbz,
    [
      ['plminus', 'minus'],
      ['minus.end', 200],
      ['minus.start', 100],
    ],
    { minus: { basics: 15150 } },
  ],
  [
    dsjj,
    [
      ['plminus', 'minus'],
      ['minus.startNumber', 950],
      ['minus.count', 950],
      ['minus.count', 1050],
    ],
    { minus: { destiny: 1, count: 999, startNumber: 999 } },
  ],
  [
    dsjj,
    [
      ['plminus', 'minus'],
      ['minus.destiny', 10],
      ['minus.count', 100],
    ],
    { minus: { startNumber: 1000 }, plus: { startNumber: 0 } },
  ],
])('keeps the numbers of a chain in their limits: %#', (description, steps, expected) => {
  const drill = openDrill(description, 'student')
  for (const [field, value] of steps) setField(drill, field, value)
  expect(drill.settings).toMatchObject(expected)
})

// The chain starts at the base 15 and subtracts 1, 3, 5, 2 and 4, which leaves 0. The 40 of the
// common settings must not reach the exercise.
it('asks one question, whatever the common settings say', async () => {
  const drill = openDrill(dbz, 'teacher')
  drill.common.numberOfQuestion = 40
  setField(drill, 'plminus', 'minus')
  setField(drill, 'nType', 'xqho')
  expect(await make(drill)).toEqual({
    rows: [['15', '-1', '-3', '-5', '-2', '-4']],
    answers: ['0'],
    title: '打百子',
  })
})

it('comes back from a saved task, but for choices that do not exist', async () => {
  const drill = openDrill(dbz, 'teacher')
  // `constructor` and 7 are not on offer and fall back to the defaults. The end of 2 is too close
  // to a start of 3 and becomes 7.
  const options = { plminus: 'constructor', nType: 'nbz', plus: { start: 3, end: 2 }, bType: 7 }
  drill.setConfigData({ title: 'mine', data: { gameType: 'athletics', options } })
  expect(drill.getConfigData()).toMatchObject({
    gameType: 'athletics',
    options: { plminus: 'plus', nType: 'nbz', plus: { start: 3, end: 7 }, bType: 'td' },
  })
  expect(dbz.summary(drill.getConfigData()!)).toEqual(['打百子', '听打', '逆百子', '加法'])
  // Without an `nType`, as in 定数加减, the summary simply has one line less.
  expect(dsjj.summary({ calcType: 'dsjj', options: { bType: 'kd', plminus: 'minus' } })).toEqual([
    '定数加减',
    '看打',
    '减法',
  ])
})
