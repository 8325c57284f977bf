/*
 * Describes the settings panel of the four kinds of 基本功 as data. Rows that several kinds share are
 * constants at the top, and `form` puts them together per kind. A kind's `value` is what ends up
 * in `calc`, and the `at` of its fields is a path inside the settings record named by `record`.
 * The kinds differ in how they keep the fewest digits from passing the most.
 */
import { iconOptions } from '@/components/abacuses/abacus/iconOptions'
import {
  duboquOption,
  readTopicModeOption,
  speedOption,
  topicOption,
} from '@/questions/types/listening'
import type { DrillLayout } from '../drill'
import type { BasicParams } from './settings'

/**
 * Lacks `at`, so each use adds the setting it writes, and may add its own lower limit.
 */
const length = { type: 'number', min: 1, max: 10, typed: true } as const
const shortest = { label: '最小位数', fields: [{ ...length, at: 'min' }] } as const
/**
 * The lower limit is read from the current settings: with a `min` of 4, a 3 entered here is stored
 * as 4. The shortest length therefore never gives way to this field.
 */
const longest = {
  label: '最大位数',
  fields: [{ ...length, at: 'max', min: ({ min }: { min: number }) => min }],
} as const

/**
 * Seconds, in tenths from 0.1 to 15.
 */
const stay = {
  type: 'number',
  at: 'duration',
  unit: '秒',
  min: 0.1,
  max: 15,
  step: 0.1,
  typed: true,
} as const

const topic = {
  label: '题目',
  fields: [{ type: 'list', at: 'topic', options: topicOption }],
} as const
const reading = { type: 'list', at: 'readTopicMode', options: readTopicModeOption } as const
const speed = {
  label: '读题速度',
  fields: [{ type: 'list', at: 'speed', options: speedOption }],
} as const

/**
 * Also without `at`; rows spread it and name their own switch, such as `isDisturb` or `duboqu`.
 */
const yesNo = { type: 'list', options: duboquOption } as const
const beads = { type: 'list', at: 'graph', options: iconOptions } as const

/**
 * A function, so each call hands out a new layout, though the shared rows inside it are the same
 * objects.
 */
export const form = (): DrillLayout<BasicParams> => ({
  label: '类型',
  kinds: [
    {
      name: '看数写数',
      value: 'timer',
      record: 'timer',
      rows: [
        {
          label: '最小位数',
          fields: [
            {
              ...length,
              at: 'min',
              // Both fields of this kind accept the full 1 to 10, and the one just changed moves
              // the other. Raising the fewest from 3 to 4 while the most is 3 makes the most 4.
              changed(numbers) {
                numbers.max = Math.max(numbers.min, numbers.max)
              },
            },
          ],
        },
        {
          label: '最大位数',
          fields: [
            {
              ...length,
              at: 'max',
              // The opposite pull: lowering the most from 3 to 2 takes a fewest of 3 down to 2.
              // That is why this kind does not use `longest`, whose limit would refuse the 2.
              changed(numbers) {
                numbers.min = Math.min(numbers.min, numbers.max)
              },
            },
          ],
        },
        { label: '停留时长', fields: [stay] },
        { label: '是否干扰', fields: [{ ...yesNo, at: 'isDisturb' }] },
      ],
    },
    {
      name: '听数写数',
      value: 'tingshuxieshu',
      record: 'tingshuxieshu',
      rows: [
        shortest,
        longest,
        topic,
        {
          label: '读题方式',
          fields: [
            reading,
            {
              type: 'note',
              // Repeats the text of the chosen reading mode after an asterisk; a value that is not
              // among the options leaves the asterisk alone.
              label: ({ readTopicMode }) =>
                `*${readTopicModeOption.find(({ value }) => value === readTopicMode)?.text ?? ''}`,
            },
          ],
        },
        speed,
      ],
    },
    {
      name: '听数拨珠',
      value: 'tingshubozhu',
      record: 'tingshubozhu',
      rows: [
        shortest,
        longest,
        topic,
        { label: '影像', fields: [beads, { ...yesNo, at: 'visibleGraph', label: '显示影像' }] },
        { label: '读题方式', fields: [reading] },
        speed,
        { label: '停留时间', fields: [stay] },
        { label: '读拨去', fields: [{ ...yesNo, at: 'duboqu' }] },
      ],
    },
    {
      name: '看珠写数',
      value: 'kanzhuxieshu',
      record: 'kanzhuxieshu',
      rows: [
        shortest,
        longest,
        { label: '算珠样式', fields: [beads] },
        { label: '是否闪动', fields: [{ ...yesNo, at: 'isFlicker' }] },
        { label: '停留时长', fields: [stay] },
      ],
    },
  ],
})
