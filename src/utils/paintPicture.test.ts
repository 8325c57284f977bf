/*
 * Checks where paintTexts puts each piece of a row and how far it shrinks a row. A plain object
 * stands in for the canvas context and records the texts and underlines in the order they are
 * painted, so the order of the expected lists matters.
 */
import { expect, it, vi } from 'vitest'
import { paintTexts, type TextRow } from './paintPicture'

const piece = (text: string, more = {}) => ({ text, size: 10, colour: '#000', ...more })

/** Writes rows in a font whose characters are as wide as high; tells what stands where. */
async function write(rows: TextRow[]) {
  Object.defineProperty(document, 'fonts', {
    configurable: true,
    value: { load: vi.fn().mockRejectedValue(new Error('offline')) },
  })
  vi.spyOn(console, 'error').mockReturnValue()
  const written: unknown[] = []
  const paper = {
    font: '',
    // The size is read back from the font text, so a row is measured rightly only if the font was
    // set before: three characters at 10px are 30 wide.
    measureText: (text: string) => ({ width: text.length * Number(/[\d.]+/.exec(paper.font)) }),
    fillText: (text: string, x: number, y: number) => written.push([text, x, y, paper.font]),
    fillRect: (...place: number[]) => written.push(place),
  }
  const factors = await paintTexts(paper as unknown as CanvasRenderingContext2D, rows)
  return { written, factors }
}

it('writes the pieces of a row one after another, also without the font', async () => {
  const pieces = [
    piece('林小满', { bold: true, underline: true }),
    piece('同学', { gap: 8, raise: 4 }),
  ]
  // The second piece begins at 100 + 30 + 8 = 138, and is raised from 50 to 46. The underline lies
  // 8 below the baseline.
  expect((await write([{ pieces, x: 100, y: 50 }])).written).toEqual([
    ['林小满', 100, 50, 'bold 10px appRegular, sans-serif'],
    [100, 58, 30, 4],
    ['同学', 138, 46, '10px appRegular, sans-serif'],
  ])
})

// Ten characters are 100 wide, so centring in 360 starts at 100 + 130 = 230. Forty are 400 wide,
// and 300 / 400 gives 0.75.
it.each([
  ['centres a row in its slot', 10, { slot: 360 }, 230, 1],
  ['begins a wider row at the left end of the slot', 40, { slot: 360 }, 100, 1],
  ['makes a row smaller that has too little space', 40, { most: 300 }, 100, 0.75],
  ['never enlarges one', 10, { most: 300 }, 100, 1],
])('%s', async (_, length, place, left, factor) => {
  const row = { pieces: [piece('字'.repeat(length))], x: 100, y: 50, ...place }
  const { written, factors } = await write([row])
  expect(written).toEqual([
    [expect.anything(), left, 50, `${10 * factor}px appRegular, sans-serif`],
  ])
  expect(factors).toEqual([factor])
})
