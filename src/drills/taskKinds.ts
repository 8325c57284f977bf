import type { SelectedTaskRow } from '@/api/schoolTypes'
import type { Drill } from './drill'
import { dividedrillV2 } from './dividedrillV2'
import { formulasV2 } from './formulasV2'
import { kszy } from './kszy'
import { multidrillV2 } from './multidrillV2'
import { plminusV2 } from './plminusV2'

export interface TaskKind {
  /** The `mode` of its tasks. */
  type: SelectedTaskRow['mode']
  title: string
  drill: Drill
}

/** What a homework can be made of, in the order of the tabs. */
export const TASK_KINDS: readonly TaskKind[] = [
  { type: 'formulasV2', title: '口诀训练', drill: formulasV2 },
  { type: 'plminusV2', title: '加减综合', drill: plminusV2 },
  { type: 'multidrillV2', title: '乘算训练', drill: multidrillV2 },
  { type: 'dividedrillV2', title: '除算训练', drill: dividedrillV2 },
  { type: 'kszy', title: '口述作业', drill: kszy },
]
