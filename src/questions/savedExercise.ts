import type { FormulasParams } from './formulas/formulaExercise'
import type { DbzOptions, DsjjOptions } from './generators/chains'
import type { SettopicParams } from './generators/getExerciseQa'
import type { TwinsOptions } from './generators/twinSums'
import type { LevelDrillParams } from './levels/levelPapers'
import type { DividedrillV2Params } from './requests/dividedrillV2Params'
import type { FormulasV2Body } from './requests/formulasV2'
import type { LevelSettings } from './requests/leveldrillV2'
import type { MultidrillV2Params } from './requests/multidrillV2Params'
import type { PlminusV2Params } from './requests/plminusV2Params'
import type { DrillRequest } from './types/drillRequest'
import type { ExerciseConfig } from './types/exerciseConfig'
import type { ExerciseOptions } from './types/modeOptions'
import type { Source } from './types/sources'

/**
 * What each generator on the device makes its questions from. Stored sizes are bounded by their names:
 * see `questions/sizes.ts`.
 */
interface OnDevice {
  settopic: { params: SettopicParams }
  drawbead: { params: SettopicParams }
  formulas: { params: FormulasParams }
  leveldrill: { params: LevelDrillParams }
  expertdrill: { params: LevelDrillParams }
  basic: { options: ExerciseOptions }
  dbz: { options: ExerciseOptions & DbzOptions }
  dsjj: { options: ExerciseOptions & DsjjOptions }
  twins: { options: ExerciseOptions & TwinsOptions }
}

/** What the remote generator is asked with. The request holds the settings of its form. */
interface Remote {
  formulasV2: { params: DrillRequest<FormulasV2Body> }
  plminusV2: { params: DrillRequest<{ params: PlminusV2Params }> }
  multidrillV2: { params: DrillRequest<{ params: MultidrillV2Params }> }
  dividedrillV2: { params: DrillRequest<{ params: DividedrillV2Params }> }
  leveldrillV2: { params: DrillRequest<LevelSettings> }
}

type Sources = OnDevice & Remote

/**
 * The record from which an exercise can be made again and again. Homework and stages keep it; its
 * `exerciseMode` tells the type of the rest.
 */
export type SavedExercise<Mode extends Source = Source> = {
  [Name in Mode]: ExerciseConfig & Sources[Name] & { exerciseMode: Name }
}[Mode]
