/*
 * Draws the night landscape with fireworks, and a wooden board. The fireworks are handed to
 * `landscape` as its things, so they are painted over the sky but behind the nearest hills.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, inside, stroke } from '../hand/light'
import { palette } from '../hand/palette'
import { around, box, circle } from '../hand/shapes'
import { landscape, size, starlight } from './landscape'

const firework = (x: number, y: number, r: number, colour: string) =>
  around(12, (toX, toY, spark) => {
    const at = (reach: number) => [x + r * reach * toX, y + r * reach * toY] as const
    // Long and short sparks take turns, each with a gap before its dot. With a radius of 190 the
    // dots are centred 190 and 152 away.
    const [end, tip] = spark % 2 ? [0.58, 0.8] : [0.74, 1]
    return (
      stroke(`M${at(0.28).join(' ')}L${at(end).join(' ')}`, colour, r * 0.045) +
      fill(circle(...at(tip), r * 0.06), colour)
    )
  })

/** The hills after the contest. */
export const celebration: Drawing = {
  size,
  body: landscape(
    firework(880, 270, 190, starlight) +
      firework(1460, 290, 240, '#6d6352') +
      firework(1180, 540, 120, '#4a6a72'),
  ),
}

/**
 * The long lines start and end beyond the board's 1920, so no line end shows; the two closed
 * shapes are knots.
 */
const grain = [
  'M-20 62C300 30 520 96 860 66S1500 40 1960 78',
  'M-20 128C260 150 420 96 700 120S1300 160 1960 124',
  'M-20 204C420 168 640 232 1080 200S1600 190 1960 214',
  'M-20 262C300 246 700 280 1100 258S1700 250 1960 268',
  'M1180 150C1240 128 1330 128 1390 150C1330 172 1240 172 1180 150Z',
  'M330 232C370 218 430 218 470 232C430 246 370 246 330 232Z',
]

/** A board for brown text. */
export const board: Drawing = {
  size: [1920, 300],
  body:
    form(box(0, 0, 1920, 300, 0), palette.wood, 6, 10) +
    inside(box(6, 6, 1904, 284, 0), grain.map((line) => stroke(line, '#f0d09f', 6)).join('')),
}
