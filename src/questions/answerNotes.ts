import type { Decimal } from 'decimal.js'
import type { Answer } from './answerText'
import { exactValue, read } from './converters/operation'
import type { SettopicParams } from './generators/getExerciseQa'
import type { CalcOptions } from './types/calcOptions'
import type { ExerciseConfig } from './types/exerciseConfig'
import type { QaInfo } from './types/qaInfo'

/** How far a rounded answer is from the value of its rows, and with how many decimals it is written. */
interface Rounding {
  error: Decimal
  places: number
}

const isRoundedTo = (places: number, { error }: Rounding) => error.times(2 * 10 ** places).lte(1)

/** Only products and quotients are rounded. Some ask for another value than that of their rows. */
function roundingOf(rows: readonly string[], answer: Answer, info?: QaInfo): Rounding | undefined {
  const value = exactValue(rows)
  if (!value || info?.isFill || info?.isDislocation) return undefined

  const given = read(answer)
  const rounding = { error: value.minus(given).abs(), places: given.decimalPlaces() }
  return !rounding.error.isZero() && isRoundedTo(rounding.places, rounding) ? rounding : undefined
}

export const isRounded = (...question: Parameters<typeof roundingOf>) =>
  roundingOf(...question) !== undefined

/** Stored exercises may lack the second stream. */
const roundingsOf = (
  questions: readonly string[][] = [],
  answers: readonly Answer[] = [],
  infos: readonly QaInfo[] = [],
) => questions.map((rows, place) => roundingOf(rows, answers[place], infos[place]))

/** Whether the first digit of a quotient is asked for, and no more. */
function isEstimate({ params }: ExerciseConfig) {
  const settings = params as Partial<SettopicParams> | undefined
  return (
    params?.calsName === '估商训练' ||
    (settings?.calc === '除算' && settings.divis?.mode === 'guessfisrtquotient')
  )
}

/**
 * What a child has to know of the answers to an exercise: a text for each, in a list for each stream.
 * There are no lists where it has to know nothing.
 */
export function answerNotes({ qa, data }: CalcOptions): string[][] {
  if (isEstimate(data)) {
    return [qa.answers, qa.answers1].map((answers = []) =>
      answers.map((answer) => (/^\d$/.test(answer) ? '只写商的首位' : '')),
    )
  }

  const streams = [
    roundingsOf(qa.questions, qa.answers, qa.qaInfo),
    roundingsOf(qa.questions1, qa.answers1, qa.qaInfo1),
  ]
  // Answers come without their last zeros: the longest one shows how all have been rounded.
  const longest = Math.max(...streams.flat().map((rounding) => rounding?.places ?? -1))
  if (longest < 0) return []
  return streams.map((stream) =>
    stream.map((rounding) => {
      if (!rounding) return ''
      const places = isRoundedTo(longest, rounding) ? longest : rounding.places
      return places > 0 ? `保留${places}位小数` : '保留整数'
    }),
  )
}
