import { range, sample, sampleSize } from 'es-toolkit'
import { randomNumList } from '@/utils/random'

/** How a number's characters are marked: by their colour, or by a frame around each. */
export type ShowMode = 'random' | 'color' | 'graph'

interface RollCell {
  text: string
  /** Empty for what only fills the row. */
  type: { ctype: 'plus' | 'minus' | ''; xls: 'color' | 'graph' | '' }
}

const ROLL_ROW_NUM = 11

const charactersOf = (number: string) => [...number.replace(/[-+x÷/]/g, '')]

/**
 * Rows of digits in which the characters of the numbers are hidden, in their order. Without
 * `isRepeat` the digits around them are all different. A very long number makes all rows longer.
 */
export function rollRows(numbers: readonly string[], showMode: ShowMode, isRepeat: boolean) {
  const length = Math.max(ROLL_ROW_NUM, ...numbers.map((number) => charactersOf(number).length))
  return numbers.map((number) => rollRow(number, length, showMode, isRepeat))
}

function rollRow(number: string, length: number, showMode: ShowMode, isRepeat: boolean) {
  const characters = charactersOf(number)
  // There are not enough different digits for a longer row.
  const repeats = isRepeat || length > ROLL_ROW_NUM
  const digits = repeats ? randomNumList(length, 0, 9, true) : range(10)
  const fillers = sampleSize([...digits.map(String), '.'], length - characters.length)
  const places = new Set(sampleSize(range(length), characters.length))
  const ctype = /^[-x÷]/.test(number) ? 'minus' : 'plus'
  const xls = showMode === 'random' ? sample(['graph', 'color'] as const) : showMode

  return range(length).map((place): RollCell =>
    places.has(place)
      ? { text: characters.shift() ?? '', type: { ctype, xls } }
      : { text: fillers.pop() ?? '', type: { ctype: '', xls: '' } },
  )
}
