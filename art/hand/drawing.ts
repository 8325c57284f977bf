export interface Drawing {
  /** Width and height of the coordinates that `body` uses. */
  size: [width: number, height: number]
  /** SVG elements. */
  body: string
}

/** The drawing as an SVG document, `width` pixels wide. */
export function toSvg({ size: [w, h], body }: Drawing, width = w): string {
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${(width * h) / w}"` +
    ` viewBox="0 0 ${w} ${h}">${body}</svg>`
  )
}
