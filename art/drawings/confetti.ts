/*
 * Turns each streamer about its own middle before moving it to its place, with colours repeating
 * after six; an empty list gives an empty string.
 */
import { fill, move, turn } from '../hand/light'
import { palette } from '../hand/palette'
import { box } from '../hand/shapes'

const { cyan, green, orange, red, violet, yellow } = palette
const colours = [yellow, red, cyan, green, violet, orange]

/** Each streamer has its place and its turn. */
export const confetti = (streamers: number[][]) =>
  streamers
    .map(([x, y, degrees], i) =>
      move(x, y, turn(degrees, fill(box(-13, -6, 26, 12, 4), colours[i % colours.length].mid))),
    )
    .join('')
