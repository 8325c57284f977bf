import { ownEntry } from '@/utils/ownEntry'
import { toast } from '@/utils/toast'
import { isSum } from '../displayRules'
import { named } from '../options'

/** Level papers: the whole one, or questions of chosen kinds. */
export const LEVEL_MODES = named('级别鉴定', '级别专项')

export const isSpecial = ({ mode }: { mode: string }) => mode.endsWith('专项')

/** In the order in which harder levels add them. */
const KINDS = [
  { label: '加法', value: 'plus' },
  { label: '加减', value: 'plmin' },
  { label: '乘法', value: 'multi' },
  { label: '除法', value: 'divis' },
]

/** How many kinds a level offers. What is not listed has all of them. */
export type KindCounts = { readonly [level: string]: number }

export const kindCounts: KindCounts = { 6: 3, 7: 2, 8: 2, 9: 2, 10: 2 }

/** The kinds of questions that a level's paper has. */
export const kindsAt = (level: string | number, counts = kindCounts) =>
  KINDS.slice(0, ownEntry(counts, String(level)))

/** Sums don't go with products and quotients: the kind that was ticked last decides. */
export const combinedKinds = <Kind extends string>(kinds: readonly Kind[]) =>
  kinds.filter((kind) => isSum(kind) === isSum(kinds[kinds.length - 1]))

interface Paper {
  level: string | number
  spacial?: string[]
}

/** Ticks kinds of questions among those of the chosen level. */
export const kindsField = (counts?: KindCounts) =>
  ({
    type: 'ticks',
    at: 'spacial',
    mayBeEmpty: true,
    options: ({ level }: Paper) => kindsAt(level, counts),
    changed(paper: Paper) {
      paper.spacial = combinedKinds(paper.spacial ?? [])
    },
  }) as const

/** Special training needs a kind, and asks for it where there is none. */
export function hasItsKinds(paper: { mode: string; spacial?: readonly string[] }) {
  if (!isSpecial(paper) || paper.spacial?.length) return true
  toast('warning', '需要选择附加项才能开始')
  return false
}
