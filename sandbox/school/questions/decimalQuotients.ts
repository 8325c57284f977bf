import { range, sample } from 'es-toolkit'
import type { divisionQuestions } from '../../../src/questions/requests/dividedrillV2'
import { decimal } from '../../../src/utils/decimal'
import { drawMultiple, tenTo, withPoint } from './bigNumbers'
import type { BodyOf } from './bodyOf'
import { pairs } from './cards'
import { inTurns } from './inTurns'

type Body = BodyOf<typeof divisionQuestions>

/** Decimals of a quotient that ends, unless the user keeps fewer. */
const MOST_DECIMALS = 4

function commonDivisor(one: bigint, other: bigint): bigint {
  return other === 0n ? one : commonDivisor(other, one % other)
}

/** With decimals, a number ends in none that is 0. */
const isWritten = (number: bigint, places: number) => places === 0 || number % 10n !== 0n

/** The dividend is the product of the two numbers that are set. */
function drawProduct(body: Body) {
  const { cs_count, quotient_count, divisor_decimal, quotient_decimal } = body
  const by = drawMultiple(1n, cs_count + divisor_decimal)!
  const result = drawMultiple(1n, quotient_count + quotient_decimal)!
  if (!isWritten(by, divisor_decimal) || !isWritten(result, quotient_decimal)) return undefined
  const divisor = withPoint(by, divisor_decimal)
  const quotient = withPoint(result, quotient_decimal)
  return { dividend: decimal(divisor).times(quotient).toFixed(), divisor, quotient }
}

/** Divisors by which a quotient ends are rare among long numbers: they are made from 2 and 5. */
function drawEndingDivisor(length: number, shift: number): bigint | undefined {
  const exponents = range(shift + 1)
  const factors = pairs(exponents, exponents)
    .map(([twos, fives]) => 2n ** BigInt(twos) * 5n ** BigInt(fives))
    .filter((factor) => factor < tenTo(length))
  return drawMultiple(sample(factors), length)
}

/** "zc" gives a whole quotient, "cj" one that ends, "cbj" one that does not and is rounded. */
function drawQuotient(body: Body, kind: keyof Body['single_choice']) {
  const { bcs_count, cs_count, dividend_decimal, divisor_decimal, answer_decimal } = body
  const more = dividend_decimal - divisor_decimal
  const places = kind === 'zc' ? 0 : Math.max(answer_decimal || MOST_DECIMALS, more)
  /** How many zeros the dividend gets while it is divided as a whole number. */
  const shift = places - more
  if (shift < 0) return undefined

  const isEnding = kind !== 'cbj'
  const length = cs_count + divisor_decimal
  const by = isEnding ? drawEndingDivisor(length, shift) : drawMultiple(1n, length)
  if (!by || !isWritten(by, divisor_decimal)) return undefined
  const factor = isEnding ? by / commonDivisor(by, tenTo(shift)) : 1n
  const number = drawMultiple(factor, bcs_count + dividend_decimal)
  if (!number || !isWritten(number, dividend_decimal)) return undefined
  if (!isEnding && tenTo(99) % (by / commonDivisor(by, number)) === 0n) return undefined

  const dividend = withPoint(number, dividend_decimal)
  const divisor = withPoint(by, divisor_decimal)
  const exact = decimal(dividend).div(decimal(divisor))
  const isRounded = !isEnding || answer_decimal > 0
  const quotient = isRounded ? exact.toDecimalPlaces(answer_decimal) : exact
  // A long number divided by itself is no exercise.
  if (quotient.isZero() || (exact.eq(1) && by > 9n)) return undefined
  return { dividend, divisor, quotient: quotient.toFixed() }
}

/** "除算综合". */
export function mixedQuotients(body: Body) {
  const kinds = (['zc', 'cj', 'cbj'] as const).filter((kind) => body.single_choice[kind] === 1)
  const draw = (kind: (typeof kinds)[number]) => {
    const made = body.model === 1 ? drawQuotient(body, kind) : drawProduct(body)
    return made && { ...made, answer_str: made.quotient }
  }
  return inTurns(body.question_count, kinds, draw, '按现在的位数和小数设置出不了题，请调整设置')
}
