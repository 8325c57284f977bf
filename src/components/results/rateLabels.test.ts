/*
 * Checks `placeLabels` for 3 to 13 labels by turning each into the rectangle its text fills, then
 * holding that against the box, the circle and the other rectangles.
 */
import { range } from 'es-toolkit'
import { expect, it } from 'vitest'
import { placeLabels } from './rateLabels'

const box = { left: 0, top: 0, width: 1000, height: 600 }
/**
 * The radius `drawRadar` takes for this box: 0.66 * 600 / 2.
 */
const circle = { x: 500, y: 300, radius: 198 }

it.each(range(3, 14))('keeps %i labels apart, inside and off the circle', (count) => {
  const height = 84
  const areas = placeLabels(Array(count).fill(180), height, circle, box, 10).map(
    ({ x, top, align, width: room }) => {
      expect(room).toBeGreaterThan(150)
      const width = Math.min(room, 180)
      const left = x - { left: 0, center: width / 2, right: width }[align]
      return { left, right: left + width, top, bottom: top + height }
    },
  )
  expect(areas).toHaveLength(count)
  for (const [index, { left, right, top, bottom }] of areas.entries()) {
    expect(Math.min(left, top, box.width - right, box.height - bottom)).toBeGreaterThanOrEqual(0)
    // Distance from the centre to the closest point of the rectangle; a term is 0 where the centre
    // lies within its span on that axis.
    const nearest = Math.hypot(
      Math.max(left - circle.x, circle.x - right, 0),
      Math.max(top - circle.y, circle.y - bottom, 0),
    )
    expect(nearest).toBeGreaterThan(circle.radius)
    const covered = areas
      .slice(index + 1)
      .filter(
        (other) =>
          other.left < right && left < other.right && other.top < bottom && top < other.bottom,
      )
    expect(covered).toEqual([])
  }
})
