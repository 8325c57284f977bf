interface FillIn {
  formulas: string[]
  /** Which values may be the blank: "bcs" the dividend, "cs" the divisor, "s" the quotient. */
  fill: string[]
}

interface Cases {
  /** "big" and "small": the head of the dividend beside the divisor. */
  type1: string[]
  /** Zeros in the question: "zero", "noZero" or "random". */
  type2: string
}

/** `diy1` sets the digits of the dividend, `diy2` those of the quotient; `mode` 1 or 2 chooses. */
export interface TwoWays<Divisor> {
  mode: number
  diy1: Cases & { dividend: number; divisor: Divisor }
  diy2: Cases & { quotient: number; divisor: Divisor }
}

/** Settings of the division drill; one record for each kind of question. */
export interface DividedrillV2Params {
  /** Name of the chosen kind. */
  calc: string
  nineNineFill: FillIn
  remainderFill: FillIn
  guessfisrtquotient: { dividend: number; divisor: number; type1: string[]; type2: string[] }
  offsideMinus: {
    /** 1 takes `strokes` and `formulas`, 2 `cStrokes` and `cDigit`. */
    type: number
    strokes: number
    formulas: string[]
    cDigit: number
    cStrokes: number
  }
  oneDigitDivide: TwoWays<string[]>
  multidigitDivide: TwoWays<number>
  remainderDivide: TwoWays<number>
  divideSynthesis: {
    mode: number
    diy1: {
      dividend: number
      divisor: number
      dividendFrac: number
      divisorFrac: number
      answerRetain: number
      /** "zc" without a rest, "cj" ends, "cbj" does not end. */
      type: string
    }
    diy2: { quotient: number; divisor: number; quotientFrac: number; divisorFrac: number }
  }
}
