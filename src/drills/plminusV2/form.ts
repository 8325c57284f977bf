/*
 * Lays out the five kinds of the drill for a role, each with its own record in the settings and
 * its own request builder. The first two kinds share their rows, and the last two come from
 * functions of their own. The role changes the number of columns and whether steppers can be typed
 * into, not which kinds there are.
 */
import { comprehensive, smallTraining } from '@/questions/requests/plminusV2'
import type { PlminusV2Params } from '@/questions/requests/plminusV2Params'
import type { DrillLayout } from '../drill'
import type { Role } from '../role'
import { numbered, rowCountFields } from '../options'
import { extendDigit } from './extendDigit'
import { fallibleMix } from './fallibleMix'
import { advance, countsInRange, lengthFields, mode, multiSort, total } from './fields'

const multiNum = {
  type: 'list',
  at: 'multiNum',
  label: '多档设数',
  options: numbered('随机设数', '多档同数', '个位为0', '中档为0', '首档后0'),
} as const

/** A student uses the buttons of most steppers, a teacher also types. */
export function form(role: Role): DrillLayout<PlminusV2Params> {
  const isTab = role === 'teacher'
  const columns = isTab ? 2 : 3
  // One array serves two kinds: the paths in it are resolved against the record of the chosen
  // kind, so their values stay apart.
  const rows = [
    { fields: [mode, multiSort, multiNum, advance] },
    { columns, divided: true, fields: rowCountFields({ min: 0, max: 200, typed: isTab }) },
  ]
  // The first kind is the one a new drill opens with, so its name has to match `calc` in
  // `freshPlminus`. Names are also what saved tasks store; an unknown one falls back to the first
  // kind.
  return {
    columns: 5,
    kinds: [
      {
        name: '均匀题型',
        record: 'uniformity',
        rows,
        build: (count, settings) => comprehensive(1, count, settings),
      },
      {
        name: '随机题型',
        record: 'random',
        rows,
        build: (count, settings) => comprehensive(2, count, settings),
      },
      {
        name: '小数训练',
        record: 'decimal',
        build: smallTraining,
        rows: [
          {
            fields: [
              mode,
              multiSort,
              { type: 'list', at: 'numCode', label: '数码', options: numbered('均匀', '随机') },
              advance,
            ],
          },
          {
            columns,
            divided: true,
            fields: [
              ...lengthFields({ typed: isTab, least: 0, span: 4 }),
              {
                type: 'number',
                at: 'decimal',
                label: '小数',
                unit: '位',
                min: 0,
                max: 6,
                typed: isTab,
              },
              total(isTab),
              ...countsInRange(isTab),
            ],
          },
        ],
      },
      fallibleMix(isTab),
      extendDigit(isTab),
    ],
  }
}
