import { Decimal } from 'decimal.js'

/** Products are exact up to 100 digits; no value is ever printed with an exponent. */
const Exact = Decimal.clone({ precision: 100, toExpNeg: -9e15, toExpPos: 9e15 })

const NUMBER_TEXT = /^[+-]?(\d+(\.\d*)?|\.\d+)$/

export const isNumberText = (text: string) => NUMBER_TEXT.test(text.trim())

/** Reads a number or a number text for exact arithmetic; any other text gives NaN. */
export function decimal(value: number | string): Decimal {
  if (typeof value === 'number') return new Exact(value)
  return new Exact(isNumberText(value) ? value.trim() : NaN)
}

/** A number's shortest text without exponent; a text as it stands. */
export function plainText(value: number | string): string {
  const text = String(value)
  return typeof value === 'number' && text.includes('e') ? decimal(value).toString() : text
}

/** Puts "," between the groups of three integer digits of a plain number text. */
export const separateThousands = (text: string) =>
  text.replace(/^(-?)(\d+)/, (_, sign: string, digits: string) => {
    const first = digits.length % 3 || 3
    return sign + digits.slice(0, first) + digits.slice(first).replace(/\d{3}/g, ',$&')
  })

export const numMulti = (num1: number | string, num2: number | string) =>
  decimal(num1).times(decimal(num2)).toString()

export const numMulti1 = (num1: number | string, num2: number | string) =>
  Number(numMulti(num1, num2))

/** Rounds in floating point, halves going up, without trailing zeros: 1.999 with 2 gives "2". */
export function toPrecision(num: number, precision: number): string {
  const scale = 10 ** precision
  return plainText(Math.round(num * scale) / scale)
}

/** Cuts to a count of decimals, never rounds: 2.999 with 2 gives "2.99". */
export const formatDecimal = (num: number | string, places: number) =>
  decimal(num).toDecimalPlaces(places, Decimal.ROUND_DOWN).toFixed(places)

/**
 * Rounds to `min` decimals. When these would all be 0, up to four more are kept, as far as the
 * first that is not, so that a small fraction stays visible: 0.0005 with 1 gives "0.0005".
 */
export function parseNdecimals(val: number | string, min = 0): string {
  const fraction = plainText(val).split('.')[1]
  let places = fraction === undefined ? 0 : min
  if (fraction && fraction.length > min && /^0*$/.test(fraction.slice(0, min))) {
    const zeros = [0, 1, 2, 3].findIndex((ahead) => fraction[min + ahead] !== '0')
    if (zeros >= 0) places = min + zeros + 1
  }
  return decimal(val).toDecimalPlaces(places).toFixed(places)
}
