/*
 * Builds the blank settings for sums, products and quotients. Each is made by a function, not kept
 * as a constant, because forms and generators may change what they get, and nested records would
 * otherwise be shared. `initMulti` and `initDivis` pick the maker by mode and call it, so just the
 * record of that mode is present.
 */
import { range } from 'es-toolkit'
import type { DivisCfg } from './divis'
import type { MultiCfg } from './multi'
import type { OperandSetting } from './operands'
import type { PlminCfg } from './plmin/plminCfg'
import { ownEntry } from '@/utils/ownEntry'

type RowCount = `digit${number}`

/** Rows by length. */
export const initDigitsParam = (): Record<RowCount, number> =>
  Object.fromEntries(range(1, 11).map((length): [RowCount, number] => [`digit${length}`, 0]))

const initFrac = () => ({ mode: '0', digits: { digit1: 0, digit2: 0 } })

/**
 * The type leaves out two optional fields of `PlminCfg` and requires the rest, so a field added
 * there must be given a start value here.
 */
export const initPlminParams = (): Required<Omit<PlminCfg, 'minusStrokes' | 'formulasIndex'>> => ({
  mode: 'plus',
  digits: initDigitsParam(),
  fdigits: 0,
  frac: initFrac(),
})

/**
 * `genqFn` refuses a length of 0 together with the code '0', so a blank division makes no question
 * until lengths are set.
 */
const initOperand = (): OperandSetting => ({ digits: 0, frac: '0' })
const initMultiply = initOperand
const initDivision = initOperand

/**
 * Two calls, so that changing one factor leaves the other alone.
 */
const initFactors = () => ({ multiplicand: initMultiply(), multiplier: initMultiply() })
const initMultiDIY = () => ({ ...initFactors(), isMultiSwitch: false })
const initMultiOneTick = () => ({ ...initFactors(), mode: 'multiplicand' as const })
const initMultiRepeat = () => ({ maxdigits: 0, mindigits: 0, strokes: 0, frac: '0' })

const multis: Record<string, () => MultiCfg> = {
  diy: () => ({ mode: 'diy', diy: initMultiDIY() }),
  onetick: () => ({ mode: 'onetick', onetick: initMultiOneTick() }),
  repeat: () => ({ mode: 'repeat', repeat: initMultiRepeat() }),
}
/**
 * The fallback is chosen before the call, so a missing or unknown mode gives a complete `diy`
 * record.
 */
export const initMulti = (mode?: string) => (ownEntry(multis, mode) ?? multis.diy)()

/**
 * `as const` keeps the literal types that `DivisCfg` asks for; plain strings would not fit.
 */
export const initDivisDIY1 = () => ({
  dividend: initDivision(),
  divisor: initDivision(),
  quotient: 'divisible' as const,
  visibleType: 'frac' as const,
})
const initDivisDIY2 = () => ({ divisor: initDivision(), quotient: initDivision() })
const initDivisOnetick = () => ({ dividend: initDivision(), divisor: 0 })
const initGuessFisrtQuotient = () => ({
  dividend: { digits: 0 },
  divisor: { digits: 0, first1: false },
})
const initDivisNengshou = () => ({ dividend: initDivision(), ...initDivisDIY2() })

const divisions: Record<string, () => DivisCfg> = {
  diy1: () => ({ mode: 'diy1', diy1: initDivisDIY1() }),
  diy2: () => ({ mode: 'diy2', diy2: initDivisDIY2() }),
  onetick: () => ({ mode: 'onetick', onetick: initDivisOnetick() }),
  guessfisrtquotient: () => ({
    mode: 'guessfisrtquotient',
    guessfisrtquotient: initGuessFisrtQuotient(),
  }),
  nengshou: () => ({ mode: 'nengshou', nengshou: initDivisNengshou() }),
}
export const initDivis = (mode?: string) => (ownEntry(divisions, mode) ?? divisions.diy1)()
