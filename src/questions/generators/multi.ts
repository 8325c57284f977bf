import { decimal } from '@/utils/decimal'
import { ownEntry } from '@/utils/ownEntry'
import { randomNumBoth } from '@/utils/random'
import { drawDigits } from './digits'
import type { MadeQuestion } from './madeSet'
import { drawOperand, noSuchSetting, pickDigit, type OperandSetting } from './operands'

/** One of the two factors has a single digit: one of those that its `value` is written with. */
type OnetickFactor = Partial<OperandSetting> & { value?: number }

/** What a product is made from, stored with exercises; `mode` names the record that counts. */
export interface MultiCfg {
  mode: 'diy' | 'onetick' | 'repeat'
  diy?: {
    multiplicand: OperandSetting
    multiplier: OperandSetting
    /** The two settings change places before every question. */
    isMultiSwitch?: boolean
  }
  onetick?: {
    /** The factor that is not a single digit. */
    mode: 'multiplicand' | 'multiplier'
    multiplicand: OnetickFactor
    multiplier: OnetickFactor
  }
  repeat?: { mindigits: number; maxdigits: number; strokes: number; frac: string }
}

function requireDigits(digits: number | undefined, factor: '被乘数' | '乘数') {
  if (!digits || digits < 0) throw new Error(`请选择${factor}位数！`)
}

/** A factor without zeros. `digits` counts the decimals too. */
function newBasicGenerator(digits: number, frac: string): string {
  const drawn = drawDigits(digits, 1)
  return decimal(drawn === '1' ? '2' : drawn)
    .div(10 ** Number(frac))
    .toFixed()
}

/** Factors by decimal code. Here `digits` does not count the decimals. */
const factorsByCode: Record<string, (digits: number) => string> = {
  0: (digits) => drawOperand(digits).replace(/^1$/, '2'),
  1: (digits) => `${drawOperand(digits)}.${drawDigits(1, 1)}`,
  2: (digits) => `${drawOperand(digits)}.${drawDigits(2, 1)}`,
  3: (digits) => {
    const shift = [1, digits > 1 ? 0 : 2, 2][randomNumBoth(0, 2)]
    return decimal(drawOperand(digits))
      .div(10 ** shift)
      .toFixed()
  },
  4: () => `0.0${randomNumBoth(1, 9)}`,
  5: () => `0.${randomNumBoth(1, 9)}`,
}

function basicGenerator(digits = 0, frac?: string): string {
  const draw = ownEntry(factorsByCode, frac)
  if (!draw) throw noSuchSetting()
  return draw(digits)
}

function newDiyMulti({ multiplicand, multiplier }: NonNullable<MultiCfg['diy']>) {
  requireDigits(multiplicand.digits, '被乘数')
  requireDigits(multiplier.digits, '乘数')
  return [multiplicand, multiplier].map(({ digits, frac }) => newBasicGenerator(digits, frac))
}

function newOnetickMulti({ mode, multiplicand, multiplier }: NonNullable<MultiCfg['onetick']>) {
  if (mode === 'multiplier') {
    requireDigits(multiplier.digits, '乘数')
    return [pickDigit(multiplicand.value), basicGenerator(multiplier.digits, multiplier.frac)]
  }
  requireDigits(multiplicand.digits, '被乘数')
  return [basicGenerator(multiplicand.digits, multiplicand.frac), pickDigit(multiplier.value)]
}

function newRepeatMulti(repeat: NonNullable<MultiCfg['repeat']>) {
  const { mindigits, strokes, frac } = repeat
  requireDigits(mindigits, '被乘数')
  repeat.maxdigits = Math.max(repeat.maxdigits, mindigits)
  return Array.from({ length: strokes }, () =>
    newBasicGenerator(randomNumBoth(mindigits, repeat.maxdigits), frac),
  )
}

function factorsOf({ mode, diy, onetick, repeat }: MultiCfg): string[] {
  if (mode === 'diy' && diy) {
    if (diy.isMultiSwitch) {
      ;[diy.multiplicand, diy.multiplier] = [diy.multiplier, diy.multiplicand]
    }
    return newDiyMulti(diy)
  }
  if (mode === 'onetick' && onetick) return newOnetickMulti(onetick)
  if (mode === 'repeat' && repeat) return newRepeatMulti(repeat)
  return []
}

/**
 * One product. The record keeps what changes from one question to the next, such as the order of
 * the factors.
 */
export function newGenqFn(cfg: MultiCfg): MadeQuestion {
  const factors = factorsOf(cfg)
  if (factors.length === 0) throw new Error('无效参数')

  const product = factors.map((factor) => decimal(factor)).reduce((one, other) => one.times(other))
  return {
    q: factors.map((factor, index) => (index > 0 ? `x${factor}` : factor)),
    a: product.toDecimalPlaces(2).toFixed(),
  }
}
