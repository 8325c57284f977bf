import type { FieldLayout } from '../disturb'
import { changeCell, newCell } from './cells'
import type { DigitSheet } from './digitSheet'
import type { Grid } from './grid'

/** A field of digits; its cells are measured in pixels of the canvas. */
export interface Field extends Grid {
  layout: FieldLayout
  /** The ten digits beside each other, each in a cell of its own, in the largest size. */
  digits: DigitSheet
  /** Milliseconds before the first change. */
  calm: number
}

/** The sizes of a digit, as shares of the largest. */
const SIZES = [50 / 60, 55 / 60, 1]

/** Milliseconds between two changes. */
const SPEED = 200

/** Paints the field and goes on changing it until it is called off. */
export function runField(canvas: HTMLCanvasElement | OffscreenCanvas, field: Field): () => void {
  const { layout, colCount, rowCount, itemWidth, itemHeight, digits, calm } = field
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  const randomList = Array.from({ length: colCount * rowCount }, newCell[layout])

  function paint() {
    context.clearRect(0, 0, canvas.width, canvas.height)
    randomList.forEach(({ text, color, fontSize, opacity }, index) => {
      const left = (index % colCount) * itemWidth
      const top = Math.floor(index / colCount) * itemHeight
      const [width, height] = [itemWidth * SIZES[fontSize], itemHeight * SIZES[fontSize]]
      const [x, y] = [left + (itemWidth - width) / 2, top + (itemHeight - height) / 2]
      const digit = Number(text) * itemWidth

      context.globalAlpha = opacity
      context.drawImage(digits, digit, 0, itemWidth, itemHeight, x, y, width, height)
      // Colours what is there, which is the digit.
      context.globalAlpha = 1
      context.globalCompositeOperation = 'source-atop'
      context.fillStyle = color
      context.fillRect(left, top, itemWidth, itemHeight)
      context.globalCompositeOperation = 'source-over'
    })
  }

  function change() {
    for (const cell of randomList) changeCell(cell, layout)
    paint()
  }

  paint()
  let timer = setTimeout(() => {
    change()
    timer = setInterval(change, SPEED)
  }, calm)
  return () => clearInterval(timer)
}
