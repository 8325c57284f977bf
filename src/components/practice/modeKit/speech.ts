import type { CalcType } from '@/questions/types/calcTypes'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { splitSymbols } from '@/utils/numberText'
import { ownEntry } from '@/utils/ownEntry'
import { convertNum2Word, convertSound } from '@/utils/speechText'
import { equationLayout } from '../equation/equationLayout'

/** Gives the texts of a question in the order in which they are read aloud. */
type Speaker = (question: readonly string[], config: ExerciseConfig, place: number) => string[]

/** A row as it is read aloud, its digits still digits: "x24" gives "x2十4". */
export function rowSpeech(row: string, isFirst: boolean): string {
  const { fhi, num } = splitSymbols(row)
  return (isFirst ? '' : '+-x÷'[fhi]) + convertSound(num.replace('+', ''))
}

/** One text for each row, or one for all where the question is shown whole. */
const calculation: Speaker = (question, config) => {
  const texts = question.map((row, index) => rowSpeech(row, index === 0))
  // In a joined text only the first "+" and "-" would become words.
  return equationLayout(question, config) ? [texts.map(convertNum2Word).join('')] : texts
}

const numberSpeech = (number: string, { options }: ExerciseConfig) =>
  convertSound(number, options?.readTopicMode !== 'join')

const speakers: Partial<Record<CalcType, Speaker>> = {
  listenheartcal: calculation,
  tingshuxieshu: ([number], config, place) => [
    `第${convertSound(place + 1)}题`,
    numberSpeech(number, config),
  ],
  tingshubozhu: ([number], config) => [
    numberSpeech(number, config),
    ...(config.options?.duboqu ? ['拨去'] : []),
  ],
}

/** Whether the questions of a mode are recorded. */
export const isReadAloud = (calcType?: CalcType) => ownEntry(speakers, calcType) !== undefined

/** Whether the questions of an exercise are heard; those of the row drills say how. */
export const isHeard = ({ calcType, options }: Partial<ExerciseConfig> = {}) =>
  isReadAloud(calcType) || ((calcType === 'dbz' || calcType === 'dsjj') && options?.bType !== 'kd')

/** What is read aloud of the question at a place of its exercise, text by text. */
export const questionSpeech: Speaker = (question, config, place) =>
  (ownEntry(speakers, config.calcType) ?? calculation)(question, config, place)
