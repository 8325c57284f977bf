/*
 * Turns the runs of each paragraph into Pango markup, lets sharp set it as an image and puts that
 * on white paper with an equal margin all round.
 */
import { accessSync } from 'node:fs'
import sharp, { type Sharp } from 'sharp'
import type { Paragraph } from '../../src/config/consentText'
import { palette } from './palette'

const font = {
  font: 'Noto Sans CJK SC 39',
  fontfile: '/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc',
}
const margin = 60
const gap = '\n<span size="40%">\n</span>'

/**
 * The & goes first: the other way round, < would become &lt; and then &amp;lt;, which shows as
 * text.
 */
const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;')

/** Paragraphs on white paper, `width` pixels wide and as high as they need. */
export function page(paragraphs: Paragraph[], width: number): Sharp {
  accessSync(font.fontfile) // a missing font would be replaced without a word
  const lines = paragraphs
    .filter((runs) => runs.length > 0)
    .map((runs) =>
      runs.map(({ text, bold }) => (bold ? `<b>${escape(text)}</b>` : escape(text))).join(''),
    )
  const text = `<span foreground="${palette.brown.mid}">${lines.join(gap)}</span>`
  // Leaves room for the margins that extend adds again: 1500 gives a column of 1380, and 1380 + 2
  // * 60 is 1500.
  const column = width - 2 * margin
  const paper = { background: '#fff' }
  return sharp({ text: { ...font, text, width: column, dpi: 72, spacing: 12, rgba: true } })
    .resize({ width: column, fit: 'contain', position: 'left', ...paper })
    .extend({ top: margin, bottom: margin, left: margin, right: margin, ...paper })
    .flatten(paper)
}
