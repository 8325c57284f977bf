import { random, range, sample } from 'es-toolkit'
import { randomNumBoth } from '@/utils/random'
import type { DisturbLayout, RadiationDistance } from './disturb'

export interface Size {
  width: number
  height: number
}

/** Where a number stands in its box and, where it flies, the way to its end. */
export interface Place {
  left: number
  top: number
  way?: [x: number, y: number]
}

/** Shares of the way from the middle to the edge. */
const distances: Record<RadiationDistance, readonly [least: number, most: number]> = {
  random: [0.3, 0.98],
  short: [0.3, 0.46],
  middle: [0.5, 0.65],
  long: [0.7, 0.98],
}

/** From the middle outwards, in any direction. */
function outwards(free: Size, distance: RadiationDistance): Place {
  const [left, top] = [free.width / 2, free.height / 2]
  const angle = random(2 * Math.PI)
  const [least, most] = distances[distance]
  const way: Place['way'] = [
    left * random(least, most) * Math.cos(angle),
    top * random(least, most) * Math.sin(angle),
  ]
  return { left, top, way }
}

/** From just outside one of the edges to any place inside. */
function inwards(free: Size, box: Size, number: Size): Place {
  const beside = [-number.width, box.width] as const
  const above = [-number.height, box.height] as const
  const isFromSide = Math.random() < 0.5
  const left = isFromSide ? sample(beside) : randomNumBoth(...beside)
  const top = isFromSide ? randomNumBoth(...above) : sample(above)
  const way: Place['way'] = [free.width * Math.random() - left, free.height * Math.random() - top]
  return { left, top, way }
}

/** Chooses the place of a number; in the other layouts it stands where the page puts it. */
export function placeNumber(
  layout: DisturbLayout,
  box: Size,
  number: Size,
  distance: RadiationDistance,
): Place | undefined {
  /** What the box has left beside the number; none where the number is larger. */
  const free = {
    width: Math.max(box.width - number.width, 0),
    height: Math.max(box.height - number.height, 0),
  }
  switch (layout) {
    case 'number':
      return { left: randomNumBoth(0, free.width), top: randomNumBoth(0, free.height) }
    case 'insideRadiation':
      return outwards(free, distance)
    case 'exteriorRadiation':
      return inwards(free, box, number)
  }
}

export interface Strip {
  layout: 'row' | 'column'
  column: number
  row: number
}

/** A strip of `length` cells in a field. Where none fits, it begins at the first cell. */
export function placeStrip(length: number, columns: number, rows: number): Strip {
  const starts = (room: number) => range(Math.max(room - length + 1, 0))
  const strips: Strip[] = [
    ...range(rows).flatMap((row) =>
      starts(columns).map((column) => ({ layout: 'row', column, row }) as const),
    ),
    ...range(columns).flatMap((column) =>
      starts(rows).map((row) => ({ layout: 'column', column, row }) as const),
    ),
  ]
  return sample(strips) ?? { layout: 'row', column: 0, row: 0 }
}
