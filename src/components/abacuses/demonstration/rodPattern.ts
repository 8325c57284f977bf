import { formatDecimal } from '@/utils/decimal'

/*
 * The demonstration abacus has 11 rods, counted from the left. Rod 8 holds the units, rods 9 and 10
 * the decimals.
 */

const INTEGER_RODS = 9
const LAST_ROD = 10

/** What each rod shows for a number. Further decimals are cut. */
export function parseValue(number: string): number[] {
  const [whole, decimals] = formatDecimal(number, 2).split('.')
  const integers = whole.slice(-INTEGER_RODS).padStart(INTEGER_RODS, '0')
  return Array.from(integers + decimals, Number)
}

/** The number that the abacus shows when a whole number's last digit stands on a rod. */
export function rodPattern(whole: number, lastRod: number): string {
  const digits = (whole + '0'.repeat(LAST_ROD - lastRod)).padStart(3, '0')
  return `${digits.slice(0, -2)}.${digits.slice(-2)}`
}
