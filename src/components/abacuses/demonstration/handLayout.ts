import type { Hand } from './groupCommands'

/**
 * The measures of the hands' pictures, in the pixels of the scene. Those of the right hand, which
 * comes from the right; the left hand's are mirrored, its light is not.
 */
export const handLayout = {
  /** The palm's picture, and in it the point where the hand is placed. */
  palm: { width: 250, height: 180, x: 75, y: 90 },
  /** A finger's picture, in which its knuckle and its tip lie level. */
  finger: { width: 280, height: 160, knuckle: 240, tip: 30, y: 80 },
  /** The knuckles, from where the hand is placed. */
  knuckles: { fore: { x: -12, y: -6 }, thumb: { x: 4, y: 26 } },
}

/** An x in a picture of that width, for either hand. */
export const mirrored = (hand: Hand, x: number, width: number) => (hand === 'right' ? x : width - x)
