/*
 * Checks the texts that are read aloud: first single rows with their digits kept, then whole
 * questions in Chinese words. Whether a question becomes one text depends on its rows and on the
 * config.
 */
import { expect, it } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import type { ExerciseConfig } from '@/utils/exercise/exerciseConfig'
import { questionSpeech, rowSpeech } from './speech'

it('reads a question row by row, or whole where it is shown whole', () => {
  const speech = (question: string[], config: Partial<ExerciseConfig> = {}) =>
    questionSpeech(question, {
      calcType: 'listenheartcal',
      exerciseMode: 'settopic',
      ...config,
    })
  runInApp(() => {
    // None of these is a first row, so a row without a sign reads as plus.
    expect(['35', '+12', '12', '-7'].map((row) => rowSpeech(row, false))).toEqual([
      '+3十5',
      '+1十2',
      '+1十2',
      '-7',
    ])
    expect(speech(['+35', '12', '-7'])).toEqual(['三十五', '加一十二', '减七'])
    expect(speech(['35', 'x24'])).toEqual(['三十五乘以二十四'])
    expect(speech(['35', 'x24'], { options: { showImage: true } })).toEqual([
      '三十五',
      '乘以二十四',
    ])
    expect(speech(['1', '2', '3'], { isColumnRow: true })).toEqual(['一加二加三'])
  })
})
