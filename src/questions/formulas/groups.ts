/*
 * Builds groups of abacus formulas from tables and predicates. Each formula passes firing a test
 * of digit and change, in which techniqueOf tells what technique a move needs, so the moves are
 * worked out, not listed by hand. Complements look at one rod; the groups over two rods reuse
 * their sign and technique and add what the next higher rod shows. The two groups around 100 are
 * built first, because other carrying and borrowing formulas name them as excluded.
 */
import { range } from 'es-toolkit'
import { techniqueOf, type Technique } from './beads'
import { firing, type FormulasGroup, type FormulasRule } from './rules'

/**
 * The moves predicate can only narrow: a move that isn't direct is left out even where it would be
 * admitted. From 4, +1 ends at 5 with the lower beads falling from 4 to 0, so it needs "five" and
 * is in no direct formula.
 */
const direct = (
  name: string,
  name2: string,
  label: string,
  moves: (digit: number, change: number) => boolean,
): FormulasRule => ({
  name,
  name2,
  label,
  rank: 1,
  inputF: firing(
    (digit, change) => techniqueOf(digit, change) === 'direct' && moves(digit, change),
  ),
})

export const directGroup: FormulasGroup = {
  name: '直加直减',
  label: ['09b'],
  formulas: [
    direct('0-4下珠', '0-4', '04b', (digit, change) => digit < 5 && digit + change < 5),
    direct('1-5上下珠', '1-5', '15b', (digit, change) =>
      digit < 5 ? change === 5 : Math.abs(change) <= 5,
    ),
    direct('6-9上下珠混合', '6-9', '69b', (digit, change) => {
      // Below 5 only changes from +6 up belong here; a rod that shows 5 is left to the formula
      // before.
      if (digit < 6) return digit < 5 && change > 5
      // From 6, -1 would end at 5 and is left out, while -5 and -6 stay. From 7 to 9, -5 is left
      // to the formula before.
      return digit === 6 && change < 0 ? change <= -5 : change !== -5
    }),
  ],
}

interface Complement {
  label: string
  symbol: 1 | -1
  technique: Technique
  /** Name of the group, with the formulas as sums and in words. */
  names: [sums: string, words: string]
  /** Name of the formula for a digit `k`: as a sum, in short words and in full. */
  wordings: ((k: number) => string)[]
}

/**
 * The check with satisfies keeps the keys, from which ComplementType is drawn. The wordings are
 * bare templates that take any digit; complementGroup drops formulas without moves, and with them
 * names such as "+7=+5--2".
 */
const complements = {
  t5: {
    label: '5p',
    symbol: 1,
    technique: 'five',
    names: ['5的组合', '满五加'],
    wordings: [
      (k) => `+${k}=+5-${5 - k}`,
      (k) => `加${k}下${10 - k}`,
      (k) => `加${k}下5去${5 - k}`,
    ],
  },
  b5: {
    label: '5m',
    symbol: -1,
    technique: 'five',
    names: ['5的分解', '破五减'],
    wordings: [
      (k) => `-${k}=+${5 - k}-5`,
      (k) => `减${k}上${10 - k}`,
      (k) => `减${k}上${5 - k}去5`,
    ],
  },
  t10: {
    label: '10p',
    symbol: 1,
    technique: 'ten',
    names: ['10的组合', '进位加'],
    wordings: [
      (k) => `+${k}=-${10 - k}+10`,
      (k) => `加${k}进1减${10 - k}`,
      (k) => `加${k}去${10 - k}进1`,
    ],
  },
  b10: {
    label: '10m',
    symbol: -1,
    technique: 'ten',
    names: ['10的分解', '退位减'],
    wordings: [
      (k) => `-${k}=-10+${10 - k}`,
      (k) => `减${k}退1加${10 - k}`,
      (k) => `减${k}退1还${10 - k}`,
    ],
  },
  t69: {
    label: '69p',
    symbol: 1,
    technique: 'sixToNine',
    names: ['6~9的组合', '破五进位加'],
    wordings: [
      (k) => `+${k}=+${k - 5}-5+10`,
      (k) => `加${k}进1上${k}`,
      (k) => `加${k}上${k - 5}去5进1`,
    ],
  },
  b69: {
    label: '69m',
    symbol: -1,
    technique: 'sixToNine',
    names: ['6~9的分解', '满五退位减'],
    wordings: [
      (k) => `-${k}=-10+5-${k - 5}`,
      (k) => `减${k}退1下${k}`,
      (k) => `减${k}退1下5去${k - 5}`,
    ],
  },
} satisfies Record<string, Complement>

