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
