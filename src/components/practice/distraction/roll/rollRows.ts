import { range, sample, sampleSize } from 'es-toolkit'
import { randomNumList } from '@/utils/random'

/** How a number's characters are marked: by their colour, or by a frame around each. */
export type ShowMode = 'random' | 'color' | 'graph'

export interface RollCell {
  text: string
  /** Empty for what only fills the row. */
  type: { ctype: 'plus' | 'minus' | ''; xls: 'color' | 'graph' | '' }
}

export const ROLL_ROW_NUM = 11

/**
 * A row of digits in which the characters of a number are hidden, in their order. Without
 * `isRepeat` the digits around them are all different.
 */
export function rollRow(number: string, showMode: ShowMode, isRepeat: boolean): RollCell[] {
  const characters = [...number.replace(/[-+x÷/]/g, '')].slice(0, ROLL_ROW_NUM)
  const digits = isRepeat ? randomNumList(ROLL_ROW_NUM, 0, 9, true) : range(10)
  const fillers = sampleSize([...digits.map(String), '.'], ROLL_ROW_NUM - characters.length)
  const places = new Set(sampleSize(range(ROLL_ROW_NUM), characters.length))
  const ctype = /^[-x÷]/.test(number) ? 'minus' : 'plus'
  const xls = showMode === 'random' ? sample(['graph', 'color'] as const) : showMode

  return range(ROLL_ROW_NUM).map((place) =>
    places.has(place)
      ? { text: characters.shift() ?? '', type: { ctype, xls } }
      : { text: fillers.pop() ?? '', type: { ctype: '', xls: '' } },
  )
}
