import { randomInt, range, sampleSize, shuffle } from 'es-toolkit'
import type * as builders from '../../../src/questions/requests/multidrillV2'
import { decimal } from '../../../src/utils/decimal'
import type { BodyOf } from './bodyOf'
import { dealt, pairs } from './cards'
import { inTurns, refuse } from './inTurns'

type Body<Name extends keyof typeof builders> = BodyOf<(typeof builders)[Name]>

function productOf(one: number | string, other: number | string) {
  const answer = decimal(one).times(decimal(other)).toFixed()
  return { multiplier: String(one), multiplicand: String(other), product: answer, answer }
}

/** "九九口诀": products of the table in which one factor is a chosen digit. */
export function tableProducts({ formula, isFill, fillValue, totalCount }: Body<'jiujiuFormula'>) {
  const cards = pairs(formula, range(1, 10)).map((pair) => shuffle(pair))
  return dealt(cards, totalCount).map(([one, other], index) => {
    const made = productOf(one, other)
    const blank = fillValue[index % fillValue.length] as 'multiplier' | 'multiplicand' | 'product'
    return isFill ? { ...made, [blank]: '', answer: made[blank] } : made
  })
}

/** "错位相加": the products of single digits, each standing one place further right. */
export function staggeredProducts(body: Body<'dislocationAdd'>) {
  const { formula, questionType, questionCount, placeCount, penCount, totalCount } = body
  const isFromTable = questionType === 1
  const width = isFromTable ? 2 : placeCount
  const factors = isFromTable
    ? dealt(formula, totalCount)
    : // From 2 on, some digit makes a product of full width.
      range(totalCount).map(() => randomInt(2 * 10 ** (width - 2), 10 ** (width - 1)))

  return factors.map((factor) => {
    const digits = range(1, 10).filter(
      (digit) => isFromTable || String(factor * digit).length === width,
    )
    const others = range(isFromTable ? questionCount : penCount).map(
      () => digits[randomInt(digits.length)],
    )
    return {
      ...(isFromTable ? productOf(others.join(''), factor) : productOf(factor, others.join(''))),
      topic: others.map((digit) => String(factor * digit).padStart(width, '0')),
    }
  })
}

/** Whether the product carries beyond its second digit, and out of the units. */
const carriesByType: Readonly<Record<number, readonly [boolean, boolean]>> = {
  1: [true, true],
  2: [true, false],
  3: [false, true],
  4: [false, false],
}

/** "1位乘2位". */
export function shortProducts({ formula, carryType, totalCount }: Body<'oneMultipliTwo'>) {
  const wanted = carriesByType[carryType]
  const cards = pairs(range(11, 100), formula).filter(([one, other]) => {
    const carries = [one * other >= 100, (one % 10) * other >= 10]
    return !wanted || carries.every((carry, place) => carry === wanted[place])
  })
  if (cards.length === 0) throw refuse('所选乘数没有这样进位的题，请调整设置')
  return dealt(cards, totalCount).map(([one, other]) => productOf(one, other))
}

interface FactorSetting {
  numberCount: number
  decimalCount?: number
  /** 1 with so many zeros, 2 without, 3 at random: up to so many, if the count is set. */
  keepZero: number
  zeroCount: number
}

function drawFactor({ numberCount, decimalCount = 0, keepZero, zeroCount }: FactorSetting) {
  const length = numberCount + decimalCount
  if (length === 0) throw refuse('乘数的位数不能为0')
  // A number neither begins with 0, nor do its decimals end in one.
  const free = range(numberCount > 0 ? 1 : 0, decimalCount > 0 ? length - 1 : length)
  const random = () => randomInt(Math.min(zeroCount || free.length, free.length) + 1)
  const count = keepZero === 1 ? zeroCount : keepZero === 2 ? 0 : random()
  if (count > free.length) throw refuse('乘数的位数太少，放不下要含的0')

  const zeros = sampleSize(free, count)
  const digits = range(length).map((place) => (zeros.includes(place) ? 0 : randomInt(1, 10)))
  const [whole, decimals] = [digits.slice(0, numberCount), digits.slice(numberCount)]
  return (whole.join('') || '0') + (decimals.length > 0 ? `.${decimals.join('')}` : '')
}

/** "1位数乘", "2位数乘" and "单积一口清". */
export function productsByLength(body: Body<'placeMultipli'>) {
  const { formula, multiplierCount, placeType, totalCount } = body
  const cards =
    placeType === 1
      ? formula
      : pairs(formula, formula)
          .map(([tens, units]) => 10 * tens + units)
          .filter((card) => card > 9)
  if (cards.length === 0) throw refuse('乘数2不能只有0')
  return dealt(cards, totalCount).map((card) =>
    productOf(drawFactor({ ...body, numberCount: multiplierCount }), card),
  )
}

/** More decimals than two factors have together. */
const EXACT = 20

/** "乘算综合". Without decimals to keep, the answer is exact. */
export function mixedProducts(body: Body<'synthesisMultipli'>) {
  const { multiplierConfig, multiplicandConfig, answerDecimalCount, isInterchange } = body
  const draw = (places: number) => {
    const made = productOf(drawFactor(multiplierConfig), drawFactor(multiplicandConfig))
    const answer = decimal(made.answer).toDecimalPlaces(places)
    return answer.isZero() ? undefined : { ...made, answer: answer.toFixed() }
  }
  const made = inTurns(
    body.totalCount,
    [answerDecimalCount || EXACT],
    draw,
    '答案保留的小数位数太少，请调整设置',
  )
  return made.map((item, index) =>
    isInterchange && index % 2 > 0
      ? { ...item, multiplier: item.multiplicand, multiplicand: item.multiplier }
      : item,
  )
}

/** "本个后进": of every digit's product the units stay, and the tens move one place ahead. */
export function carriedProducts(body: Body<'behindMultipli'>) {
  return dealt(body.formula, body.totalCount).map((other) => {
    const one = drawFactor({ ...body, numberCount: body.multiplierCount })
    const products = Array.from(one, (digit) => Number(digit) * other)
    return {
      ...productOf(one, other),
      thisNumber: products.map((each) => each % 10).join(''),
      behindNumber: products.map((each) => Math.floor(each / 10)).join(''),
    }
  })
}
