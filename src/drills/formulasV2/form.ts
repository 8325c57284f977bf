/*
 * Lays out a form whose formulas are ticked in an area above the rows and whose settings are built
 * into a request. Two settings decide which rows and fields are shown: `index` switches between
 * rows of one length and rows counted by length, and `formulaType` adds the fields that belong to
 * the old or the new type. The conditions are small predicates, so that fields and whole rows can
 * share and combine them.
 */
import { genFormulasParams } from '@/questions/requests/formulasV2'
import type { FormulasV2Params } from '@/questions/requests/formulasV2Params'
import type { DrillLayout } from '../drill'
import type { Role } from '../role'
import { LEVELS, MULTI_SORT } from '../options'
import { countFields, lengthField, strokesField } from './fields'
import FormulaGroups from './FormulaGroups.vue'

type Shown = (settings: FormulasV2Params) => boolean

const isAlike: Shown = ({ index }) => index === 0
const isCounted: Shown = ({ index }) => index === 1
/**
 * Exactly one of this and `isOld` holds, so of the two marks labelled 多档同数 just one is shown:
 * `sameNum` for the old type, `advance` for the new.
 */
const isNew: Shown = ({ formulaType }) => formulaType === 'new'
const isOld: Shown = (settings) => !isNew(settings)

/**
 * Stands in both the alike and the counted rows, and brings its own condition because the alike
 * row is shown for the old type too.
 */
const contrast = { type: 'mark', at: 'contrast', label: '同题对比', show: isNew } as const

/** The form of 口诀训练: the formulas stand in its area, the rows of a question below them. */
export function form(role: Role): DrillLayout<FormulasV2Params> {
  const typed = role === 'teacher'
  return {
    area: FormulaGroups,
    kinds: [
      {
        name: '口诀训练',
        build(count, settings) {
          // The message of this error is shown to the user as a warning, and no record is made.
          if (settings.tags.length === 0) throw new Error('请选择口诀子项')
          return genFormulasParams(count, settings)
        },
        rows: [
          {
            show: isAlike,
            fields: [
              { ...lengthField, at: 'digits', typed },
              { ...strokesField, at: 'strokes', typed },
              {
                type: 'mark',
                at: 'sameNum',
                label: '多档同数',
                options: [{ value: 0 }, { value: 1 }],
                show: isOld,
              },
              { type: 'mark', at: 'advance', label: '多档同数', show: isNew },
              contrast,
            ],
          },
          {
            columns: typed ? 2 : 3,
            show: isCounted,
            fields: countFields('param2', typed),
          },
          {
            // `advance` is the same value that the mark in the alike rows sets, so it carries over
            // when `index` changes.
            show: (settings) => isCounted(settings) && isNew(settings),
            fields: [
              { type: 'list', at: 'multiSort', label: '多笔排序', options: MULTI_SORT },
              { type: 'switch', at: 'advance', options: LEVELS },
              contrast,
            ],
          },
          {
            fields: [
              {
                type: 'select',
                at: 'index',
                side: 'left',
                placeholder: '请选择参数',
                options: [
                  { label: '参数1', value: 0 },
                  { label: '参数2', value: 1 },
                ],
              },
            ],
          },
        ],
      },
    ],
  }
}
