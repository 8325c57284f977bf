import { randomInt, range, shuffle } from 'es-toolkit'
import type * as builders from '../../../src/questions/requests/dividedrillV2'
import { drawBetween, drawMultiple, roundedUp, smaller, tenTo } from './bigNumbers'
import type { BodyOf } from './bodyOf'
import { dealt, pairs } from './cards'
import { inTurns } from './inTurns'

type Body<Name extends keyof typeof builders> = BodyOf<(typeof builders)[Name]>

const NOT_ENOUGH = '按现在的位数和题型出不了题，请调整设置'

const quotientOf = (dividend: bigint, divisor: bigint) => ({
  dividend: String(dividend),
  divisor: String(divisor),
  quotient: String(dividend / divisor),
})

/** "九九填空" and "有余填空": quotients of the multiplication table, each with one blank. */
const tableQuotients =
  (hasRemainder: boolean) =>
  ({ counting_options, filling_options, question_count }: Body<'jiujiuFillGap'>) => {
    const table = pairs(counting_options, range(1, 10))
    const cards = [...table, ...table.map(([one, other]) => [other, one])]
    const blanks = dealt(filling_options, question_count)
    // Nothing is left over of a division by 1.
    const usable = cards.filter(([divisor]) => !hasRemainder || divisor > 1)
    return dealt(usable, question_count).map(([divisor, quotient], index) => {
      const remainder = hasRemainder ? randomInt(1, divisor) : 0
      return {
        ...quotientOf(BigInt(divisor * quotient + remainder), BigInt(divisor)),
        type: blanks[index],
        ...(hasRemainder && { remainder: String(remainder) }),
      }
    })
  }
export const filledQuotients = tableQuotients(false)
export const filledWithRemainder = tableQuotients(true)

/** The part of the dividend that gives the first digit of the quotient. */
function headOf(dividend: bigint, divisor: bigint): bigint {
  const length = String(divisor).length
  const head = BigInt(String(dividend).slice(0, length))
  return head >= divisor ? head : BigInt(String(dividend).slice(0, length + 1))
}

/** "头大": so many digits of the dividend as the divisor has are enough for it. */
const isHeadBig = (dividend: bigint, divisor: bigint) =>
  String(headOf(dividend, divisor)).length === String(divisor).length

/** Ways to estimate by the first digits of the divisor, the simplest first. */
const estimates = [
  { way: 'csgs', digits: 1, more: 0n },
  { way: 'csgs_1', digits: 1, more: 1n },
  { way: 'csgs_2', digits: 2, more: 0n },
] as const

/** The simplest way that finds the first digit of the quotient. */
function wayFor(dividend: bigint, divisor: bigint) {
  const head = headOf(dividend, divisor)
  const length = String(divisor).length
  return estimates.find(({ digits, more }) => {
    const unit = tenTo(length - digits)
    return smaller(head / unit / (divisor / unit + more), 9n) === head / divisor
  })?.way
}

const chosen = <Name extends string>(flags: Readonly<Record<Name, number>>, names: Name[]) => {
  const set = names.filter((name) => flags[name] === 1)
  return set.length > 0 ? set : [undefined]
}

/** "估商训练" asks for the first digit of the quotient. */
export function estimatedQuotients(body: Body<'appraiser'>) {
  const { bcs_count, cs_count, options, question_count } = body
  const isShort = cs_count === 1
  const cases = isShort
    ? chosen(options, ['big', 'small'])
    : chosen(options, ['csgs', 'csgs_1', 'csgs_2'])
  const draw = (wanted: (typeof cases)[number]) => {
    const dividend = drawMultiple(1n, bcs_count)!
    const divisor = drawMultiple(1n, cs_count)!
    if (dividend < divisor) return undefined
    const way = isShort
      ? isHeadBig(dividend, divisor)
        ? 'big'
        : 'small'
      : wayFor(dividend, divisor)
    if (wanted && way !== wanted) return undefined
    const made = quotientOf(dividend, divisor)
    return { ...made, quotient: made.quotient[0] }
  }
  return shuffle(inTurns(question_count, cases, draw, NOT_ENOUGH))
}

