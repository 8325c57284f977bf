/** Outlines as path data, all of them with round corners. */

export type Point = [x: number, y: number]

export const circle = (x: number, y: number, r: number) => ellipse(x, y, r, r)

export const ellipse = (x: number, y: number, rx: number, ry: number) =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 1 ${2 * rx} 0a${rx} ${ry} 0 1 1 ${-2 * rx} 0Z`

/** A bar whose ends are half circles. */
export const bar = (x: number, y: number, width: number, height: number) =>
  `M${x + height / 2} ${y}h${width - height}a${height / 2} ${height / 2} 0 0 1 0 ${height}` +
  `h${height - width}a${height / 2} ${height / 2} 0 0 1 0 ${-height}Z`

/** Draws `part` `count` times round a centre; x y is the direction, clockwise from the top. */
export const around = (count: number, part: (x: number, y: number, index: number) => string) =>
  Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI
    return part(Math.sin(angle), -Math.cos(angle), i)
  }).join('')

const round = (value: number) => Math.round(value * 100) / 100

/** The point `distance` from `from` towards `to`, at most half way. */
function towards([x, y]: Point, [toX, toY]: Point, distance: number): Point {
  const part = Math.min(distance / Math.hypot(toX - x, toY - y), 0.5)
  return [round(x + (toX - x) * part), round(y + (toY - y) * part)]
}

/** A closed outline through `corners`; each corner is cut off `r` before it and rounded. */
export function polygon(corners: Point[], r: number): string {
  const arcs = corners.map((corner, i) => {
    const before = towards(corner, corners.at(i - 1)!, r)
    const after = towards(corner, corners[(i + 1) % corners.length], r)
    return `${before.join(' ')}Q${corner.map(round).join(' ')} ${after.join(' ')}`
  })
  return `M${arcs.join('L')}Z`
}

export function box(x: number, y: number, width: number, height: number, r: number): string {
  const corners: Point[] = [
    [x, y],
    [x + width, y],
    [x + width, y + height],
    [x, y + height],
  ]
  return polygon(corners, r)
}

export function star(x: number, y: number, r: number): string {
  const corners = Array.from({ length: 10 }, (_, i): Point => {
    const [angle, reach] = [(i / 5) * Math.PI, i % 2 ? r * 0.52 : r]
    return [x + reach * Math.sin(angle), y - reach * Math.cos(angle)]
  })
  return polygon(corners, r * 0.16)
}