export type ComplementType = keyof typeof complements

interface TwoRods {
  label: string
  name: string
  /** What the next higher rod shows. */
  above: number
  formulas: [name: string, subOrder: ComplementType][]
}

const twoRods = {
  t4050: {
    label: '4050p',
    name: '40进50',
    above: 4,
    formulas: [
      ['10的组合', 't10'],
      ['6-9的组合', 't69'],
    ],
  },
  b4050: {
    label: '4050m',
    name: '50退40',
    above: 5,
    formulas: [
      ['10的分解', 'b10'],
      ['6~9的分解', 'b69'],
    ],
  },
  // A blank tells these names from the ones above.
  t90100: {
    label: '90100p',
    name: '90进100',
    above: 9,
    formulas: [
      ['10 的组合', 't10'],
      ['6-9 的组合', 't69'],
    ],
  },
  b90100: {
    label: '90100m',
    name: '100退90',
    above: 0,
    formulas: [
      ['10 的分解', 'b10'],
      ['6~9 的分解', 'b69'],
    ],
  },
} satisfies Record<string, TwoRods>

/**
 * The moves themselves don't depend on the higher rod. That condition travels apart in preNumbers,
 * which lessonOf turns into the target's above.
 */
function twoRodGroup(type: keyof typeof twoRods, excludedFormulas?: readonly FormulasRule[]) {
  const { label, name, above, formulas }: TwoRods = twoRods[type]
  return {
    name,
    label: [label],
    formulas: formulas.map(([name, subOrder]): FormulasRule => {
      // This label hides the group's: a formula in the group "4050p" is labelled "10p" or "69p".
      const { label, symbol, technique } = complements[subOrder]
      return {
        name,
        name2: name,
        label,
        rank: 2,
        inputF: firing(
          (digit, change) => change * symbol > 0 && techniqueOf(digit, change) === technique,
        ),
        preNumbers: [above],
        excludedFormulas,
        cfg: { formulasType: type, symbol, subOrder },
      }
    }),
  }
}

const into100 = twoRodGroup('t90100')
const outOf100 = twoRodGroup('b90100')

/** The groups that close every teaching order. */
export const twoRodGroups: readonly FormulasGroup[] = [
  twoRodGroup('t4050', into100.formulas),
  twoRodGroup('b4050', outOf100.formulas),
  into100,
  outOf100,
]

/** The group of a complement, its formulas named as sums (0), in short words (1) or in full (2). */
export function complementGroup(type: ComplementType, wording: 0 | 1 | 2): FormulasGroup {
  const { label, symbol, technique, names, wordings }: Complement = complements[type]
  const formulas = range(1, 10).map((k): FormulasRule => {
    // The same in every wording, so "+7" labels a formula whatever its full name is in an order.
    const label = symbol > 0 ? `+${k}` : `-${k}`
    return {
      name: wordings[wording](k),
      name2: label,
      label,
      rank: 3,
      inputF: firing(
        (digit, change) => change === symbol * k && techniqueOf(digit, change) === technique,
      ),
      ...(technique !== 'five' && {
        excludedFormulas: (symbol > 0 ? into100 : outOf100).formulas,
      }),
      cfg: {
        formulasType: type,
        symbol,
        ...(type !== 'b10' && type !== 'b69' && { param1DigitsLimits: { 1: 2 } }),
      },
    }
  })
  // Digits that never need the technique go: "five" keeps 1 to 4, "sixToNine" 6 to 9, and "ten"
  // all nine. Both wordings in words share one group name.
  return {
    name: names[wording === 0 ? 0 : 1],
    label: [label],
    formulas: formulas.filter(({ inputF }) => inputF.length > 0),
  }
}
