import { cloneDeep } from 'es-toolkit'
import { ownEntry } from '@/utils/ownEntry'
import { ServerFailure } from '@/utils/serverFailure'
import { getExerciseQa } from './generators/getExerciseQa'
import { getDividedrillV2Qa } from './requests/dividedrillV2'
import { getFormulasV2Qa } from './requests/formulasV2'
import { getLeveldrillV2Qa } from './requests/leveldrillV2'
import { getMultidrillV2Qa } from './requests/multidrillV2'
import { getPlminusV2Qa } from './requests/plminusV2'
import { isEndless } from './sizes'
import type { SavedExercise } from './savedExercise'
import type { CalcOptions } from './types/calcOptions'
import type { ExerciseConfig, ExerciseMode } from './types/exerciseConfig'
import { getExerciseTitle } from './types/exerciseTitle'
import type { Qa } from './types/qa'
import type { RemoteSource } from './types/sources'

/** The sources that a saved request names. All others are on the device. */
const requests: Record<RemoteSource, (config: ExerciseConfig) => Promise<Qa>> = {
  formulasV2: getFormulasV2Qa,
  plminusV2: getPlminusV2Qa,
  multidrillV2: getMultidrillV2Qa,
  dividedrillV2: getDividedrillV2Qa,
  leveldrillV2: getLeveldrillV2Qa,
}

/** Its questions are asked for by a saved request. */
export const isRemote = ({ exerciseMode }: { exerciseMode?: ExerciseMode }) =>
  ownEntry(requests, exerciseMode) !== undefined

/** The saved request goes to a server. One of them is answered by the device. */
export const asksServer = (config: SavedExercise) =>
  isRemote(config) && config.params?.apiName !== 'genQAFromFormulas'

/** A made exercise, and what the user should know of it. */
interface MadeExercise extends CalcOptions {
  notice?: string
}

const noticeOf = (missing: readonly string[] = []) =>
  missing.length > 0
    ? `“${missing.join('”“')}”在这样的位数和笔数下出不了题，已用其他口诀出题`
    : undefined

const NO_QUESTIONS = '没有生成题目，请调整设置后再试'
const NO_CONNECTION = '网络连接失败，请稍后再试'

/** Settings that lack a number can still give rows, but no answer to them. */
const isPlayable = ({ questions, answers, answers1 }: Qa) =>
  questions.length > 0 && ![...answers, ...answers1].includes('NaN')

/** The failure with a text for the user, in place of a program's own. */
function inWords(error: unknown): unknown {
  const text = error instanceof Error ? error.message : String(error)
  if (/\p{Script=Han}/u.test(text)) return error
  if (error instanceof ServerFailure) {
    return new ServerFailure(error.isLost ? NO_CONNECTION : NO_QUESTIONS, error)
  }
  console.error(error)
  return new Error(NO_QUESTIONS, { cause: error })
}

/**
 * Makes a playable exercise, with new questions each time, from a record that a screen has put
 * together or a server has kept. The record stays as it is. What can't be made fails with a sentence
 * for the user.
 */
export async function makeExercise(config: SavedExercise): Promise<MadeExercise> {
  try {
    if (isEndless(config)) throw new Error('无效参数')
    const data: ExerciseConfig = cloneDeep(config)
    const { missing, ...qa } = await (ownEntry(requests, data.exerciseMode) ?? getExerciseQa)(data)
    if (!isPlayable(qa)) throw new Error(NO_QUESTIONS)
    return { qa, title: getExerciseTitle(data), data, notice: noticeOf(missing) }
  } catch (error) {
    throw inWords(error)
  }
}
