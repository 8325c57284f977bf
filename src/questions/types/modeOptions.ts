import type { CalcType } from './calcTypes'
import type { ChainOptions } from './chains'
import type { FlashOptions, ListenOptions, ScrollOptions, WrittenOptions } from './displayOptions'
import type { TingshubozhuOptions, TingshuxieshuOptions } from './listening'
import type { KanzhuxieshuOptions, TimerOptions } from './looking'

/** The settings of each practice mode: drills store them, and the mode reads them. */
export interface ModeOptions {
  lightningcal: FlashOptions
  listenheartcal: ListenOptions
  watchbeadcal: WrittenOptions
  watchheartcal: ScrollOptions
  marathon: ScrollOptions
  twins: {
    /** Seconds between two numbers. */
    speed: number
  }
  dsjj: ChainOptions
  dbz: ChainOptions
  tingshuxieshu: TingshuxieshuOptions
  tingshubozhu: TingshubozhuOptions
  kanzhuxieshu: KanzhuxieshuOptions
  drawbead: { duration: number }
  timer: TimerOptions
}

type NamesOf<Options> = Options extends object ? keyof Options : never
/** The name of any of them. */
export type OptionName = NamesOf<ModeOptions[CalcType]>

/** The options of one mode, as an exercise brings them: any may be missing, numbers may be texts. */
export type OptionsOf<Mode extends CalcType> = { [Name in keyof ModeOptions[Mode]]?: unknown }

/** The options of an exercise whose mode is not known. */
export type ExerciseOptions = { [Name in OptionName]?: unknown } & {
  /** An oral task has nothing else. */
  text?: unknown
  /** A contest can let the player choose one option, from the list that is called after it. */
  speedControl?: unknown
  speedControlParam?: unknown
  [list: `${string}List`]: unknown
}
