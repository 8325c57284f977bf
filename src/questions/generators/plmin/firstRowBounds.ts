import { sumBy } from 'es-toolkit'
import { rowCounts } from '../../formulas/rowLengths'
import type { PlminCfg } from './plminCfg'

/** The form offers this length, whatever the rows. */
const USUAL = 8

/**
 * How long the first number can be chosen. All rows of a 连减 are subtracted from it, so it takes as
 * many digits as they can add up to; most get one more, which leaves room for an answer. Rows longer
 * than `longest` do not count.
 */
export function firstRowBounds({ mode, digits }: PlminCfg, longest?: number) {
  if (mode !== 'minus') return { min: 0, max: USUAL }
  const rows = rowCounts(digits, longest).map((count, place) => ({ count, length: place + 1 }))
  const used = rows.filter(({ count }) => count > 0)

  const usual = used.reduce((bound, { count, length }) => {
    const needed = Math.log10(count) + length
    return needed > bound ? needed + (bound > 0 ? 1 : 0) : bound
  }, 0)
  const greatest = sumBy(used, ({ count, length }) => count * (10 ** length - 1))
  const min = Math.max(Math.ceil(usual), greatest > 0 ? String(greatest).length : 0)
  return { min, max: Math.max(min, USUAL) }
}
