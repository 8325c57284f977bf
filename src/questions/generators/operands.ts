import { sample } from 'es-toolkit'
import { randomNumBoth, randomNumList } from '@/utils/random'

/** The size of one operand. How the decimal code `frac` is read depends on the kind of question. */
export interface OperandSetting {
  digits: number
  frac: string
}

/** Random digits, the first of them not 0. Where none are asked for it is "0". */
export function drawOperand(digits: number): string {
  const drawn = digits > 0 ? randomNumList(digits, 0, 9, true) : [0]
  if (digits > 0 && drawn[0] === 0) drawn[0] = randomNumBoth(1, 9)
  return drawn.join('')
}

/** One of the digits that `allowed` is written with: 259 allows 2, 5 and 9. */
export function pickDigit(allowed: unknown): string {
  const digits = String(allowed).match(/[1-9]/g)
  if (!digits) throw new Error('数据异常')
  return sample(digits)
}

export const noSuchSetting = () => new Error('没有此配置！')
