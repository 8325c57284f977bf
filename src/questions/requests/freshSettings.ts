/*
 * Builds complete settings for the addition and subtraction, multiplication and division drills.
 * Each function returns new objects and arrays at every call, and so do the small helpers inside,
 * so a form can change its settings without altering another's. A fresh record holds values for
 * every kind of question, not just for the one that `calc` names.
 */
import { range } from 'es-toolkit'
import type { RowCounts } from '../formulas/rowLengths'
import type { DividedrillV2Params } from './dividedrillV2Params'
import type { MultidrillV2Params } from './multidrillV2Params'
import type { PlminusV2Params } from './plminusV2Params'

/* The settings with which the forms of the drills open. The tests start from them. */

/** Counts for the first lengths; the others have `rest` rows. */
const rows = (rest: number, ...counts: number[]): RowCounts =>
  Object.fromEntries(range(12).map((place) => [`digit${place + 1}`, counts[place] ?? rest]))

/**
 * Strings, because the settings keep their digits as text. Zero is not among them; `twoDigitMulti`
 * adds it itself.
 */
const nine = () => [...'123456789']

export function freshPlminus(): PlminusV2Params {
  // A function, so that `uniformity` and `random` don't share one object. `rows(0, 0, 2)` sets
  // `digit2` to 2 and the other eleven lengths to 0.
  const mixed = () => ({
    digits: rows(0, 0, 2),
    mode: 1,
    multiSort: 2,
    multiNum: 1,
    advance: false,
  })
  // `rows(1)` gives every length one row, `rows(1, 3, 2)` gives 3, 2 and then ten times 1, and
  // `rows(1, 3)` gives 3 and then eleven times 1.
  return {
    calc: '均匀题型',
    uniformity: mixed(),
    random: mixed(),
    decimal: {
      digits: rows(1),
      mindigits: 1,
      maxdigits: 1,
      strokes: 1,
      multiSort: 2,
      mode: 1,
      numCode: 1,
      advance: false,
      decimal: 0,
    },
    fallibleMix: {
      digits: rows(1, 3, 2),
      mindigits: 1,
      maxdigits: 3,
      strokes: 1,
      multiSort: 2,
      option: 1,
      pattern: 1,
      strokeCount: 2,
      type: 1,
      group: [],
    },
    extendDigit: {
      digits: rows(1, 3),
      mindigits: 1,
      maxdigits: 3,
      strokes: 1,
      multiSort: 2,
      option: 1,
      addNum: 0,
      gradeNum: 2,
      multiple: false,
      mode: 1,
      array: [],
      loop: 1,
      type: 1,
    },
  }
}

/**
 * `multiSynthesis` opens with 0 places in both factors, which `synthesisMultipli` refuses until
 * digits are set.
 */
export const freshMultidrill = (): MultidrillV2Params => ({
  calc: '九九口诀',
  nineNineFormula: { formulas: nine(), fill: false, fillTypes: ['multiplier'] },
  offsidePlus: {
    type: 1,
    strokes: 3,
    formulas: nine(),
    oneProductDigit: 3,
    oneProductStroke: 2,
  },
  oneDigitMultiTwoDigit: { multiplier: nine(), carry: 1 },
  oneDigitMulti: { multiplicand: 2, multiplicandType: 1, multiplier: nine(), includeZeroNum: 1 },
  twoDigitMulti: {
    multiplicand: 2,
    multiplicandType: 1,
    multiplier: [...nine(), '0'],
    includeZeroNum: 2,
  },
  multiSynthesis: {
    multiplicand: { digits: 0, frac: 0, type: 1 },
    multiplier: { digits: 0, frac: 0, type: 1 },
    alternate: false,
    answerRetain: 0,
  },
  unitLastCarry: {
    multiplicand: { digits: 3, type: 3, includeZeroNum: 0 },
    multiplier: { value: ['2', '4', '5', '8'] },
  },
  onetick: {
    multiplicand: { digits: 3, type: 3 },
    multiplier: { value: ['2', '5'], includeZeroNum: 2 },
  },
})

/**
 * `cases` is called anew for each way because spreading copies only the top level: from a shared
 * record, `diy1` and `diy2` would hold the same `type1` array. Both ways are filled in from the
 * start, so switching `mode` to 2 finds usable values.
 */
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
