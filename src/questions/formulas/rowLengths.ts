import { maxBy, randomInt, range, shuffle } from 'es-toolkit'

/** How many rows of each length a question has: `digit3` holds those of three digits. */
export type RowCounts = Partial<Record<`digit${number}`, number>>

/** The counts from the shortest length up. */
export const rowCounts = (digits: RowCounts = {}, longest = 12) =>
  range(1, longest + 1).map((length) => Math.max(digits[`digit${length}`] ?? 0, 0))

/** The rows of a question, alike (1), counted by length from 1 (2) or with the length of each (3). */
export type RowsParam =
  { type: 1; strokes: number; digits: number } | { type: 2 | 3; param2: readonly number[] }

/** Counts of rows by length, written out: 2 and 1 give 1, 1, 2. */
export const lengthsOf = (counts: readonly number[]) =>
  counts.flatMap((rows, index) => Array<number>(rows).fill(index + 1))

/** In random order, except that the longest row comes last only when it is alone. */
function mixed(lengths: readonly number[]): number[] {
  const longest = maxBy(lengths, (length) => length)
  if (!longest) throw new Error('参数2错误')
  const others = shuffle(lengths)
  others.splice(others.indexOf(longest), 1)
  others.splice(randomInt(Math.max(others.length, 1)), 0, longest)
  return others
}

export function rowLengths(param: RowsParam): number[] {
  if (param.type === 1) {
    const { strokes, digits } = param
    if (strokes > 0 && digits > 0) return Array<number>(strokes).fill(digits)
  } else if (param.param2.length > 0) {
    return mixed(param.type === 2 ? lengthsOf(param.param2) : param.param2)
  }
  throw new Error('没有指定参数')
}
