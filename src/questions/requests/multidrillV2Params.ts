/** Chosen digits, as texts. */
type Digits = string[]

/** Zeros in a factor: 1 some, 2 none, 3 at random. */
type Zeros = number

interface PlaceMulti {
  multiplicand: number
  multiplicandType: Zeros
  includeZeroNum: number
  multiplier: Digits
}

interface DecimalFactor {
  /** Digits before and after the point. */
  digits: number
  frac: number
  type: Zeros
}

/**
 * Settings of the multiplication drill; one record for each kind of question. Here the first factor
 * is the `multiplicand`; for the generator it is the multiplier.
 */
export interface MultidrillV2Params {
  /** Name of the chosen kind. */
  calc: string
  nineNineFormula: { formulas: Digits; fill: boolean; fillTypes: string[] }
  offsidePlus: {
    type: number
    strokes: number
    formulas: Digits
    oneProductDigit: number
    oneProductStroke: number
  }
  oneDigitMultiTwoDigit: { multiplier: Digits; carry: number }
  oneDigitMulti: PlaceMulti
  twoDigitMulti: PlaceMulti
  multiSynthesis: {
    multiplicand: DecimalFactor
    multiplier: DecimalFactor
    alternate: boolean
    answerRetain: number
  }
  unitLastCarry: {
    multiplicand: { digits: number; type: Zeros; includeZeroNum: number }
    multiplier: { value: Digits }
  }
  onetick: {
    multiplicand: { digits: number; type: Zeros }
    multiplier: { value: Digits; includeZeroNum: number }
  }
}
