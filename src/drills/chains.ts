/*
 * Supplies the parts that 打百子 and 定数加减 share: the common defaults, builders for form fields, and
 * the half of the drill description that turns settings into a saved task and a summary. The
 * builders take the role, since teachers get labelled rows and typed numbers where students get
 * buttons. A drill spreads `chainDrill` into its own description and adds title, fresh settings
 * and form.
 */
import type { Option } from '@/components/form/field'
import {
  bMenu,
  NtypeFormal,
  plminusOption,
  speedList,
  type ChainOptions,
} from '@/questions/types/chains'
import { ownEntry } from '@/utils/ownEntry'
import type { ExerciseRecord } from './drill'
import type { Role } from './role'
import { linesOf, modeLabel } from './savedRequest'

/* What the drills of one long chain have in common: 打百子 and 定数加减. */

export const freshChain = (): ChainOptions => ({
  bType: 'td',
  plminus: 'plus',
  duration: 0.8,
  intervalDuration: 0.2,
  speed: 'middle',
})

/**
 * Uses `alias` as the label, both on the form and in the summary.
 */
const operations = plminusOption.map(({ alias, value }) => ({ label: alias, value }))

/** Teachers choose in rows with a label, students by buttons. */
export const choice = <Path extends string>(role: Role, at: Path, options: readonly Option[]) =>
  ({ type: role === 'teacher' ? 'radio' : 'buttons', at, options }) as const

export const presentation = (role: Role) => choice(role, 'bType', bMenu)

export const operation = (role: Role) => ({
  label: '加减',
  fields: [choice(role, 'plminus', operations)],
})

/** A number of the chosen operation; each operation has its own. */
export const number = <Name extends string>(role: Role, name: Name) =>
  ({
    type: 'number',
    // The path is worked out from the current settings: `start` writes to `minus.start` while
    // `plminus` is `minus`. Switching the operation thus shows the other set of numbers and leaves
    // the first untouched.
    at: ({ plminus }: ChainOptions) => `${plminus}.${name}` as const,
    jumps: true,
    typed: role === 'teacher',
  }) as const

/**
 * `td` is the heard form; any other `bType` counts as seen.
 */
const isHeard = ({ bType }: ChainOptions) => bType === 'td'
const isSeen = (settings: ChainOptions) => !isHeard(settings)

/**
 * A heard chain is paced by a speed, a seen one by seconds. Teachers get the interval as a row of
 * its own, and `intervalShows` decides when it appears. Students get it beside the stay in one
 * row, so the argument has no effect for them.
 */
export function pace(role: Role, intervalShows = isSeen) {
  const seconds = {
    type: 'number',
    unit: '秒',
    min: 0.1,
    max: 15,
    step: 0.1,
    typed: role === 'teacher',
  } as const
  const stay = { ...seconds, at: 'duration' } as const
  const interval = { ...seconds, at: 'intervalDuration' } as const
  const speed = { type: 'list', at: 'speed', options: speedList } as const
  return [
    { label: '速度', show: isHeard, fields: [speed] },
    ...(role === 'teacher'
      ? [
          { label: '停留时间', show: isSeen, fields: [stay] },
          { label: '间隔时长', show: intervalShows, fields: [interval] },
        ]
      : [
          {
            label: '停留时间',
            show: isSeen,
            fields: [stay, { ...interval, label: '间隔时长' }],
          },
        ]),
  ]
}

/**
 * Undefined for a value that is not on offer, which leaves its line out of the summary.
 */
const labelOf = (options: readonly Option[], value: unknown) =>
  options.find((option) => option.value === value)?.label

/** The part of their description that does not depend on the numbers. */
export const chainDrill = (mode: 'dbz' | 'dsjj') => ({
  exerciseMode: mode,
  isFixed: true,
  // No common setting is asked for, so the number of questions cannot be chosen; `config` fixes it
  // at one.
  asks: () => [],
  // The copy is one level deep: nested records such as `plus` and `minus` are still those of the
  // settings.
  config: ({ settings }: { settings: ChainOptions }): ExerciseRecord => ({
    calcType: mode,
    numberOfQuestion: 1,
    options: { ...settings },
  }),
  // The cast checks nothing; saved options are passed on as they are, including choices that do
  // not exist.
  read: ({ options }: ExerciseRecord) => options as Partial<ChainOptions> | undefined,
  summary: (data: ExerciseRecord) =>
    linesOf(
      modeLabel(data),
      labelOf(bMenu, data.options?.bType),
      ownEntry(NtypeFormal, data.options?.nType)?.label,
      labelOf(operations, data.options?.plminus),
    ),
})
