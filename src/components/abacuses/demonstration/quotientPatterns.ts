import { rodPattern } from './rodPattern'

const LAST_ROD = 10

/** Zeros right after the point count as negative: 12.5 has 2, 0.5 has 0, 0.05 has -1. */
function integerDigits(number: string): number {
  const zeros = /^0\.(0*)[1-9]/.exec(number)
  if (zeros) return -zeros[1].length
  const [whole] = number.split('.')
  return whole === '0' ? 0 : whole.length
}

const significant = (number: string) => number.replace('.', '').replace(/^0+(?=\d)/, '')

/**
 * A division as a sum: the dividend, then for every quotient digit its product taken away and the
 * digit itself added further left. Nothing when the abacus is too short for it.
 */
export function quotientPatterns(dividend: string, divisor: string): string[] | undefined {
  const gap = integerDigits(dividend) - integerDigits(divisor) - 1
  /** The rod behind the one that gets the quotient's units digit, which is a marked one. */
  const anchor = 3 * Math.max(Math.ceil((gap + 2) / 3), 1)
  const start = anchor - gap
  const digits = significant(dividend)
  if (anchor > 9 || start + digits.length - 1 > LAST_ROD) return undefined

  const by = significant(divisor)
  const end = Math.min(start + dividend.replace('.', '').length + 1, LAST_ROD)
  const patterns = [rodPattern(Number(digits), start + digits.length - 1)]
  let rest = 0
  for (let rod = start; rod <= end; rod += 1) {
    rest = 10 * rest + Number(digits[rod - start] ?? 0)
    const digit = Math.floor(rest / Number(by))
    if (digit === 0) continue
    rest -= digit * Number(by)
    patterns.push(
      `-${rodPattern(digit * Number(by), rod)}`,
      `+${rodPattern(digit, rod - by.length - 1)}`,
    )
  }
  const hasUnits = anchor + by.length <= end
  return hasUnits || rest === 0 ? patterns : undefined
}
