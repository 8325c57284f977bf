import { valuesOf } from '@/questions/answerText'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { ExerciseConfig, ExerciseMode } from '@/questions/types/exerciseConfig'
import type { Qa } from '@/questions/types/qa'

const WRITTEN: readonly ExerciseMode[] = ['multidrill', 'dividedrill']
/** Products and quotients among the level papers. */
const WRITTEN_LEVELS: readonly unknown[] = [2, 3]

/** Where the keypad stands: beside the question, or below a wide one that is still there. */
export function keyboardType({ exerciseMode, params }: ExerciseConfig, isGone: boolean) {
  const isWritten =
    WRITTEN.includes(exerciseMode) ||
    (exerciseMode === 'leveldrill' && WRITTEN_LEVELS.includes(params?.data?.spacial))
  return isWritten && !isGone ? 'kb-bottom' : 'kb-right'
}

/** Settings of a division by whose quotients a remainder stands. */
interface DivisionParams {
  calc?: string
  divis?: { mode?: string; diy1?: { quotient?: string; visibleType?: string } }
}

/** Whether a question takes a remainder, and in which form it is handed over. */
export function remainderKey({ qa, data }: CalcOptions, questionIndex: number) {
  const info = qa.qaInfo?.[questionIndex]
  const isShowRemSymb = info?.type === 'divis' && info.isRemainderBtn
  const { calc, divis }: DivisionParams = data.params ?? {}
  const { quotient, visibleType } = (divis?.mode === 'diy1' && divis.diy1) || {}
  // A form keeps the way to show what remains, also where nothing does.
  const isShowRem = calc === '除算' && quotient !== 'divisible' && visibleType === 'rem'
  return { isShowRem: isShowRem || isShowRemSymb, remType: isShowRemSymb ? 1 : 0 }
}

/**
 * Digits that an answer may need in any part: those of the longest one of the exercise, and some
 * more, so that a full keypad does not tell how long it is.
 */
export function digitsNeeded({ questions, answers, answers1 }: Qa): number {
  // Numbers to write come without an answer: they are their own.
  const texts = answers.length > 0 ? [...answers, ...answers1] : questions.flat()
  const lengths = texts.flatMap(valuesOf).map((value) => value.replace(/\D/g, '').length)
  return Math.max(0, ...lengths) + 5
}
