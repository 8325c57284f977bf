import { randomInt } from 'es-toolkit'

/** Exact whole numbers: rows, products and dividends are longer than a number can hold. */
export const tenTo = (exponent: number) => 10n ** BigInt(exponent)

export const smaller = (one: bigint, other: bigint) => (one < other ? one : other)

export const total = (numbers: readonly bigint[]) => numbers.reduce((sum, each) => sum + each, 0n)

/** A number whose last digits are decimals: 1250 with 2 gives "12.50". */
export function withPoint(number: bigint, places: number): string {
  if (places === 0) return String(number)
  const digits = String(number < 0n ? -number : number).padStart(places + 1, '0')
  return `${number < 0n ? '-' : ''}${digits.slice(0, -places)}.${digits.slice(-places)}`
}

/** A number between two bounds; nothing when there is none. */
export function drawBetween(least: bigint, most: bigint): bigint | undefined {
  if (least > most) return undefined
  const span = most - least + 1n
  // Some digits more than the span has: then no number comes noticeably more often.
  const drawn = Array.from({ length: String(span).length + 4 }, () => randomInt(10)).join('')
  return least + (BigInt(drawn) % span)
}

export const roundedUp = (dividend: bigint, divisor: bigint) => (dividend + divisor - 1n) / divisor

/** A multiple of `factor` that has so many digits. */
export function drawMultiple(factor: bigint, length: number): bigint | undefined {
  const count = drawBetween(roundedUp(tenTo(length - 1), factor), (tenTo(length) - 1n) / factor)
  return count && factor * count
}
