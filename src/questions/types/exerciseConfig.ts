import type { CalcType } from './calcTypes'
import type { DrillRequest } from './drillRequest'
import type { GameType } from './gameTypes'
import type { ExerciseOptions } from './modeOptions'
import type { Source } from './sources'

/** Where the questions come from. Only contest rows use the last three. */
export type ExerciseMode = Source | 'plminus' | 'multidrill' | 'dividedrill'

/**
 * What is looked up of the question source's parameters while an exercise is played. `SavedExercise`
 * has them all, by `exerciseMode`.
 */
export interface ExerciseParams extends Partial<DrillRequest> {
  /** Chosen calculation, such as "乘算". */
  calc?: string
  /** Kind of a level paper, such as "级别鉴定". */
  mode?: string
  level?: string | number
  /** Level rows of a contest: 0 or 1 are sums, 2 products, 3 quotients. */
  data?: { spacial?: number }
}

/**
 * How one exercise is played. What its source does not set is absent. Servers may send codes that
 * this version does not know yet: look them up with `ownEntry`.
 */
export interface ExerciseConfig {
  exerciseMode: ExerciseMode
  calcType: CalcType
  gameType?: GameType
  numberOfQuestion?: number
  /** Minutes. */
  duration?: number
  lifeNumbers?: number
  options?: ExerciseOptions
  params?: ExerciseParams
  /** Products and quotients stand as written work; some sources store a kind's name for true. */
  isColumnRow?: boolean | string
  /** Several factors in a row. */
  isRepeatMulti?: boolean
  /** The abacus of a published homework. */
  abacusConfig?: {
    abacusFinger: string
    abacusStyle: string
    abacusSpeed: string
    abacusMulti: string
  }
}
