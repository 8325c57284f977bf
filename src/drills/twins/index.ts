/*
 * Defines the drill 一脑双算, with one kind and one form. Its settings are flat, and they travel as
 * the `options` of the exercise: `config` writes them there and `read` takes them back, so the two
 * have to agree on the place.
 */
import type { TwinsOptions } from '@/questions/generators/twinSums'
import type { ModeOptions } from '@/questions/types/modeOptions'
import card from '@/scenes/student/twins/bg_card.png'
import { defineDrill } from '../drill'

type TwinsSettings = TwinsOptions & ModeOptions['twins']

export const twins = defineDrill<TwinsSettings>({
  title: '一脑双算',
  exerciseMode: 'twins',
  // A function, so that every opened drill gets a record of its own.
  fresh: () => ({ min: 1, max: 1, mode: '0', strokes: 1, speed: 1 }),
  form: () => ({
    card,
    kinds: [
      {
        name: '一脑双算',
        rows: [
          {
            label: '最小位',
            fields: [
              { type: 'number', at: 'min', min: 1, max: 10 },
              { type: 'number', at: 'max', label: '最大位', min: ({ min }) => min, max: 10 },
              {
                type: 'list',
                at: 'mode',
                label: '小数点',
                options: [
                  { label: '整', value: '0' },
                  { label: '1', value: '1' },
                  { label: '2', value: '2' },
                ],
              },
            ],
          },
          {
            label: '笔数',
            fields: [{ type: 'number', at: 'strokes', min: 1, max: 9999, jumps: true }],
          },
          {
            label: '间隔速度',
            fields: [{ type: 'number', at: 'speed', min: 0.1, max: 15, step: 0.1 }],
          },
        ],
      },
    ],
  }),
  asks: () => [],
  // Spreads the settings into a new object, so later changes in the form don't reach a config
  // already handed out.
  config: ({ settings }) => ({
    calcType: 'twins',
    numberOfQuestion: 1,
    options: { ...settings },
  }),
  // Saved options may be absent or lack some values, hence the partial type.
  read: ({ options }) => options as Partial<TwinsSettings> | undefined,
  summary: () => [],
})
