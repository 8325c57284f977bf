import { sum } from 'es-toolkit'
import type { SettopicParams } from '@/questions/generators/getExerciseQa'
import type { FormulasParams } from '@/questions/formulas/formulaExercise'
import { rowCounts, type RowCounts } from '@/questions/formulas/rowLengths'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import type { FormulasV2Params } from '@/questions/requests/formulasV2Params'
import type { LeveldrillV2Params } from '@/questions/requests/leveldrillV2'
import type { PlminusV2Params } from '@/questions/requests/plminusV2Params'
import type { ExerciseMode } from '@/questions/types/exerciseConfig'
import type { ArithmeticSource } from '@/questions/types/twins'
import { ownEntry } from '@/utils/ownEntry'
import type { Role } from './role'

/** What the display modes offer for the questions that a drill is set to ask. */
export interface DisplayRules {
  role: Role
  /** Sums have rows that can move and be pictured one by one, equations a written form. */
  questions?: 'sums' | 'equations'
  /** How many rows can get bead pictures. */
  mostStrokes: number
  /** 闪电算 can show two sums at once, and has all its distractions. */
  hasTwins: boolean
  /** A question of that many rows can't stand still. */
  mustScroll: boolean
  directionLabel: '滚动方向' | '是否滚动'
}

type Offer = Partial<Omit<DisplayRules, 'role'>>

const rowsIn = (digits?: RowCounts, longest?: number) => sum(rowCounts(digits, longest))

/** Longer sums are unreadable unless they scroll. */
export const mustScroll = (digits?: RowCounts) => rowsIn(digits) > 10

/** The most rows with bead pictures by level. 段位 has no limit. */
const strokesByLevel = { 1: 10, 2: 10, 3: 8, 4: 8, 5: 7, 6: 7, 7: 6, 8: 5, 9: 4, 10: 3 }
const levelStrokes = (level: number | string) => ownEntry(strokesByLevel, String(level)) ?? Infinity

type Paper = LeveldrillV2Params | LevelDrillParams

const isSpecial = ({ mode }: Paper) => mode === '级别专项' || mode === '能手专项'
/** Tells sums among the kinds of a level paper. */
export const isSum = (kind: string) => kind.includes('pl')

/** Where a paper mixes both, its sums decide. */
function paper(settings: Paper, mostStrokes: number): Offer {
  const kinds: readonly string[] = (isSpecial(settings) && settings.spacial) || []
  const hasSums = kinds.length === 0 || kinds.some(isSum)
  return { questions: hasSums ? 'sums' : 'equations', mostStrokes }
}

/** The first chosen kind of products or quotients. */
const equationKind = (settings: Paper) =>
  (isSpecial(settings) && settings.spacial?.find((kind) => !isSum(kind))) || false

function topic({ calc, plmin, multi }: SettopicParams): Offer {
  if (calc === '除算') return { questions: 'equations' }
  if (calc === '乘算') return multi?.mode === 'repeat' ? {} : { questions: 'equations' }
  return {
    questions: 'sums',
    mostStrokes: rowsIn(plmin?.digits),
    hasTwins: true,
    mustScroll: mustScroll(plmin?.digits),
    directionLabel: '滚动方向',
  }
}

/** The settings of the drills whose questions any display mode can show, where a rule reads them. */
interface Settings extends Record<ArithmeticSource, object> {
  plminusV2: PlminusV2Params
  formulasV2: FormulasV2Params
  leveldrillV2: LeveldrillV2Params
  settopic: SettopicParams
  formulas: FormulasParams
  leveldrill: LevelDrillParams
  expertdrill: LevelDrillParams
}

interface Source<Params> {
  offers(settings: Params, role: Role): Offer
  /** Without it there are no written equations. */
  isColumnRow?(settings: Params): boolean | string
}

const equations: Source<object> = {
  offers: () => ({ questions: 'equations' }),
  isColumnRow: () => true,
}

const sources: { [Mode in ArithmeticSource]: Source<Settings[Mode]> } = {
  plminusV2: {
    offers: ({ calc, uniformity, random }) => ({
      questions: 'sums',
      mostStrokes: rowsIn(ownEntry({ 均匀题型: uniformity, 随机题型: random }, calc)?.digits),
      hasTwins: true,
      directionLabel: '滚动方向',
    }),
  },
  formulasV2: {
    offers: ({ index, strokes, param2 }) => ({
      questions: 'sums',
      mostStrokes: index === 0 ? strokes : rowsIn(param2, 6),
      hasTwins: true,
    }),
  },
  multidrillV2: equations,
  dividedrillV2: equations,
  leveldrillV2: {
    offers: (settings) => paper(settings, levelStrokes(settings.level)),
    isColumnRow: equationKind,
  },
  settopic: {
    offers: topic,
    isColumnRow: (settings) => topic(settings).questions === 'equations',
  },
  formulas: {
    offers: ({ mode, params1, params2 }) => ({
      questions: 'sums',
      mostStrokes: mode === 'param1' ? params1.strokes : rowsIn(params2),
      hasTwins: true,
    }),
  },
  leveldrill: {
    offers: (settings, role) =>
      paper(settings, role === 'teacher' ? levelStrokes(settings.level) : 0),
    isColumnRow: equationKind,
  },
  expertdrill: { offers: (settings) => paper(settings, 15), isColumnRow: equationKind },
}

/** A drill that is being set up. */
interface SetUp {
  drill: { exerciseMode?: ExerciseMode }
  role: Role
  settings: object
}

const sourceOf = ({ drill }: Pick<SetUp, 'drill'>) =>
  ownEntry(sources, drill.exerciseMode) as Source<object> | undefined

export const displayRules = (open: SetUp): DisplayRules => ({
  role: open.role,
  mostStrokes: 0,
  hasTwins: false,
  mustScroll: false,
  directionLabel: '是否滚动',
  ...sourceOf(open)?.offers(open.settings, open.role),
})

/** Whether the questions are written equations; level papers tell by the name of a kind. */
export const isColumnRow = (open: Omit<SetUp, 'role'>) =>
  sourceOf(open)?.isColumnRow?.(open.settings) ?? false
