/*
 * Shapes and shades a bead. The outline stands alone too, as the friends' bodies use it.
 */
import { fill, inside, move, stroke } from './light'
import type { Tones } from './palette'

/**
 * Centred on the origin, with everything in shares of half the width and height. For 200 by 160
 * the flat top runs from -40 to 40 at -80.
 */
export function beadOutline(width: number, height: number): string {
  const [a, b] = [width / 2, height / 2]
  return (
    `M${-a} 0C${-a} ${-b * 0.34} ${-a * 0.76} ${-b} ${-a * 0.4} ${-b}H${a * 0.4}` +
    `C${a * 0.76} ${-b} ${a} ${-b * 0.34} ${a} 0S${a * 0.76} ${b} ${a * 0.4} ${b}H${-a * 0.4}` +
    `C${-a * 0.76} ${b} ${-a} ${b * 0.34} ${-a} 0Z`
  )
}

/** An abacus bead on an upright rod, its centre at x y. */
export function bead(x: number, y: number, width: number, height: number, tones: Tones): string {
  const [a, b] = [width / 2, height / 2]
  const outline = beadOutline(width, height)
  // Runs out to the square corners, so it needs the clip to the outline.
  const underside = `M${-a} ${-b * 0.08}Q0 ${b * 0.42} ${a} ${-b * 0.08}V${b}H${-a}Z`
  const glint = `M${-a * 0.56} ${-b * 0.3}Q${-a * 0.42} ${-b * 0.62} ${-a * 0.06} ${-b * 0.62}`
  return move(
    x,
    y,
    fill(outline, tones.mid) +
      inside(outline, fill(underside, tones.dark)) +
      stroke(glint, tones.light, height * 0.11),
  )
}
