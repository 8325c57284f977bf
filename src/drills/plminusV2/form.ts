import { range } from 'es-toolkit'
import {
  comprehensive,
  easyWrongMix,
  increaseSpeed,
  smallTraining,
} from '@/questions/requests/plminusV2'
import type { PlminusV2Params, RowsByLength } from '@/questions/requests/plminusV2Params'
import type { DrillLayout, Role } from '../drill'
import { LEVELS, MULTI_SORT, numbered } from '../options'
import {
  combinationsOf,
  drawCombinations,
  drawLongest,
  drawShortest,
  fewestRows,
  hasLength,
  lengthsDiffer,
  MIXED_BEADS,
  mostRows,
  NUMBER_LOOP,
  type ExtendDigit,
  type FallibleMix,
  type Span,
} from './settings'

type Limit<Rows> = (rows: Rows) => number

const MODES = numbered('综合', '连加', '连减', '加减')

const mode = { type: 'list', at: 'mode', label: '题型', options: MODES } as const
const multiSort = { type: 'list', at: 'multiSort', label: '多笔排序', options: MULTI_SORT } as const
const advance = { type: 'switch', at: 'advance', side: 'right', options: LEVELS } as const

/** How many rows of each length a question has. */
const counts = (min: number, max: number, typed: boolean) =>
  range(1, 13).map((length) => ({
    type: 'number' as const,
    at: `digits.digit${length}` as const,
    label: `${length}位`,
    unit: '笔',
    min,
    max,
    typed,
  }))

/** The counts of the lengths between the shortest and the longest. */
const countsInRange = (typed: boolean) =>
  counts(1, 50, typed).map((field, index) => ({
    ...field,
    show: (rows: RowsByLength) => hasLength(rows, index + 1),
  }))

const number = { type: 'number', unit: '位' } as const

/** The shortest and the longest length, which stay close together. */
const lengths = <Rows extends RowsByLength>(
  typed: boolean,
  least: number,
  span: Span<Rows>,
  { most, leastLongest }: { most?: Limit<Rows>; leastLongest?: Limit<Rows> } = {},
) => [
  {
    ...number,
    at: 'mindigits' as const,
    label: '最小',
    min: least,
    max: most ?? 12,
    typed,
    changed: drawLongest(span),
  },
  {
    ...number,
    at: 'maxdigits' as const,
    label: '最大',
    min: leastLongest ?? least,
    max: 12,
    typed,
    changed: drawShortest(span),
  },
]

const total = (typed: boolean) => ({
  ...number,
  at: 'strokes' as const,
  label: '共',
  unit: '笔',
  min: fewestRows,
  max: mostRows,
  typed,
})

/** The form of 加减综合. A student uses the buttons of most steppers, a teacher also types. */
export function form(role: Role): DrillLayout<PlminusV2Params> {
  const isTab = role === 'teacher'
  const columns = isTab ? 2 : 3

  const mixedRows = [
    {
      fields: [
        mode,
        multiSort,
        {
          type: 'list' as const,
          at: 'multiNum' as const,
          label: '多档设数',
          options: numbered('随机设数', '多档同数', '个位为0', '中档为0', '首档后0'),
        },
        advance,
      ],
    },
    { columns, divided: true, fields: counts(0, 200, isTab) },
  ]

  /** 多十少十 needs lengths that are closer. */
  const mixSpan = ({ option }: FallibleMix) => (option === 3 ? 2 : 4)
  const leastLongest = [3, 4, 2]
  const mixLengths = [
    ...lengths(isTab, 1, mixSpan, {
      most: (mix) => mix.maxdigits,
      leastLongest: ({ option }) => leastLongest[option - 1],
    }),
    total(isTab),
  ]
  const hasOption =
    (...options: number[]) =>
    ({ option }: { option: number }) =>
      options.includes(option)

  const added = [
    {
      type: 'number' as const,
      at: 'gradeNum' as const,
      label: '档数',
      min: 0,
      max: 9,
      typed: isTab,
      show: hasOption(3),
    },
    {
      type: 'number' as const,
      at: 'addNum' as const,
      label: '添数',
      min: ({ option }: ExtendDigit) => (option === 1 ? 1 : 0),
      max: 9,
      typed: isTab,
    },
  ]
  const sameDigits = { type: 'mark', at: 'multiple', label: '多档同数' } as const
  const speedRows = countsInRange(false)

  return {
    columns: 5,
    kinds: [
      {
        name: '均匀题型',
        record: 'uniformity',
        build: (count, settings) => comprehensive(1, count, settings),
        rows: mixedRows,
      },
      {
        name: '随机题型',
        record: 'random',
        build: (count, settings) => comprehensive(2, count, settings),
        rows: mixedRows,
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
              ...lengths(isTab, 0, 4),
              { ...number, at: 'decimal', label: '小数', min: 0, max: 6, typed: isTab },
              total(isTab),
              ...countsInRange(isTab),
            ],
          },
        ],
      },
      {
        name: '易错易混',
        record: 'fallibleMix',
        build: easyWrongMix,
        rows: [
          {
            fields: [
              {
                type: 'radio',
                at: 'option',
                options: numbered('连续进位', '连续退位', '多十少十', '易混动珠'),
                changed(mix) {
                  if (mix.option === MIXED_BEADS) return
                  mix.maxdigits = leastLongest[mix.option - 1]
                  drawShortest(mixSpan)(mix)
                },
              },
            ],
          },
          {
            columns,
            divided: true,
            show: hasOption(1, 2),
            fields: [...mixLengths, multiSort, ...countsInRange(true)],
          },
          {
            divided: true,
            show: hasOption(3),
            fields: [
              { type: 'radio', at: 'pattern', label: '题型', options: numbered('多十', '少十') },
            ],
          },
          {
            columns: 2,
            show: hasOption(3),
            fields: [...mixLengths, ...countsInRange(isTab)],
          },
          {
            label: '笔数',
            divided: true,
            show: hasOption(MIXED_BEADS),
            fields: [
              {
                type: 'radio',
                at: 'strokeCount',
                options: [
                  { label: '2笔', value: 2 },
                  { label: '3笔', value: 3 },
                ],
                changed: drawCombinations,
              },
            ],
          },
          {
            label: '类型',
            show: hasOption(MIXED_BEADS),
            fields: [
              {
                type: 'radio',
                at: 'type',
                options: numbered('相同', '互补'),
                changed: drawCombinations,
              },
            ],
          },
          {
            label: '组合',
            show: ({ option, strokeCount }) => option === MIXED_BEADS && strokeCount === 2,
            fields: [{ type: 'ticks', at: 'group', options: combinationsOf, mayBeEmpty: true }],
          },
        ],
      },
      {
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
                  if (speed.option !== NUMBER_LOOP) speed.addNum = speed.option === 1 ? 1 : 0
                },
              },
            ],
          },
          {
            columns,
            divided: true,
            show: hasOption(1, 2, 3),
            fields: [
              ...lengths(isTab, 1, 2),
              ...(isTab
                ? [...speedRows, total(isTab), ...added]
                : [total(isTab), ...added, ...speedRows]),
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
      },
    ],
  }
}
