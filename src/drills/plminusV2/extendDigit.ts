/*
 * Describes the form of one kind of drill, whose `option` decides what the rest of the form shows.
 * Options 1 to 3 work with lengths and row counts, while option 4 swaps these for a typed list of
 * numbers and its loop settings. The fields read and write the `extendDigit` record, and
 * `increaseSpeed` turns the settings into a request.
 */
import { increaseSpeed } from '@/questions/requests/plminusV2'
import type { PlminusV2Params } from '@/questions/requests/plminusV2Params'
import type { DrillKind } from '../drill'
import { numbered } from '../options'
import { countsInRange, hasOption, lengthFields, multiSort, total } from './fields'
import { lengthsDiffer, NUMBER_LOOP, type ExtendDigit } from './settings'

/** How many digits an option adds at least. */
const leastAdded = ({ option }: ExtendDigit) => (option === 1 ? 1 : 0)

export function extendDigit(isTab: boolean): DrillKind<PlminusV2Params> {
  const added = { type: 'number', max: 9, typed: isTab } as const
  const totals = [
    total(isTab),
    { ...added, at: 'gradeNum' as const, label: '档数', min: 0, show: hasOption(3) },
    { ...added, at: 'addNum' as const, label: '添数', min: leastAdded },
  ]
  // These counts keep to the buttons for a teacher too, unlike the lengths and totals, which
  // follow `isTab`.
  const counts = countsInRange(false)
  const sameDigits = { type: 'mark', at: 'multiple', label: '多档同数' } as const

  return {
    name: '扩位提速',
    record: 'extendDigit',
    build: increaseSpeed,
    rows: [
      {
        fields: [
          {
            type: 'radio',
            at: 'option',
            options: numbered('首档添数', '尾档添数', '中间添数', '定数循环'),
            changed(speed) {
              // The new option is already stored when this runs. Going from option 2 to 1 lifts
              // `addNum` from 0 to 1, and going back resets it to 0. The number loop leaves it
              // alone.
              if (speed.option !== NUMBER_LOOP) speed.addNum = leastAdded(speed)
            },
          },
        ],
      },
      {
        columns: isTab ? 2 : 3,
        divided: true,
        show: hasOption(1, 2, 3),
        fields: [
          ...lengthFields({ typed: isTab, least: 1, span: 2 }),
          ...(isTab ? [...counts, ...totals] : [...totals, ...counts]),
        ],
      },
      {
        show: (speed) => speed.option !== NUMBER_LOOP && lengthsDiffer(speed),
        fields: isTab ? [sameDigits, multiSort] : [multiSort, { ...sameDigits, side: 'right' }],
      },
      {
        label: '数组',
        divided: true,
        show: hasOption(NUMBER_LOOP),
        fields: [
          {
            type: 'text',
            at: 'array',
            placeholder: '可输入任意一组数，数与数之间用逗号隔开',
            clean: (typed) => typed.replace(/，/g, ',').replace(/[^0-9,]/g, ''),
            // Dropping empty parts lets a comma be typed before its number: "12,34,,05" stays as
            // shown but is stored as "12", "34", "05". The parts remain texts, so leading zeros
            // survive.
            parse: (shown) => shown.split(',').filter(Boolean),
            format: (numbers) => (numbers as string[]).join(','),
          },
        ],
      },
      {
        label: '循环',
        show: hasOption(NUMBER_LOOP),
        fields: [{ type: 'number', at: 'loop', unit: '次', min: 1, max: 50 }],
      },
      {
        label: '题型',
        show: hasOption(NUMBER_LOOP),
        fields: [{ type: 'list', at: 'mode', options: numbered('综合', '连加', '加减') }],
      },
      {
        label: '类型',
        show: hasOption(NUMBER_LOOP),
        fields: [{ type: 'radio', at: 'type', options: numbered('随机排序', '数组顺序排序') }],
      },
    ],
  }
}
