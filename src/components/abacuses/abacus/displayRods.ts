import { decimal, formatDecimal } from '@/utils/decimal'

/** The fewest, where there are any. */
const DECIMAL_RODS = 2

export interface Decimals {
  isDecimals: boolean
  isDecimalsRound: boolean
  /** The most decimals; without it, all are drawn. */
  precision?: number
}

/**
 * The digits that a display abacus draws for a value: all integer ones and, where there are any, its
 * decimals after a point. Without a sign, as there is no rod for it. Nothing for what is no number.
 */
export function readValue(value: unknown, options: Decimals): string | undefined {
  const text = typeof value === 'number' ? value : String(value).replaceAll(',', '') || 0
  const number = decimal(text).abs()
  if (!number.isFinite()) return undefined

  const places = options.isDecimals ? (options.precision ?? number.decimalPlaces()) : 0
  const isRounded = options.isDecimals && options.isDecimalsRound
  const kept = isRounded ? number.toFixed(places) : formatDecimal(number.toString(), places)
  const [whole, fraction = ''] = kept.split('.')
  const decimals = fraction.replace(/0+$/, '')
  return decimals ? `${whole}.${decimals.padEnd(DECIMAL_RODS, '0')}` : whole
}

export interface DisplayRod {
  /** From the units rod, growing to the left. */
  place: number
  digit: number
  /** Carries a unit dot. */
  isPoint: boolean
}

/** The rods to draw, from the first that is not 0. */
export function displayRods(digits: string): DisplayRod[] {
  const rods = digits.replace('.', '')
  const first = rods.search(/[1-9]|$/)
  const firstPlace = digits.split('.')[0].length - 1 - first
  return Array.from(rods.slice(first), (digit, index) => {
    const place = firstPlace - index
    return { place, digit: Number(digit), isPoint: place >= 0 && place % 3 === 0 }
  })
}
