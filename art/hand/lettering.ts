import { accessSync } from 'node:fs'

const bold = '/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc'

/** A Chinese text in bold, centred at x, on the line y. */
export function lettering(text: string, x: number, y: number, size: number, colour: string) {
  accessSync(bold) // a missing font would be replaced without a word
  return (
    `<text x="${x}" y="${y}" font-family="Noto Sans CJK SC" font-weight="700"` +
    ` font-size="${size}" text-anchor="middle" fill="${colour}">${text}</text>`
  )
}
