/*
 * Reads the digits that the demonstration abacus shows from the colours of its picture. digitsSeen
 * picks five points for each rod, coloursAt turns scene points into canvas pixels, and whatever
 * isn't the ground's colour counts as a bead.
 */
import type { Locator } from '@playwright/test'
import { beadY } from '../src/components/abacuses/abacusScene/layout'
import { layout } from '../src/components/abacuses/demonstration/layout'

type Point = [x: number, y: number]

export const rodX = (rod: number) => layout.firstRod + layout.rodStep * rod

/** The colours of points of the demonstration abacus, such as "#2b3445". */
export const coloursAt = (canvas: Locator, points: Point[]) =>
  canvas.evaluate(
    (element: HTMLCanvasElement, { points, width, height }) => {
      const scale = element.height / height
      // The scene fills the height; width left over is split evenly between both sides.
      const left = (element.width - width * scale) / 2
      const picture = element.getContext('2d')!
      const hex = (value: number) => value.toString(16).padStart(2, '0')
      return points.map(([x, y]) => {
        const { data } = picture.getImageData(
          Math.round(left + x * scale),
          Math.round(y * scale),
          1,
          1,
        )
        return `#${Array.from(data.slice(0, 3), hex).join('')}`
      })
    },
    { points, ...layout },
  )

const GROUND = '#2b3445'

/** What the beads of each rod show. Behind the last one at the beam, the ground is seen. */
export async function digitsSeen(canvas: Locator): Promise<string> {
  // The points lie beside the rod: anything but the exact ground colour would pass for a bead.
  const rods = Array.from({ length: layout.rods }, (_, rod) => rodX(rod) - 20)
  const places = rods.flatMap((x) => layout.rest.map((_, i): Point => [x, beadY(layout, i, true)]))
  const isBead = (await coloursAt(canvas, places)).map((colour) => colour !== GROUND)
  const digit = (_: number, rod: number) => {
    const [upper, ...lower] = isBead.slice(5 * rod, 5 * rod + 5)
    // Beads at the beam come first: true, true, false, true gives 2, or 7 with the upper bead. No
    // gap means four.
    const gap = lower.indexOf(false)
    return (upper ? 5 : 0) + (gap < 0 ? 4 : gap)
  }
  return rods.map(digit).join('')
}
