import type { Option } from '@/components/form/field'
import type { MultidrillV2Params } from '@/questions/requests/multidrillV2Params'
import { numbered } from '../options'

/** Which value of a question may be left out, as the generator names them. */
export const BLANKS: readonly Option[] = [
  { label: '乘数一', value: 'multiplier' },
  { label: '乘数二', value: 'multiplicand' },
  { label: '积', value: 'product' },
]

export const CARRIES = numbered(
  '进位，进位',
  '进位，不进位',
  '不进位，进位',
  '不进位，不进位',
  '随机',
)

/** Zeros in a factor; only the first choice counts them. */
export const ZEROS = numbered('含“0”', '不含“0”', '随机')

/** A number of three digits and more can have a zero within. */
export const fewestZeros = (digits: number) => (digits >= 3 ? 1 : 0)

/** All digits but 0. */
const nine = () => [...'123456789']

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
    includeZeroNum: 1,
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
