/*
 * Lists the kinds of task a homework can hold, tying the `mode` stored in a task to the drill that
 * sets it up. `taskOf` takes an entry from here together with an open tab and builds the row to
 * save. The order of the list matters, as the tabs follow it, and `type` has to match what saved
 * tasks carry.
 */
import type { SelectedTaskRow } from '@/api/schoolTypes'
import type { Drill } from './drill'
import { basic } from './basic'
import { dbz } from './dbz'
import { drawbead } from './drawbead'
import { dividedrillV2 } from './dividedrillV2'
import { dsjj } from './dsjj'
import { formulas } from './formulas'
import { formulasV2 } from './formulasV2'
import { kszy } from './kszy'
import { leveldrill } from './leveldrill'
import { leveldrillV2 } from './leveldrillV2'
import { multidrillV2 } from './multidrillV2'
import { plminusV2 } from './plminusV2'
import { settopic } from './settopic'

export interface TaskKind {
  /** The `mode` of its tasks. */
  type: SelectedTaskRow['mode']
  /**
   * Also the title of a new task whose config has no `exerciseMode`, unless the tab was loaded
   * with a title.
   */
  title: string
  drill: Drill
}

/** What a homework can be made of, in the order of the tabs. */
export const TASK_KINDS: readonly TaskKind[] = [
  { type: 'zzct', title: '综合题型', drill: settopic },
  { type: 'kjct', title: '口诀出题', drill: formulas },
  { type: 'jbct', title: '级别出题', drill: leveldrill },
  { type: 'formulasV2', title: '口诀训练', drill: formulasV2 },
  { type: 'plminusV2', title: '加减综合', drill: plminusV2 },
  { type: 'multidrillV2', title: '乘算训练', drill: multidrillV2 },
  { type: 'dividedrillV2', title: '除算训练', drill: dividedrillV2 },
  { type: 'leveldrillV2', title: '级别训练', drill: leveldrillV2 },
  { type: 'basic', title: '基本功', drill: basic },
  { type: 'dsjj', title: '定数加减', drill: dsjj },
  { type: 'dbz', title: '百子训练', drill: dbz },
  { type: 'drawbead', title: '画珠训练', drill: drawbead },
  { type: 'kszy', title: '口述作业', drill: kszy },
]
