/** A row's operator, and the family of question that it belongs to. */
export const syParams = {
  '+': { type: 'plminus', symbol: '+-' },
  '-': { type: 'plminus', symbol: '+-' },
  x: { type: 'multi', symbol: 'x' },
  '÷': { type: 'divis', symbol: '÷' },
} as const

export type Operator = keyof typeof syParams

/** How one question is shown and judged. */
export interface QaInfo {
  type: (typeof syParams)[Operator]['type']
  symbol: (typeof syParams)[Operator]['symbol']
  /** One value is a blank to fill in; `fillCol` holds them all. */
  isFill: boolean
  /** Written working: the rows of `disCol`, each one place further. */
  isDislocation: boolean
  /** The answer has the two parts of `ansCol`. */
  isAnsCol: boolean
  /** The answer is a quotient with its remainder. */
  isRemainderBtn: boolean
  /** The question in one line. */
  format: string
  fillCol: {
    /** First operand, second operand, result, remainder. */
    o: string
    t: string
    tt: string
    f: string
    /** Which of them is the blank, and what stands in its place. */
    key: '' | 'o' | 't' | 'tt'
    fs: string
  }
  disCol: string[]
  ansCol: string[]
  /** The easier question to show beside this one; empty when there is none. */
  contrast: { question?: string[]; answer?: string; format?: string }
}

export const newQaInfo = (operator: Operator): QaInfo => ({
  ...syParams[operator],
  isFill: false,
  isDislocation: false,
  isAnsCol: false,
  isRemainderBtn: false,
  format: '',
  fillCol: { o: '', t: '', tt: '', f: '', key: '', fs: '' },
  disCol: [],
  ansCol: [],
  contrast: {},
})
