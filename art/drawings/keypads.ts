/*
 * Draws three small tablets that differ in where the keypad lies. `layout` paints the tablet, the
 * question and the answer, and hands the keypad its area and rows. The answer and its line are
 * placed from the keypad's top and middle, so they move along with it.
 */
import { digits } from '../hand/digits'
import type { Drawing } from '../hand/drawing'
import { fill, form, stroke } from '../hand/light'
import { palette } from '../hand/palette'
import { box } from '../hand/shapes'

interface Area {
  x: number
  y: number
  width: number
  height: number
}

/**
 * Rows of keys, with the delete and the confirm key in a column at their right.
 * A repeated mark is one wide key.
 */
function keypad({ x, y, width, height }: Area, rows: string[]): string {
  // Marks are counted, not keys, so '00.' fills three columns. The first row sets the number for
  // all, and rows should be equally long; one more column is added for delete and confirm.
  const columns = rows[0].length
  const [w, h] = [width / (columns + 1), height / rows.length]
  const gap = Math.min(w, h) * 0.16
  const key = (column: number, row: number, wide: number, high: number, face: string) =>
    fill(
      box(x + column * w + gap / 2, y + row * h + gap / 2, wide * w - gap, high * h - gap, gap),
      face,
    )
  const label = (mark: string, column: number, row: number, colour: string) =>
    digits(mark, x + column * w, y + row * h, Math.min(w, h) * 0.52, colour)

  const numbers = rows.flatMap((row, r) =>
    [...row.matchAll(/(.)\1*/g)].map(
      ({ 0: marks, 1: mark, index }) =>
        key(index, r, marks.length, 1, palette.paper.mid) +
        label(mark, index + marks.length / 2, r + 0.5, palette.night.mid),
    ),
  )
  // Delete takes the upper half of the rows and confirm the lower: two rows each with four rows,
  // one each with two.
  const half = rows.length / 2
  return (
    numbers.join('') +
    key(columns, 0, 1, half, palette.red.mid) +
    label('×', columns + 0.5, half / 2, palette.paper.light) +
    key(columns, half, 1, half, palette.green.mid) +
    label('✓', columns + 0.5, half * 1.5, palette.paper.light)
  )
}

const tablet =
  form(box(2, 2, 316, 196, 20), palette.wood, 4, 5) +
  fill(box(15, 15, 290, 170, 9), palette.night.mid)

/** A tablet with a question, the answer typed so far and the keypad. */
function layout(question: [x: number, y: number], keys: Area, rows: string[]): Drawing {
  const middle = keys.x + keys.width / 2
  return {
    size: [320, 200],
    body:
      tablet +
      digits('12+8', ...question, 38, palette.paper.light) +
      digits('20', middle, keys.y - 23, 22, palette.orange.light) +
      stroke(`M${middle - 34} ${keys.y - 7}h68`, palette.orange.mid, 3) +
      keypad(keys, rows),
  }
}

const threeWide = ['123', '456', '789', '00.']
const sixWide = ['123456', '78900.']

export const largeAtRight = layout([86, 100], { x: 158, y: 60, width: 140, height: 118 }, threeWide)
export const smallAtRight = layout([104, 100], { x: 204, y: 98, width: 94, height: 80 }, threeWide)
export const atBottom = layout([160, 46], { x: 22, y: 112, width: 276, height: 66 }, sixWide)
