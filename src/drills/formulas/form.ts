/*
 * Builds the form in which formulas are ticked by group and the rows of their sums are sized. The
 * chosen group decides which ticks are offered, and `mode` decides whether the rows share one
 * length from `params1` or are counted by length from `params2`. `canRepeat` is shared with the
 * drill's `config`, so that the repeat field is shown under the same condition as its value is
 * saved.
 */
import { getFormulas, type FormulasParams } from '@/questions/formulas/formulaExercise'
import type { DrillLayout } from '../drill'
import { countFields, lengthField, strokesField } from '../formulasV2/fields'
import { named } from '../options'

/** Their formulas need two rods, or are many at once: no digit can be repeated. */
const WITHOUT_REPEATS = ['40进50', '50退40', '90进100', '100退90', '综合口诀']

const isAlike = ({ mode }: FormulasParams) => mode === 'param1'

/**
 * With one digit there is nothing to repeat, so two digits can qualify, while '40进50' is refused
 * at whatever length.
 */
export const canRepeat = (settings: FormulasParams) =>
  isAlike(settings) &&
  settings.params1.digits > 1 &&
  !WITHOUT_REPEATS.includes(settings.formulasGroup)

/**
 * Uses the order in the settings, so a loaded task offers the groups of its own order.
 */
const groupsOf = ({ order }: FormulasParams) => getFormulas(order)

export const form = (): DrillLayout<FormulasParams> => ({
  kinds: [
    {
      name: '口诀出题',
      rows: [
        {
          label: '口诀分类',
          fields: [
            {
              type: 'select',
              at: 'formulasGroup',
              placeholder: '请选择口诀分类',
              options: (settings: FormulasParams) =>
                named(...groupsOf(settings).map(({ name }) => name)),
              // The ticks name children of the previous group. Left in place, they would be saved
              // without being offered as ticks here.
              changed: (settings: FormulasParams) => void (settings.formulasSelected = []),
            },
          ],
        },
        {
          label: '口诀子类',
          fields: [
            {
              type: 'ticks',
              at: 'formulasSelected',
              mayBeEmpty: true,
              options: (settings: FormulasParams) => {
                // A group name that this order lacks gives an empty list instead of an error.
                const group = groupsOf(settings).find(({ name }) => name === settings.formulasGroup)
                return named(...(group?.children ?? []))
              },
            },
          ],
        },
        {
          label: '参数',
          fields: [
            {
              type: 'radio',
              at: 'mode',
              options: [
                { label: '参数1', value: 'param1' },
                { label: '参数2', value: 'param2' },
              ],
            },
          ],
        },
        { show: isAlike, fields: [{ ...lengthField, at: 'params1.digits', typed: true }] },
        { show: isAlike, fields: [{ ...strokesField, at: 'params1.strokes', typed: true }] },
        {
          show: canRepeat,
          fields: [
            {
              type: 'list',
              at: 'sameNum',
              unit: '多档同数',
              options: [
                { label: '否', value: 0 },
                { label: '是', value: 1 },
              ],
            },
          ],
        },
        {
          columns: 2,
          show: (settings: FormulasParams) => !isAlike(settings),
          fields: countFields('params2', true),
        },
      ],
    },
  ],
})
