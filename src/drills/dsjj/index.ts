/*
 * Describes a drill that repeatedly adds or subtracts one fixed number, by spreading the common
 * chain description and then putting its own title, fresh settings and form over it. The settings
 * hold separate numbers for the two signs, and the least start follows from those of `minus`.
 */
import type { DsjjOptions } from '@/questions/generators/chains'
import type { ChainOptions } from '@/questions/types/chains'
import { chainDrill, freshChain, number, operation, pace, presentation } from '../chains'
import { defineDrill } from '../drill'

type DsjjSettings = ChainOptions & Required<DsjjOptions>

/** What is subtracted must be there. */
const leastStart = ({ plminus, minus }: DsjjSettings) =>
  plminus === 'plus' ? 0 : minus.count * minus.destiny

export const dsjj = defineDrill<DsjjSettings>({
  ...chainDrill('dsjj'),
  title: '定数加减',
  // Subtraction begins at 1, because `leastStart` then asks for 1 × 1 = 1; addition may begin at
  // 0.
  fresh: () => ({
    ...freshChain(),
    plus: { destiny: 1, count: 1, startNumber: 0 },
    minus: { destiny: 1, count: 1, startNumber: 1 },
  }),
  // The least start is a function of the settings: subtracting 5 twelve times needs at least 60.
  form: (role) => ({
    kinds: [
      {
        name: '定数加减',
        rows: [
          { label: role === 'teacher' ? '类型' : undefined, fields: [presentation(role)] },
          { ...operation(role), divided: true },
          { label: '定数', fields: [{ ...number(role, 'destiny'), min: 1, max: 9999 }] },
          { label: '次数', fields: [{ ...number(role, 'count'), min: 1, max: 999 }] },
          {
            label: '起始数',
            fields: [{ ...number(role, 'startNumber'), min: leastStart, max: 999 }],
          },
          ...pace(role),
        ],
      },
    ],
  }),
})
