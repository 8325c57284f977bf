import { randomInt, range, sample } from 'es-toolkit'
import { formatDecimal } from '@/utils/decimal'
import { randomNumList } from '@/utils/random'

/** How often each digit was drawn. 0 counts as used up, so that it never comes. */
export const usesWithoutZero = () => [Infinity, ...Array<number>(9).fill(0)]

/** One of the digits that were drawn least, unless all of these are excluded. */
export function leastUsedDigit(
  plus2numCounter: number[],
  excluded: readonly number[] = [],
): number | undefined {
  const least = Math.min(...plus2numCounter)
  const digit: number | undefined = sample(
    range(10).filter((each) => plus2numCounter[each] === least && !excluded.includes(each)),
  )
  if (digit !== undefined) plus2numCounter[digit] += 1
  return digit
}

/** A number whose digits were drawn least so far. */
export const plus2 = (length: number, plus2numCounter: number[]) =>
  Array.from({ length }, () => leastUsedDigit(plus2numCounter)).join('')

export const drawDigits = (length: number, least: 0 | 1) =>
  randomNumList(length, least, 9, true).join('')

/** A number without 0 before the point. With no such digits it is a fraction that ends in none. */
export function drawNumber(digits: number, places: number): string {
  if (digits === 0) return `0.${drawDigits(places - 1, 0)}${drawDigits(1, 1)}`
  return drawDigits(digits, 1) + (places > 0 ? `.${drawDigits(places, 0)}` : '')
}

/** A number that can be taken from `sum`, since none of its digits is above the one there. */
export const drawWithin = (sum: string, places: number) =>
  formatDecimal(sum, places).replace(/[1-9]/g, (digit) => String(randomInt(1, Number(digit) + 1)))
