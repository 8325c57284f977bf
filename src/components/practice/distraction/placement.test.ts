/*
 * Draws many random places and checks the bounds they keep: for numbers where they start and where
 * their way ends, for strips the cells they cover and how many different ones turn up.
 */
import { range, uniq } from 'es-toolkit'
import { describe, expect, it } from 'vitest'
import type { RadiationDistance } from './disturb'
import { placeNumber, placeStrip } from './placement'

const box = { width: 1000, height: 500 }
const number = { width: 200, height: 100 }

const place = (layout: Parameters<typeof placeNumber>[0], distance?: RadiationDistance) =>
  range(200).map(() => {
    const { left, top, way = [0, 0] } = placeNumber(layout, box, number, distance ?? 'random')!
    return { left, top, endLeft: left + way[0], endTop: top + way[1] }
  })

const isInside = (left: number, top: number) => left >= 0 && left <= 800 && top >= 0 && top <= 400

describe('a number', () => {
  it('stands or ends where all of it can be seen', () => {
    for (const layout of ['number', 'insideRadiation', 'exteriorRadiation'] as const) {
      const ends = place(layout)
      expect(ends.filter(({ endLeft, endTop }) => !isInside(endLeft, endTop))).toEqual([])
      expect(uniq(ends.map(({ endLeft }) => endLeft)).length).toBeGreaterThan(100)
    }
  })

  it('that is larger than its box begins at the corner', () => {
    // Box and number change places here, so the free room would be negative and is cut to 0.
    expect(placeNumber('number', number, box, 'random')).toEqual({ left: 0, top: 0 })
  })

  it('flies out from the middle, as far as it is told', () => {
    for (const { left, top, endLeft, endTop } of place('insideRadiation', 'short')) {
      expect([left, top]).toEqual([400, 200])
      // Undoes the stretch of the box: each axis draws its own share from 0.3 to 0.46, so the
      // distance lies between these, give or take rounding.
      const share = Math.hypot((endLeft - 400) / 400, (endTop - 200) / 200)
      expect(share).toBeGreaterThanOrEqual(0.299)
      expect(share).toBeLessThanOrEqual(0.461)
    }
  })

  it('flies in from just outside an edge', () => {
    const outside = place('exteriorRadiation').map(({ left, top }) =>
      left === -200
        ? 'left'
        : left === 1000
          ? 'right'
          : top === -100
            ? 'top'
            : top === 500 && 'bottom',
    )
    expect(new Set(outside)).toEqual(new Set(['left', 'right', 'top', 'bottom']))
  })
})

// Starts in rows and in columns add up: 5 characters fit 7 ways into each of 5 rows and one way
// into each of 11 columns, which makes 46. Where 9 characters fit nowhere, the fallback is the one
// strip.
it.each([
  // Columns, rows and length; how many strips there are.
  [11, 5, 6, 5 * 6],
  [11, 5, 5, 5 * 7 + 11],
  [3, 2, 3, 2],
  [3, 2, 9, 1],
])('in %i × %i cells, %i characters have their strips', (columns, rows, length, count) => {
  const strips = range(count * 50).map(() => placeStrip(length, columns, rows))
  expect(new Set(strips.map((strip) => JSON.stringify(strip))).size).toBe(count)
  const ends = strips.map(({ layout, column, row }) =>
    layout === 'row' ? column + length <= columns : row + length <= rows,
  )
  // A count of 1 stands for that fallback, the one case here that sticks out.
  expect(ends.every((fits) => fits === count > 1)).toBe(true)
})
