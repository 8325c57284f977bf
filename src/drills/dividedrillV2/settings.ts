import type { Option } from '@/components/form/field'
import type { DividedrillV2Params } from '@/questions/requests/dividedrillV2Params'
import { numbered } from '../options'

/** Which value of a question is left out. */
export const BLANKS: readonly Option[] = [
  { label: '填被除数', value: 'bcs' },
  { label: '填除数', value: 'cs' },
  { label: '填商', value: 's' },
]

/** The head of the dividend beside the divisor. */
export const HEADS: readonly Option[] = [
  { label: '被大（头大）', value: 'big' },
  { label: '被小（头小）', value: 'small' },
]

/** How the first digit of a quotient is estimated. */
export const ESTIMATES: readonly Option[] = [
  { label: '除首估商', value: 'csgs' },
  { label: '除首加一估商', value: 'csgs1' },
  { label: '除二位估商', value: 'csgs2' },
]

export const ZEROS: readonly Option[] = [
  { label: '含“0”', value: 'zero' },
  { label: '不含“0”', value: 'noZero' },
  { label: '随机', value: 'random' },
]

export const MODES = numbered('模式一', '模式二')

type Ways = Pick<DividedrillV2Params['oneDigitDivide'], 'mode'>

export const isWay = (way: number) => (settings: Ways) => settings.mode === way

/** The path of a value that either way has for itself. */
export const ofWay =
  <Name extends string>(name: Name) =>
  ({ mode }: Ways) =>
    mode === 1 ? (`diy1.${name}` as const) : (`diy2.${name}` as const)

type Mixed = DividedrillV2Params['divideSynthesis']

const QUOTIENTS: readonly Option[] = [
  { label: '整除', value: 'zc' },
  { label: '除尽', value: 'cj' },
  { label: '除不尽', value: 'cbj' },
]

const hasDecimals = ({ diy1 }: Mixed) => diy1.dividendFrac > 0 || diy1.divisorFrac > 0

/** Beside decimals no quotient is whole by design. */
export const quotientsOf = (mixed: Mixed) => (hasDecimals(mixed) ? QUOTIENTS.slice(1) : QUOTIENTS)

/** Whoever changes decimals chooses anew between quotients that end and those that don't. */
export function renewQuotient(mixed: Mixed) {
  if (mixed.mode === 1 && hasDecimals(mixed)) mixed.diy1.type = 'cj'
}

/** All digits but 0. */
const nine = () => [...'123456789']

export function freshDividedrill(): DividedrillV2Params {
  const fillIn = () => ({ formulas: nine(), fill: ['bcs', 'cs', 's'] })
  const cases = () => ({ type1: ['big', 'small'], type2: 'zero' })
  return {
    calc: '九九填空',
    nineNineFill: fillIn(),
    remainderFill: fillIn(),
    guessfisrtquotient: {
      dividend: 2,
      divisor: 2,
      type1: ['big', 'small'],
      type2: ['csgs', 'csgs1', 'csgs2'],
    },
    offsideMinus: { type: 1, strokes: 3, formulas: nine(), cDigit: 2, cStrokes: 3 },
    oneDigitDivide: {
      mode: 1,
      diy1: { dividend: 3, divisor: nine(), ...cases() },
      diy2: { quotient: 2, divisor: nine(), ...cases() },
    },
    multidigitDivide: {
      mode: 1,
      diy1: { dividend: 4, divisor: 2, ...cases() },
      diy2: { quotient: 2, divisor: 2, ...cases() },
    },
    remainderDivide: {
      mode: 1,
      diy1: { dividend: 3, divisor: 2, ...cases() },
      diy2: { quotient: 1, divisor: 2, ...cases() },
    },
    divideSynthesis: {
      mode: 1,
      diy1: {
        dividend: 3,
        divisor: 1,
        dividendFrac: 0,
        divisorFrac: 0,
        answerRetain: 0,
        type: 'zc',
      },
      diy2: { quotient: 2, divisor: 1, quotientFrac: 0, divisorFrac: 0 },
    },
  }
}
