import { createHash } from 'node:crypto'
import type { Tones } from './palette'

/** Named after its path, so that a drawing comes out the same every time. */
const clipName = (path: string) => 'c' + createHash('sha1').update(path).digest('hex').slice(0, 8)

/** `content`, cut to the outline `path`. */
export function inside(path: string, content: string): string {
  const name = clipName(path)
  return (
    `<clipPath id="${name}"><path d="${path}" clip-rule="evenodd"/></clipPath>` +
    `<g clip-path="url(#${name})">${content}</g>`
  )
}

export const fill = (path: string, colour: string) =>
  `<path d="${path}" fill="${colour}" fill-rule="evenodd"/>`

export const stroke = (path: string, colour: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}"` +
  ' stroke-linecap="round" stroke-linejoin="round"/>'

export const move = (x: number, y: number, content: string, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${content}</g>`

export const turn = (degrees: number, content: string) =>
  `<g transform="rotate(${degrees})">${content}</g>`

/**
 * A solid form under the light of all pictures, which comes from the top left: an edge `lit` wide
 * towards it, an edge `shaded` wide away from it.
 */
export function form(path: string, tones: Tones, lit: number, shaded = lit): string {
  const surroundings = `M-5000-5000H5000V5000H-5000Z${path}`
  return (
    fill(path, tones.mid) +
    inside(
      path,
      move(lit, lit, fill(surroundings, tones.light)) +
        move(-shaded, -shaded, fill(surroundings, tones.dark)),
    )
  )
}

/** A raised line: a sign on a button, a check mark. */
export const raised = (path: string, tones: Tones, width: number, height: number) =>
  move(height, height, stroke(path, tones.dark, width)) + stroke(path, tones.mid, width)
