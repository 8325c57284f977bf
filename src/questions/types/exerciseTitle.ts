import { ownEntry } from '@/utils/ownEntry'
import { displayTypes, modeLabel } from './calcTypes'
import type { ExerciseConfig } from './exerciseConfig'
import type { Source } from './sources'
import { authTwins, isArithmetic } from './twins'

type Parts = (config: ExerciseConfig) => (string | undefined)[]

/** The highest level has a name in place of a number. A saved paper may have lost its level. */
export function levelName(level?: string | number) {
  if (!level) return undefined
  return level === '段位' ? level : `${level}级`
}

const paper = (settings?: { mode?: string; level?: string | number } | null) => [
  settings?.mode,
  levelName(settings?.level),
]

/** What an exercise is called after, by the source of its questions. */
const sources: Record<Source, Parts> = {
  settopic: ({ params }) => ['综合题型', params?.calc],
  formulas: () => ['口诀出题'],
  leveldrill: ({ params }) => ['级别出题', ...paper(params)],
  expertdrill: ({ params }) => ['能手出题', ...paper(params)],
  basic: (config) => ['基本功', modeLabel(config)],
  dsjj: (config) => [modeLabel(config)],
  dbz: (config) => [modeLabel(config)],
  twins: (config) => [modeLabel(config)],
  drawbead: (config) => [modeLabel(config)],
  formulasV2: () => ['口诀训练'],
  plminusV2: ({ params }) => ['加减综合', params?.calsName],
  multidrillV2: ({ params }) => ['乘算训练', params?.calsName],
  dividedrillV2: ({ params }) => ['除算训练', params?.calsName],
  leveldrillV2: ({ params }) => ['级别训练', ...paper(params?.apiParams?.data)],
}

/** The title of an exercise, such as "综合题型 · 加减算 · 闪电算 · 一脑双算". */
export function getExerciseTitle(config: ExerciseConfig): string {
  const source = ownEntry(sources, config.exerciseMode)?.(config) ?? []
  const display = isArithmetic(config) && ownEntry(displayTypes, config.calcType)?.label
  return [...source, display, authTwins(config) && '一脑双算'].filter(Boolean).join(' · ')
}
