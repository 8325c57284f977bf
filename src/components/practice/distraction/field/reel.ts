import { range } from 'es-toolkit'
import { loadTextFonts } from '@/utils/fonts'
import type { FieldLayout } from '../disturb'
import { changeCell, newCell, type DisturbCell } from './cells'
import type { Grid } from './grid'

/** Pictures of a field, which follow each other in a circle. More of them fill a tablet's memory. */
const PICTURES = 5

/** Milliseconds for which they stay after their last use: the next number shows them again. */
const KEPT = 60_000

/** The sizes of a digit, as shares of the height of its cell. */
const SIZES = [50 / 83, 55 / 83, 60 / 83]

export interface Field extends Grid {
  layout: FieldLayout
  font: string
  /** Pixels of the device in one of the page. */
  density: number
}

function paint(cells: readonly DisturbCell[], field: Field): HTMLCanvasElement {
  const { colCount, rowCount, itemWidth, itemHeight, font, density } = field
  const canvas = document.createElement('canvas')
  canvas.width = colCount * itemWidth * density
  canvas.height = rowCount * itemHeight * density
  const context = canvas.getContext('2d')
  if (!context) return canvas
  context.scale(density, density)
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  for (const [index, { text, color, fontSize, opacity }] of cells.entries()) {
    context.font = `bold ${itemHeight * SIZES[fontSize]}px ${font}`
    context.fillStyle = color
    context.globalAlpha = opacity
    const [column, row] = [index % colCount, Math.floor(index / colCount)]
    context.fillText(text, (column + 0.5) * itemWidth, (row + 0.5) * itemHeight)
  }
  return canvas
}

async function paintReel(field: Field): Promise<HTMLCanvasElement[]> {
  // A font that can't be had leaves its stand-in.
  await loadTextFonts(field.font, ['0123456789']).catch(() => {})
  const cells = Array.from({ length: field.colCount * field.rowCount }, newCell[field.layout])
  return range(PICTURES).map(() => {
    const picture = paint(cells, field)
    for (const cell of cells) changeCell(cell, field.layout)
    return picture
  })
}

let last: { key: string; reel: Promise<HTMLCanvasElement[]> } | undefined
let release = 0

/** The pictures of a field. They are painted once for all numbers of an exercise. */
export function reelOf(field: Field): Promise<HTMLCanvasElement[]> {
  window.clearTimeout(release)
  release = window.setTimeout(() => (last = undefined), KEPT)
  const key = JSON.stringify(field)
  if (last?.key !== key) last = { key, reel: paintReel(field) }
  return last.reel
}
