import { ownEntry } from '@/utils/ownEntry'
import type { ExerciseConfig, ExerciseMode } from '../types/exerciseConfig'
import type { Qa } from '../types/qa'
import { toText, type Cell, type ItemConverter, type SetQuestion } from './item'
import { convertQAMultidrillV2, convertQARide } from './products'
import { convertQADividerdrillV2, convertQADivision } from './quotients'
import { convertQA, convertQAFormulasV2, convertQAPlminusV2 } from './sums'

/** The kinds of a contest's level papers by `spacial`, which counts only as a number. */
const levelKinds = new Map<unknown, ItemConverter<never>>([
  [0, convertQA],
  [1, convertQA],
  [2, convertQARide],
  [3, convertQADivision],
])

const convertQALeveldrillV3: ItemConverter<never> = (item, config) =>
  levelKinds.get(config.params?.data?.spacial)?.(item, config) ?? []

const convertQaBasic: ItemConverter<{ number: Cell }> = ({ number }) => [
  { question: [toText(number)] },
]

const converters: Partial<Record<ExerciseMode, ItemConverter<never>>> = {
  plminus: convertQAPlminusV2,
  plminusV2: convertQAPlminusV2,
  formulas: convertQAFormulasV2,
  formulasV2: convertQAFormulasV2,
  multidrill: convertQAMultidrillV2,
  multidrillV2: convertQAMultidrillV2,
  dividedrill: convertQADividerdrillV2,
  dividedrillV2: convertQADividerdrillV2,
  leveldrill: convertQALeveldrillV3,
  leveldrillV2: convertQALeveldrillV3,
  basic: convertQaBasic,
}

export const isKnownSource = (exerciseMode: unknown) =>
  ownEntry(converters, exerciseMode) !== undefined

/**
 * The questions that one generated item gives in an exercise. Its shape is the one that the
 * exercise's source sends; an unknown source gives none.
 */
export const questionsOf = (item: unknown, config: ExerciseConfig): SetQuestion[] =>
  ownEntry(converters, config.exerciseMode)?.(item as never, config) ?? []

export const questionSet = (made: readonly SetQuestion[]) =>
  ({
    questions: made.map(({ question }) => question),
    answers: made.flatMap(({ answer }) => answer ?? []),
    qaInfo: made.flatMap(({ info }) => info ?? []),
  }) satisfies Partial<Qa>
