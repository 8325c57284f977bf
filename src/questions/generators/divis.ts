/*
 * Makes one division question and its answer from stored settings. `genqFn` looks up the maker for
 * the mode and hands it the record of the same name; the maker returns both operands as text, and
 * `answerOf` works out the answer from that very text, so the two can't drift apart. Pairs that
 * must divide evenly are built backwards, by multiplying a divisor, while the other modes draw
 * operands and, where needed, draw again. Settings that can't give a question end in an error.
 */
import type { Decimal } from 'decimal.js'
import { decimal, numMulti } from '@/utils/decimal'
import { ownEntry } from '@/utils/ownEntry'
import { randomNumBoth } from '@/utils/random'
import { drawDigits } from './digits'
import type { MadeQuestion } from './madeSet'
import { drawOperand, noSuchSetting, pickDigit, type OperandSetting } from './operands'
import { untilFound } from './untilFound'

/** What a quotient is made from, stored with exercises; `mode` names the record that counts. */
export interface DivisCfg {
  mode: 'diy1' | 'diy2' | 'onetick' | 'guessfisrtquotient' | 'nengshou'
  diy1?: {
    dividend: OperandSetting
    divisor: OperandSetting
    quotient: 'divisible' | 'indivisible'
    /** A quotient with decimals, or with its remainder. */
    visibleType?: 'frac' | 'rem'
  }
  /** The dividend is the product of the two. */
  diy2?: { divisor: OperandSetting; quotient: OperandSetting }
  /** The divisor is one of the digits that `divisor` is written with. */
  onetick?: { dividend: OperandSetting; divisor: number }
  /** Asks for the first digit of the quotient. With `first1` the divisor begins with 1. */
  guessfisrtquotient?: {
    dividend: { digits: number }
    divisor: { digits: number; first1?: boolean }
  }
  nengshou?: { dividend: OperandSetting; divisor: OperandSetting }
}

type Pair = [dividend: string, divisor: string]

/** Operands by decimal code. */
const operandsByCode: Record<string, (digits: number) => string> = {
  '0': drawOperand,
  '1': (digits) => decimal(drawOperand(digits)).div(10).toFixed(2),
  '2': (digits) => decimal(drawOperand(digits)).div(100).toFixed(2),
  '****': (digits) => `${drawOperand(digits)}.${drawDigits(4, 1)}`,
  '4': () => `0.0${randomNumBoth(1, 9)}`,
  '5': () => `0.${randomNumBoth(1, 9)}`,
}

/**
 * Codes come from stored settings, so one that the table lacks is refused instead of being called.
 */
function basicGenerator({ digits, frac }: OperandSetting): string {
  const draw = ownEntry(operandsByCode, frac)
  if (!draw) throw noSuchSetting()
  return draw(digits)
}

type Operand = '被除数' | '除数' | '商'

const noDigits = (operand: Operand) => new Error(`请选择${operand}位数！`)

/**
 * No digits are fine with another `frac`: the codes '4' and '5' write a fraction without looking
 * at `digits`.
 */
function requireDigits({ digits, frac }: OperandSetting, operand: Operand) {
  if (digits <= 0 && frac === '0') throw noDigits(operand)
}

/** Two whole numbers of so many digits; the first is a multiple of the second. */
function divisiblePair(digits: number, divisorDigits: number): [dividend: number, divisor: number] {
  if (digits < divisorDigits) throw new Error('除数大于被除数，不能生成出得尽的数')
  if (divisorDigits <= 0) throw noDigits('除数')
  const ones = (count: number) => Number('1'.repeat(count))
  const nines = (count: number) => Number('9'.repeat(count))

  // With equal lengths the divisor stays below half of the largest number, so that twice the
  // divisor still fits: for three digits 2 × 499 = 998. A shorter divisor can be any draw but 1,
  // which becomes 2; the pattern matches the whole text, so 10 or 21 stay as they are.
  const divisor =
    digits === divisorDigits
      ? randomNumBoth(ones(digits) + 1, nines(digits) / 2)
      : Number(drawOperand(divisorDigits).replace(/^1$/, '2'))
  // The factor is at least 2, so the dividend never equals the divisor.
  const least = Math.max(2, ones(digits) / divisor)
  const most = Math.floor(nines(digits) / divisor)
  // Rounding the factor down can make the product too short. For three digits and the divisor 40
  // the lower bound is 111 / 40 = 2.775; a factor of 2 would give 80, which is drawn again.
  const dividend = untilFound(() => {
    const product = divisor * Math.floor(randomNumBoth(least, most))
    return String(product).length === digits ? product : undefined
  })
  return [dividend, divisor]
}

/** The divisor 1 counts as dividing everything, so that no question shows it. */
function justifyDivisible(dividend: Decimal, divisor: Decimal): boolean {
  return divisor.eq(1) || dividend.mod(divisor).isZero()
}

