import type { Component } from 'vue'
import type { Kind } from '@/components/form/kind'
import type { ExerciseConfig, ExerciseMode } from '@/questions/types/exerciseConfig'
import type { GameType } from '@/questions/types/gameTypes'
import type { DisplayModes } from './display'
import type { Role } from './role'

/** What is saved of an exercise; that of an oral task has its text alone. */
export type ExerciseRecord = Partial<ExerciseConfig>

/** What every exercise has beside its questions. */
export interface CommonSettings {
  gameType: GameType
  numberOfQuestion: number
  /** Minutes. */
  duration: number
  lifeNumbers: number
}

/** All that the user has set; rows and areas get it. */
export interface DrillState<Settings extends object = object> {
  readonly role: Role
  /** Name of the chosen kind. */
  kind: string
  settings: Settings
  /** None where the drill has no display modes. */
  display?: DisplayModes
  common: CommonSettings
  /** The title of the task that was loaded last, if it says more than its settings. */
  taskTitle: string
  /** What the text fields show, by the path of their value. */
  texts: Record<string, string>
}

export type DrillKind<Settings extends object> = Kind<Settings, DrillState<Settings>>

export interface DrillLayout<Settings extends object = object> {
  /** A single kind needs no choice. */
  kinds: readonly DrillKind<Settings>[]
  /** How many buttons a line has. */
  columns?: number
  /** The kinds are chosen in a radio row with this label, instead of by buttons. */
  label?: string
  /** With a line between the buttons and the rows. */
  divided?: boolean
  /** Stands above the rows, for what is no list of fields. Its property `state` is the `DrillState`. */
  area?: Component
  /** The address of a picture behind the rows. */
  card?: string
}

/** One drill, for the student who practises it and the teacher who sets it as a task. */
export interface Drill<Settings extends object = object> {
  /** The text on the title plate. */
  title: string
  /** The source of its questions. Without one, `config` gives the whole record. */
  exerciseMode?: ExerciseMode
  /** New settings, all numbers within their limits. */
  fresh(role: Role): Settings
  /** New settings of the display modes that its source has, where they differ from the usual ones. */
  display?(role: Role): DisplayModes
  form(role: Role): DrillLayout<Settings>
  /** The common settings that the user sets. */
  asks(settings: Settings, role: Role): readonly (keyof CommonSettings)[]
  /**
   * Its part of the exercise record, which wins over the common part; nothing after a warning. There
   * already are the request that the kind builds or else, beside display modes, the settings as
   * `params`. Without display modes it names the practice mode, and its settings are `options`.
   */
  config?(state: DrillState<Settings>): ExerciseRecord | undefined
  /** The settings in a saved exercise record. They come from outside. */
  read(data: ExerciseRecord): Partial<Settings> | undefined
  /** The lines under the title of a task. */
  summary(data: ExerciseRecord): readonly string[]
  /** The same settings always give the same single question. */
  isFixed?: boolean
}

/** A drill as all code sees it that knows none; only the type of its settings is left. */
export type DrillOf<Settings extends object> = Pick<Drill<Settings>, 'fresh'> & Drill

/** Checks a description against its settings. */
export const defineDrill = <Settings extends object>(drill: Drill<Settings>) =>
  drill as unknown as DrillOf<Settings>
