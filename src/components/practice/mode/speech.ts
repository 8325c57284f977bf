import type { ExerciseConfig } from '@/utils/exercise/exerciseConfig'
import { splitSymbols } from '@/utils/numberText'
import { convertNum2Word, convertSound } from '@/utils/speechText'
import { equationLayout } from '../equation/equationLayout'

/** A row as it is read aloud, its digits still digits: "x24" gives "x2十4". */
export function rowSpeech(row: string, isFirst: boolean): string {
  const { fhi, num } = splitSymbols(row)
  return (isFirst ? '' : '+-x÷'[fhi]) + convertSound(num.replace('+', ''))
}

/** The texts in which a question is read aloud: one for each row, or one for all. */
export function questionSpeech(question: readonly string[], config: ExerciseConfig): string[] {
  const texts = question.map((row, index) => convertNum2Word(rowSpeech(row, index === 0)))
  return equationLayout(question, config) ? [texts.join('')] : texts
}