/** "错位相减": the dividend, and the products that are taken from it, one place further right each. */
export function staggeredQuotients(body: Body<'dislocationMinus'>) {
  const { model, line_count, cs_count, cs_list, question_count } = body
  const width = model === 1 ? 2 : cs_count + 1
  const draw = (digit: number) => {
    const divisor = model === 1 ? BigInt(digit) : drawMultiple(1n, cs_count)!
    const digits = range(line_count - 1).map(() => randomInt(1, 10))
    if (digits.length === 0) return undefined
    const remainder = drawBetween(1n, divisor - 1n) ?? 0n
    const dividend = divisor * BigInt(digits.join('')) + remainder
    const products = digits.map((each) => String(divisor * BigInt(each)).padStart(width, '0'))
    // Otherwise the first product would not stand below the digits that it is taken from.
    const length = digits.length + width - (products[0].startsWith('0') ? 2 : 1)
    if (String(dividend).length !== length) return undefined
    return {
      ...quotientOf(dividend, divisor),
      remainder: String(remainder),
      lines: [String(dividend), ...products.map((each) => `-${each}`)],
    }
  }
  return inTurns(question_count, shuffle(cs_list), draw, '错位相减至少要2笔')
}

interface Division {
  /** 1: `bcs_count` digits divided; 2: `quotientCount` digits in the quotient. */
  model: number
  bcs_count: number
  quotientCount: number
  options: Record<'big' | 'small' | 'zero' | 'no_zero' | 'random', number>
  question_count: number
  /** The digits that the choice of zeros is about. */
  zerosIn(made: ReturnType<typeof quotientOf>): string
  hasRemainder?: boolean
}

function divisions(division: Division, divisors: readonly (() => bigint)[]) {
  const { model, bcs_count, quotientCount, options, hasRemainder, zerosIn } = division
  const cases = pairs(chosen(options, ['big', 'small']), divisors)
  const draw = ([head, drawDivisor]: (typeof cases)[number]) => {
    const divisor = drawDivisor()
    const remainder = hasRemainder ? drawBetween(1n, divisor - 1n) : 0n
    if (remainder === undefined) return undefined
    const [least, most] =
      model === 1
        ? [
            roundedUp(tenTo(bcs_count - 1) - remainder, divisor),
            (tenTo(bcs_count) - 1n - remainder) / divisor,
          ]
        : [tenTo(quotientCount - 1), tenTo(quotientCount) - 1n]
    const quotient = drawBetween(least > 0n ? least : 1n, most)
    // A long number divided by itself is no exercise.
    if (!quotient || (quotient === 1n && remainder === 0n && divisor > 9n)) return undefined

    const dividend = divisor * quotient + remainder
    if (head && isHeadBig(dividend, divisor) !== (head === 'big')) return undefined
    const made = quotientOf(dividend, divisor)
    const hasZero = zerosIn(made).includes('0')
    if (hasZero ? options.no_zero : options.zero) return undefined
    return hasRemainder ? { ...made, remainder: String(remainder) } : made
  }
  return shuffle(inTurns(division.question_count, shuffle(cases), draw, NOT_ENOUGH))
}

/** "1位数除". */
export const shortQuotients = (body: Body<'oneDigitDivision'>) =>
  divisions(
    {
      ...body,
      quotientCount: body.quotient,
      zerosIn: ({ dividend, quotient }) => (body.model === 1 ? dividend : quotient),
    },
    body.cs_list.map((digit) => () => BigInt(digit)),
  )

/** "多位数除" and "有余除算". */
const longDivisions = (hasRemainder: boolean) => (body: Body<'multiDigitDivision'>) =>
  divisions(
    {
      ...body,
      quotientCount: body.quotient_count,
      zerosIn: ({ dividend, divisor }) => dividend + divisor,
      hasRemainder,
    },
    [() => drawMultiple(1n, body.cs_count)!],
  )
export const longQuotients = longDivisions(false)
export const quotientsWithRemainder = longDivisions(true)
