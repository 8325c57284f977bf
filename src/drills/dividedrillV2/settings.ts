import type { DividedrillV2Params } from '@/questions/requests/dividedrillV2Params'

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
