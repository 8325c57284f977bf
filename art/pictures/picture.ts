import type { Paragraph } from '../../src/config/consentText'
import type { Drawing } from '../hand/drawing'

export interface Picture {
  /** Where the picture goes; the ending decides the format. */
  file: string
  /** Pixels. */
  width: number
  content: Drawing | Paragraph[]
  /** Of a JPEG. */
  quality?: number
}

/** Pictures of one folder and one width, by their names. */
export const folder = (
  path: string,
  width: number,
  drawings: Record<string, Drawing>,
  format: 'png' | 'svg' = 'png',
): Picture[] =>
  Object.entries(drawings).map(([name, content]) => ({
    file: `${path}/${name}.${format}`,
    width,
    content,
  }))
