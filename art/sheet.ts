/*
 * Puts rendered files on one large sheet to compare them by eye. Each file gets a cell in a grid,
 * and its layers are composited in the order entry gives them.
 */
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import sharp, { type OverlayOptions } from 'sharp'
import { palette } from './hand/palette'

const cell = { width: 560, height: 260 }
const columns = 6
const grounds = [palette.paper.light, palette.night.mid]

/** One picture on both grounds, large and 60 high, with its name. */
async function entry(file: string, index: number): Promise<OverlayOptions[]> {
  // Cells fill row by row: index 8 is column 2 of row 1, so left is 1120 and top is 260.
  const left = (index % columns) * cell.width
  const top = Math.floor(index / columns) * cell.height
  // With two grounds this is 280. The large picture takes 10 to 180 and the small one 190 to 270,
  // so both fit.
  const half = cell.width / grounds.length
  const large = await sharp(file).resize(170, 170, { fit: 'inside' }).png().toBuffer()
  const small = await sharp(file).resize(80, 60, { fit: 'inside' }).png().toBuffer()
  const name = await sharp({ text: { text: basename(file), font: 'sans 15', rgba: true } })
    .png()
    .toBuffer()
  // Later layers cover earlier ones, so each ground has to come before the pictures on it.
  return [
    ...grounds.flatMap((background, i) => [
      {
        input: { create: { width: half, height: 210, channels: 3 as const, background } },
        left: left + i * half,
        top,
      },
      { input: large, left: left + i * half + 10, top: top + 20 },
      { input: small, left: left + i * half + 190, top: top + 20 },
    ]),
    { input: name, left: left + 10, top: top + 222 },
  ]
}

/** Lays the rendered pictures side by side; gives the sheet's path. */
export async function contactSheet(files: string[]): Promise<string> {
  const sheet = join(tmpdir(), 'pictures.png')
  // Promise.all keeps the order of files, and map hands over the index that places the cell.
  const entries = await Promise.all(files.map(entry))
  await sharp({
    create: {
      width: columns * cell.width,
      height: Math.ceil(files.length / columns) * cell.height,
      channels: 3,
      background: palette.paper.dark,
    },
  })
    .composite(entries.flat())
    .toFile(sheet)
  return sheet
}
