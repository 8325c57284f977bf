import { move, stroke } from './light'

/** The centre line of each mark, 60 wide and 100 high. */
const lines: Record<string, string> = {
  0: 'M30 8C44 8 52 24 52 50S44 92 30 92 8 76 8 50 16 8 30 8Z',
  1: 'M16 24L34 8V92',
  2: 'M10 30C10 16 18 8 30 8C43 8 51 17 51 30C51 50 10 70 9 92H52',
  3: 'M11 20C15 12 22 8 30 8C42 8 50 16 50 28C50 41 41 48 28 48C42 48 52 56 52 69C52 83 43 92 29 92C19 92 12 87 8 79',
  4: 'M41 92V8L7 66H54',
  5: 'M48 8H16L13 46C18 41 24 39 31 39C44 39 52 50 52 65C52 81 43 92 29 92C20 92 13 88 8 81',
  6: 'M46 14C41 10 37 8 32 8C16 8 8 28 8 58C8 80 16 92 30 92C43 92 52 81 52 66C52 51 43 41 31 41C19 41 9 50 8 62',
  7: 'M8 8H52C38 30 28 58 25 92',
  8: 'M30 8C42 8 49 16 49 27C49 39 41 47 30 47S11 39 11 27C11 16 18 8 30 8ZM30 47C43 47 52 56 52 69C52 83 43 92 30 92S8 83 8 69C8 56 17 47 30 47Z',
  9: 'M14 86C19 90 23 92 28 92C44 92 52 72 52 42C52 20 44 8 30 8C17 8 8 19 8 34C8 49 17 59 29 59C41 59 51 50 52 38',
  '+': 'M8 54H52M30 32V76',
  '−': 'M8 54H52',
  '÷': 'M8 54H52M29.5 24H30.5M29.5 84H30.5',
  '.': 'M29 90H31',
  '×': 'M2 22L58 78M58 22L2 78',
  '✓': 'M-4 54L22 78L64 24',
}

/** Centres of neighbouring marks are 76 apart. */
const pitch = 76

/** A number or a sum in the hand of the pictures, centred at x y, `height` high. */
export function digits(text: string, x: number, y: number, height: number, colour: string): string {
  const scale = height / 100
  const width = (text.length - 1) * pitch + 60
  const marks = [...text].map((mark, i) => move(i * pitch, 0, stroke(lines[mark], colour, 15)))
  return move(x - (width / 2) * scale, y - height / 2, marks.join(''), scale)
}
