import { sumBy } from 'es-toolkit'
import { prepareFont } from './fonts'

/** Lengths are pixels of the canvas. */
interface Piece {
  text: string
  size: number
  colour: string
  bold?: boolean
  /** How far it stands above the line's own baseline. */
  raise?: number
  /** Free space before it. */
  gap?: number
  underline?: boolean
}

/** One line, made of pieces that follow each other. */
export interface TextRow {
  pieces: readonly Piece[]
  /** The left end. */
  x: number
  /** The baseline. */
  y: number
  /** Centres the row in so much width; a wider row begins at `x`. */
  slot?: number
  /** A row that is wider gets smaller, until it fits. */
  most?: number
}

const FONT = 'appRegular'

/** Paints a picture that is never part of the page: the data URL of a JPEG. */
export async function paintPicture(
  width: number,
  height: number,
  paint: (paper: CanvasRenderingContext2D) => Promise<void>,
): Promise<string> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  try {
    const paper = canvas.getContext('2d')
    if (!paper) throw new Error('The page has no room for another canvas')
    await paint(paper)
    return canvas.toDataURL('image/jpeg', 1)
  } finally {
    // Else its memory stays taken for long, and web views have little of it for canvases.
    canvas.width = canvas.height = 0
  }
}

/** Writes on a picture. Resolves with the factor by which each row had to be made smaller. */
export async function paintTexts(
  paper: CanvasRenderingContext2D,
  rows: readonly TextRow[],
): Promise<number[]> {
  const texts = rows.flatMap(({ pieces }) => pieces.map(({ text }) => text))
  await prepareFont(FONT, texts)

  function measure({ text, size, bold, gap = 0 }: Piece, factor = 1) {
    paper.font = `${bold ? 'bold ' : ''}${size * factor}px ${FONT}, sans-serif`
    return { gap: gap * factor, width: paper.measureText(text).width }
  }

  return rows.map(({ pieces, x, y, slot = 0, most = Infinity }) => {
    const full = sumBy(pieces, (piece) => measure(piece).gap + measure(piece).width)
    const factor = Math.min(most / full, 1)
    let left = x + Math.max((slot - full * factor) / 2, 0)
    for (const piece of pieces) {
      const { gap, width } = measure(piece, factor)
      left += gap
      paper.fillStyle = piece.colour
      paper.fillText(piece.text, left, y - (piece.raise ?? 0) * factor)
      if (piece.underline) paper.fillRect(left, y + 8, width, 4)
      left += width
    }
    return factor
  })
}
