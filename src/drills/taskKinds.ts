import type { SelectedTaskRow } from '@/api/schoolTypes'
import type { Drill } from './drill'
import { formulasV2 } from './formulasV2'
import { kszy } from './kszy'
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
  { type: 'kszy', title: '口述作业', drill: kszy },
]