function diy1Divis({ dividend, divisor, quotient }: NonNullable<DivisCfg['diy1']>): Pair {
  requireDigits(dividend, '被除数')
  requireDigits(divisor, '除数')
  const isFraction = ({ frac }: OperandSetting) => frac === '4' || frac === '5'
  if (isFraction(dividend) && !isFraction(divisor)) throw noSuchSetting()

  if (quotient === 'indivisible') {
    // Zero has to be ruled out separately: the remainder of a division by 0 is NaN in decimal.js,
    // which does not count as zero, so such a pair would pass as indivisible.
    return untilFound(() => {
      const pair: Pair = [basicGenerator(dividend), basicGenerator(divisor)]
      const [m, n] = pair.map((operand) => decimal(operand))
      return n.isZero() || justifyDivisible(m, n) ? undefined : pair
    })
  }
  const [m, n] = divisiblePair(dividend.digits, divisor.digits)
  // Both numbers are made whole and get their point afterwards, which keeps the quotient exact.
  // 840 and 21 with one place each become 84 and 2.1, and the quotient is 40. Trailing zeros are
  // dropped.
  const write = (value: number, { frac }: OperandSetting) =>
    decimal(value)
      .div(10 ** Number(frac))
      .toFixed()
  return [write(m, dividend), write(n, divisor)]
}

function diy2Divis({ divisor, quotient }: NonNullable<DivisCfg['diy2']>): Pair {
  requireDigits(divisor, '除数')
  requireDigits(quotient, '商')
  const result = basicGenerator(quotient)
  // The quotient is drawn once and stays; only the divisor is drawn again. From 24 and 7 comes
  // 168÷7.
  const by = untilFound(() => {
    const drawn = basicGenerator(divisor)
    return drawn === '1' || Number(drawn) === 0 ? undefined : drawn
  })
  return [numMulti(by, result), by]
}

/**
 * The dividend is not fitted to the divisor, so the quotient may have decimals, which `answerOf`
 * rounds.
 */
function onetickDivis({ dividend, divisor }: NonNullable<DivisCfg['onetick']>): Pair {
  requireDigits(dividend, '被除数')
  return [basicGenerator(dividend), pickDigit(divisor)]
}

function guessfisrtquotientDivis({
  dividend,
  divisor,
}: NonNullable<DivisCfg['guessfisrtquotient']>): Pair {
  // These settings have no `frac`. Passing '0' makes `requireDigits` refuse a length of 0.
  requireDigits({ digits: dividend.digits, frac: '0' }, '被除数')
  requireDigits({ digits: divisor.digits, frac: '0' }, '除数')
  const by = drawOperand(divisor.digits)
  // The first digit is replaced, not preceded, so the length stays: 47 becomes 17.
  return [drawOperand(dividend.digits), divisor.first1 ? `1${by.slice(1)}` : by]
}

/** Here `digits` does not count the decimals, and numbers keep their trailing zeros. */
function nengshou({ dividend, divisor }: NonNullable<DivisCfg['nengshou']>): Pair {
  // Stars stand for one decimal each, so '****' gives 4 places and '2' gives 2.
  const placesOf = ({ frac }: OperandSetting) => (frac.startsWith('*') ? frac.length : Number(frac))
  const [places, divisorPlaces] = [placesOf(dividend), placesOf(divisor)]
  // Whole numbers of the full length are made first. With 3 + 4 and 1 + 2 digits, 2460000 and 123
  // are written as 246.0000 and 1.23, with the quotient 200.
  const [m, n] = divisiblePair(dividend.digits + places, divisor.digits + divisorPlaces)
  const write = (value: number, count: number) =>
    decimal(value)
      .div(10 ** count)
      .toFixed(count)
  return [write(m, places), write(n, divisorPlaces)]
}

/**
 * The type ties each mode to a maker for its own record, so a new mode does not compile until it
 * has one.
 */
const makers: { [Mode in DivisCfg['mode']]: (setting: NonNullable<DivisCfg[Mode]>) => Pair } = {
  diy1: diy1Divis,
  diy2: diy2Divis,
  onetick: onetickDivis,
  guessfisrtquotient: guessfisrtquotientDivis,
  nengshou,
}

function answerOf({ mode, diy1 }: DivisCfg, dividend: Decimal, divisor: Decimal): string {
  const whole = dividend.divToInt(divisor).toFixed()
  // The first character is the leading digit: 4567÷89 has the whole part 51 and the answer 5. A
  // divisor above the dividend gives 0.
  if (mode === 'guessfisrtquotient') return whole[0]
  if (mode === 'diy1' && diy1?.quotient === 'indivisible' && diy1.visibleType === 'rem') {
    // 17÷5 is written as 3余2.
    return `${whole}余${dividend.mod(divisor).toDecimalPlaces(2).toFixed()}`
  }
  return dividend.div(divisor).toDecimalPlaces(2).toFixed()
}

/** One quotient. */
export function genqFn(cfg: DivisCfg): MadeQuestion {
  // TypeScript can't see that the maker and the record belong to the same mode, hence `never` here
  // and in the call below. Reading both by `cfg.mode` is what keeps them matched.
  const make = ownEntry<(setting: never) => Pair>(makers, cfg.mode)
  const setting = make && cfg[cfg.mode]
  if (!make || !setting) throw new Error('无效参数')

  const [dividend, divisor] = make(setting as never)
  return {
    q: [dividend, `÷${divisor}`],
    a: answerOf(cfg, decimal(dividend), decimal(divisor)),
  }
}
