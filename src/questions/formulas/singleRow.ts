import { range, sample } from 'es-toolkit'
import { formulasConfig } from './limitedRules'
import { mergeFmsInput } from './lessons'
import type { FormulasRule } from './rules'

/**
 * The one row of a question that has no more. It practises no formula; its digits are those that
 * the formulas up to `place` can set.
 */
export function singleRow(
  place: number,
  digits: number,
  rules: readonly FormulasRule[] = formulasConfig,
): number {
  const least = rules[place - 1].cfg?.param1DigitsLimits?.[digits] ?? 1
  if (least < 0) throw new Error(`预检程序提示：在参数1下，不能用${digits}位出题`)
  if (least > 1) {
    throw new Error(`预检程序提示：在参数1 或者使用同位下，用${digits}位出题至少要有${least}口`)
  }
  if (digits < 1) throw new Error('尝试出题 出题失败超过次数限制')

  const moves = mergeFmsInput(rules.slice(0, place))
  const shown = range(2, 9).filter((digit) => moves[digit])
  const higher = Array.from({ length: digits - 1 }, () => sample(shown))
  return Number([...higher, sample(moves[0]?.p ?? [])].join(''))
}
