/*
 * Pins three pure helpers behind the keypad: the side on which it stands, whether it offers a
 * remainder key, and how many digits it has room for. They share no state, so each case builds its
 * own input and looks at the value that comes back. The cases lay a few fields over complete
 * defaults, so that a row names just what decides its outcome.
 */
import { expect, it } from 'vitest'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { newQa, type Qa } from '@/questions/types/qa'
import { newQaInfo } from '@/questions/types/qaInfo'
import { digitsNeeded, keyboardType, remainderKey } from './keypad'

// The flag in the second row turns the same drill from bottom to right: width counts only while
// the question is still there. Among level papers, `spacial` 3 is in the written list and 1 is
// not.
it.each<[Partial<ExerciseConfig>, string, isGone?: boolean]>([
  [{ exerciseMode: 'dividedrill' }, 'kb-bottom'],
  [{ exerciseMode: 'dividedrill' }, 'kb-right', true],
  [{ exerciseMode: 'leveldrill', params: { data: { spacial: 3 } } }, 'kb-bottom'],
  [{ exerciseMode: 'leveldrill', params: { data: { spacial: 1 } } }, 'kb-right'],
  [{ exerciseMode: 'plminus' }, 'kb-right'],
])('the keypad of %j stands at %s', (config, place, isGone = false) => {
  const usual = { calcType: 'watchheartcal', exerciseMode: 'settopic' } as const
  expect(keyboardType({ ...usual, ...config }, isGone)).toBe(place)
})

it('offers the remainder key by the settings of the set or by the question', () => {
  const exercise = (params: object, isRemainderBtn: boolean): CalcOptions => ({
    title: '',
    qa: { ...newQa(), qaInfo: [{ ...newQaInfo('÷'), isRemainderBtn }] },
    data: { calcType: 'watchheartcal', exerciseMode: 'settopic', params },
  })
  const division = (quotient?: string) => ({
    calc: '除算',
    divis: { mode: 'diy1', diy1: { quotient, visibleType: 'rem' } },
  })
  // The last row leaves `quotient` undefined. Anything but 'divisible' lets a remainder stand, so
  // it gives true like 'indivisible'; the empty settings fail earlier, for want of `calc`.
  for (const [settings, isShowRem] of [
    [{}, false],
    [division('divisible'), false],
    [division('indivisible'), true],
    [division(), true],
  ] as const) {
    expect(remainderKey(exercise(settings, false), 0)).toEqual({ isShowRem, remType: 0 })
  }
  // The flag of the question suffices without any settings, and it alone switches `remType` to 1.
  expect(remainderKey(exercise({}, true), 0)).toEqual({ isShowRem: true, remType: 1 })
})

// Separators and signs are no digits, so '1,234.56' needs 6 and '-89' needs 2. In '12余345' the
// longer part decides, 3 and not 5. Without answers the rows of the questions are measured, and
// with nothing at all the spare digits remain. The check is a lower bound, so the size of that
// spare may change.
it.each<[Partial<Qa>, number]>([
  [{ answers: ['7', '1,234.56'] }, 6],
  [{ answers: ['7', '12余345'] }, 3],
  [{ answers: ['7'], answers1: ['-89'] }, 2],
  [{ questions: [['7'], ['1234']] }, 4],
  [{}, 0],
])('makes room for the longest answer of an exercise: %j', (qa, digits) => {
  expect(digitsNeeded({ ...newQa(), ...qa })).toBeGreaterThan(digits)
})
