import { range } from 'es-toolkit'

export interface Box {
  left: number
  top: number
  width: number
  height: number
}

export interface Circle {
  x: number
  y: number
  radius: number
}

export interface RateLabel {
  x: number
  top: number
  /** Where `x` lies in the text. */
  align: 'left' | 'center' | 'right'
  /** What it may take. */
  width: number
}

/** A corner of so many, clockwise from the top. */
export const cornerOf = (index: number, count: number) => {
  const angle = (2 * Math.PI * index) / count
  return { across: Math.sin(angle), up: Math.cos(angle) }
}

/** Moves what stands in a column apart, and into the space from `top` to `bottom`. */
function spread(tops: number[], height: number, top: number, bottom: number) {
  const places = [...tops]
  places.forEach((_, index) => {
    places[index] = Math.max(places[index], index > 0 ? places[index - 1] + height : top)
  })
  for (let index = places.length - 1; index >= 0; index -= 1) {
    const end = index < places.length - 1 ? places[index + 1] : bottom
    places[index] = Math.min(places[index], end - height)
  }
  return places
}

/**
 * Places the texts at the corners of a radar: outside its circle, inside the box, clear of each
 * other. All are equally high; `widths` are their own.
 */
export function placeLabels(
  widths: readonly number[],
  height: number,
  { x, y, radius }: Circle,
  box: Box,
  gap: number,
): RateLabel[] {
  const count = widths.length
  const labels: RateLabel[] = []
  const placeInMiddle = (index: number, top: number) => {
    labels[index] = { x, top, align: 'center', width: Math.min(widths[index], box.width / 2) }
    return labels[index]
  }
  const middle = [placeInMiddle(0, y - radius - gap - height)]
  if (count % 2 === 0) middle.push(placeInMiddle(count / 2, y + radius + gap))

  /** How far from the middle line the space for a label begins. */
  function inset(top: number) {
    const away = Math.max(top - y, y - top - height, 0)
    const besides = middle.filter((label) => Math.abs(label.top - top) < height)
    return Math.max(
      Math.sqrt(Math.max(radius ** 2 - away ** 2, 0)),
      ...besides.map(({ width }) => width / 2),
    )
  }

  const half = Math.ceil(count / 2)
  const sides = [
    { align: 'left', sign: 1, indexes: range(1, half) },
    { align: 'right', sign: -1, indexes: range(count - 1, count - half, -1) },
  ] as const
  for (const { align, sign, indexes } of sides) {
    const wished = indexes.map(
      (index) => y - (radius + gap) * cornerOf(index, count).up - height / 2,
    )
    const tops = spread(wished, height, box.top, box.top + box.height)
    indexes.forEach((index, place) => {
      const start = inset(tops[place]) + gap
      const room = box.width / 2 - start
      labels[index] = { x: x + sign * start, top: tops[place], align, width: room }
    })
  }
  return labels
}
