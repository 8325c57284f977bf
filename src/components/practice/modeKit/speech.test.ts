/*
 * Checks the texts that are handed over for reading aloud, and which exercises are heard at all.
 * The same rows come out as one text each or as a single joined one, depending on the calculation
 * type and the layout of the question.
 */
import { expect, it } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { isHeard, questionSpeech, rowSpeech } from './speech'

it('reads a question row by row, or whole where it is shown whole', () => {
  // The place counts from 0, so 11 is announced as question 12.
  const speech = (question: string[], config: Partial<ExerciseConfig> = {}) =>
    questionSpeech(question, { calcType: 'listenheartcal', exerciseMode: 'basic', ...config }, 11)
  runInApp(() => {
    expect(rowSpeech('+12', false)).toBe('+1十2')
    // The first row loses its "+", and a later row without a sign gains one.
    expect(speech(['+35', '12', '-7'])).toEqual(['3十5', '+1十2', '-7'])
    expect(speech(['35', 'x24'])).toEqual(['三十五乘以二十四'])
    expect(speech(['35', 'x24'], { options: { showImage: true } })).toEqual(['3十5', 'x2十4'])
    expect(speech(['1', '2', '3'], { isColumnRow: true })).toEqual(['一加二加三'])
    expect(speech(['25'], { calcType: 'tingshuxieshu' })).toEqual(['第1十2题', '二五'])
  })
})

// The row drills are heard unless `bType` is 'kd', so 'dbz' without options counts as heard.
it.each<[Partial<ExerciseConfig>, boolean]>([
  [{ calcType: 'listenheartcal' }, true],
  [{ calcType: 'dbz' }, true],
  [{ calcType: 'dsjj', options: { bType: 'kd' } }, false],
  [{ calcType: 'timer' }, false],
])('%j is heard: %s', (config, heard) => {
  expect(isHeard(config)).toBe(heard)
})
