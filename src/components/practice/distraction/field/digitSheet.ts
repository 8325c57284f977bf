import { loadTextFonts } from '@/utils/fonts'
import type { Grid } from './grid'

const DIGITS = '0123456789'

/** The size of a digit, as a share of the height of its cell. */
const SIZE = 60 / 83

type Cell = Pick<Grid, 'itemWidth' | 'itemHeight'>
export type DigitSheet = ImageBitmap | HTMLCanvasElement

async function draw(font: string, { itemWidth, itemHeight }: Cell): Promise<DigitSheet> {
  // A font that can't be had leaves its stand-in.
  await loadTextFonts(font, [DIGITS]).catch(() => {})
  const canvas = document.createElement('canvas')
  canvas.width = Math.ceil(itemWidth * DIGITS.length)
  canvas.height = Math.ceil(itemHeight)
  const context = canvas.getContext('2d')
  if (context) {
    context.font = `bold ${itemHeight * SIZE}px ${font}`
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    for (const digit of DIGITS) {
      context.fillText(digit, (Number(digit) + 0.5) * itemWidth, itemHeight / 2)
    }
  }
  // A worker takes no canvas. Views that have no bitmaps have no worker for the fields either.
  if ('createImageBitmap' in window) return createImageBitmap(canvas)
  return canvas
}

let last: { key: string; sheet: Promise<DigitSheet> } | undefined

/** The ten digits beside each other, each in a cell of this size. */
export function digitSheet(font: string, cell: Cell): Promise<DigitSheet> {
  const key = JSON.stringify([font, cell])
  if (last?.key !== key) last = { key, sheet: draw(font, cell) }
  return last.sheet
}
