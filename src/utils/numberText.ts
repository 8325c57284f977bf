import { decimal, plainText, separateThousands } from './decimal'

const OPERATORS = ['+', '-', 'x', '÷']
const LEVELS = '一二三四五六七八九十'

/** The operator that a question row shows in front; "+" is not shown. */
const shownOperator = (row: string) => (/^[-x÷]/.test(row) ? row[0] : '')

/** The exact value with thousands separators: "1234.50" gives "1,234.5". */
export const numberToFormat = (n: number | string) => separateThousands(decimal(n).toString())

/**
 * Thousands separators for a text whose decimals stay as typed: "1234.50" gives "1,234.50".
 * Quotients with a remainder, and what is no text, pass unchanged.
 */
export function textToFormat(text: string): string
export function textToFormat<Value>(text: Value): Value
export function textToFormat(text: unknown): unknown {
  if (typeof text !== 'string' || text.includes('余') || text.includes('......')) return text
  const typed = text.replaceAll(',', '')
  const value = decimal(typed)
  if (value.isNaN()) return typed
  const point = typed.indexOf('.')
  const decimals = point < 0 ? '' : typed.slice(point)
  return separateThousands(value.toString().split('.')[0]) + decimals
}

export function setNumSymbol(value: number | string) {
  const text = plainText(value)
  return {
    symbol: shownOperator(text) || '+',
    number: textToFormat(text.replace(/[-x÷]/g, '')),
  }
}

export function numberFormatInfo(val: number | string) {
  const text = plainText(val)
  const symbol = shownOperator(text)
  const av = text.replace(/[x÷/-]/g, '')
  const value = numberToFormat(av)
  return { symbol, av, value, text: symbol + value }
}

/** Splits a row into the place of its operator in "+-x÷" and its number; a "+" stays in it. */
export function splitSymbols(num: string) {
  const fhi = Math.max(OPERATORS.indexOf(num[0]), 0)
  return { fhi, num: fhi > 0 ? num.slice(1) : num }
}

/** Levels 1 to 10 in Chinese numerals; any other value as its text. */
export const levelFormat = (value: number | string) => LEVELS[Number(value) - 1] ?? String(value)

/** { digit1: 3, digit3: 5 } gives "3个1位数,5个3位数,". */
export const parseDigitsFormas = (digits: Readonly<Record<string, number>> = {}) =>
  Object.entries(digits)
    .filter(([, count]) => count > 0)
    .map(([field, count]) => `${count}个${field.replace(/[a-z]/gi, '')}位数,`)
    .join('')

/** Puts a "0" before the text when all the others begin with one and it is shorter than them. */
export function thisBehindNumberFillZero(n: readonly string[], t: string): string {
  const longest = Math.max(...n.map((text) => text.length))
  return longest > t.length && n.every((text) => text.startsWith('0')) ? `0${t}` : t
}
