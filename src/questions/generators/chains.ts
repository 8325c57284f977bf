import { partition, range } from 'es-toolkit'
import { calcAnswer } from '../converters/sums'
import { ownEntry } from '@/utils/ownEntry'
import { plminusOption, type NType } from '../types/chains'
import type { MadeQuestion } from './madeSet'

/** The settings of a drill for each operation. */
interface ByOperation<Setting> {
  plminus: 'plus' | 'minus'
  plus?: Setting
  minus?: Setting
}

/** The hundred beads: a run of numbers, all added or all subtracted. */
export interface DbzOptions extends ByOperation<{ start: number; end: number; basics: number }> {
  nType: NType
}

/** One number, added or subtracted again and again. */
export type DsjjOptions = ByOperation<{ destiny: number; count: number; startNumber: number }>

const oddAndEven = (numbers: readonly number[]) => partition(numbers, (number) => number % 2 !== 0)

const orders: Record<string, (numbers: number[]) => number[]> = {
  sbz: (numbers) => numbers,
  nbz: (numbers) => numbers.reverse(),
  xqho: (numbers) => oddAndEven(numbers).flat(),
  xohq: (numbers) => oddAndEven(numbers).reverse().flat(),
}

/** A question without rows comes of settings without an operation or without numbers. */
function chain<Setting>(
  options: ByOperation<Setting>,
  read: (setting: Setting) => { first: number; numbers: readonly number[] },
): MadeQuestion {
  const operation = plminusOption.find(({ value }) => value === options.plminus)
  const setting = operation && options[operation.value]
  if (!setting) return { q: [], a: '' }

  const { first, numbers } = read(setting)
  const rows = numbers.map((number) => `${operation.label}${number}`)
  const q = first > 0 ? [String(first), ...rows] : rows
  return { q, a: calcAnswer(q).a }
}

export const genDbzQa = (options: DbzOptions) =>
  chain(options, ({ start, end, basics }) => {
    const inOrder = ownEntry(orders, options.nType)
    return { first: basics, numbers: inOrder?.(range(start, end + 1)) ?? [] }
  })

export const genDsjjQa = (options: DsjjOptions) =>
  chain(options, ({ destiny, count, startNumber }) => ({
    first: startNumber,
    numbers: Array<number>(count).fill(destiny),
  }))
