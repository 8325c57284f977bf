import { defineDrill } from '../drill'
import { gameLabel, linesOf } from '../savedRequest'
import {
  allowsQuestions,
  freshTopic,
  keepFirstRow,
  type Sums,
  type Topic,
} from '../settopic/settings'
import { sumRows } from '../settopic/sums'

const LONGEST = 10
/** Longer rows don't lengthen the first number: the abacuses end at 13 rods. */
const LONGEST_COUNTED = 8

/** Kept with the settings, but without effect: the decimals of a row follow from 小数点 alone. */
const decimalCounts = (typed: boolean) =>
  ([1, 2] as const).map((places) => ({
    type: 'number' as const,
    at: `frac.digits.digit${places}` as const,
    unit: `个${places}位小数`,
    min: 0,
    max: 500,
    typed,
    show: ({ frac }: Sums) => Number(frac.mode) >= places,
  }))

/** Running totals are set on abacuses. The student practises one question at a time. */
export const drawbead = defineDrill<Topic>({
  title: '画珠训练',
  exerciseMode: 'drawbead',
  fresh: (role) =>
    freshTopic({ calc: '加减算', rows: role === 'teacher' ? 0 : 2, longest: LONGEST }),
  form(role) {
    const isTab = role === 'teacher'
    const more = decimalCounts(isTab)
    return {
      kinds: [
        {
          name: '加减算',
          record: 'plmin',
          // A student chooses the length of the first number freely, and is told when it is short.
          settle: isTab ? (sums) => keepFirstRow(sums, LONGEST_COUNTED) : undefined,
          rows: sumRows({ isTab, most: isTab ? 200 : 500, longest: LONGEST, more }),
        },
      ],
    }
  },
  asks: (_, role) => (role === 'teacher' ? ['numberOfQuestion'] : []),
  config({ settings, role }) {
    if (!allowsQuestions(settings)) return undefined
    return {
      calcType: 'drawbead',
      options: { duration: 0 },
      params: settings,
      ...(role === 'student' && { numberOfQuestion: 1 }),
    }
  },
  read: ({ params }) => params as Partial<Topic> | undefined,
  summary: (data) => linesOf(data.params?.calc, gameLabel(data)),
})
