import { range } from 'es-toolkit'
import { prepareFont } from '@/utils/fonts'
import { cornerOf, placeLabels, type Box } from './rateLabels'

/** How one part of a homework went. */
export interface RateItem {
  /** May have several lines. */
  label: string
  /** Whole percent, without the sign. */
  value: string
}

/** Lengths are pixels of the canvas. */
export interface RateLook {
  /** Of texts and axes. */
  ink: string
  font: string
  /** Of the texts under a bar, and of those around a radar. */
  barText: number
  radarText: number
  /** Of the number above a bar. */
  figure: number
  bar: number
  /** Of the rings of a radar, and of the ground between them. */
  ring: string
  ground: string
  /** Stands before the rate. */
  caption: string
}

const YELLOW = '#FFD400'
const LINE_HEIGHT = 1.25
/** Lines that stay free between two texts around a radar. */
const APART = 0.4
/** Up to here items are bars. */
const MOST_BARS = 2

/** The middle of a radar: a part without a right answer still has its corner. */
const LOWEST = -50
const RINGS = 8
/** Of half the smaller side. */
const RADIUS = 0.66

const linesOf = ({ label, value }: RateItem, { caption }: RateLook) =>
  `${label}\n${caption}${value}%`.split('\n')

type Paper = CanvasRenderingContext2D

function drawLines(
  paper: Paper,
  lines: string[],
  x: number,
  top: number,
  size: number,
  width: number,
) {
  lines.forEach((line, index) =>
    paper.fillText(line, x, top + (index + 0.5) * size * LINE_HEIGHT, Math.max(width, 1)),
  )
}

function drawBars(paper: Paper, box: Box, items: readonly RateItem[], look: RateLook) {
  const { ink, font, barText, figure, bar } = look
  const lines = items.map((item) => linesOf(item, look))
  const height = barText * LINE_HEIGHT
  const gap = height / 2
  const left = box.left + barText * 3
  const width = box.left + box.width - left
  const top = box.top + gap + figure * LINE_HEIGHT
  const most = Math.max(1, ...lines.map(({ length }) => length))
  const bottom = box.top + box.height - 2 * gap - height * most
  const heightOf = (rate: number) => ((bottom - top) * rate) / 100

  paper.fillStyle = paper.strokeStyle = ink
  paper.font = `${barText}px ${font}`
  paper.textAlign = 'right'
  for (const rate of range(0, 101, 20)) {
    paper.fillText(String(rate), left - gap, bottom - heightOf(rate))
  }
  paper.beginPath()
  paper.moveTo(left, top)
  paper.lineTo(left, bottom)
  paper.lineTo(left + width, bottom)
  paper.stroke()

  paper.textAlign = 'center'
  const room = width / items.length
  for (const [index, { value }] of items.entries()) {
    const middle = left + room * (index + 0.5)
    const rate = heightOf(Number(value))
    paper.fillStyle = 'rgba(255, 255, 255, 0.2)'
    paper.fillRect(middle - bar / 2, top, bar, bottom - top)
    paper.fillStyle = YELLOW
    paper.fillRect(middle - bar / 2, bottom - rate, bar, rate)
    paper.fillStyle = ink
    paper.font = `${barText}px ${font}`
    drawLines(paper, lines[index], middle, bottom + gap, barText, room - gap)
    paper.font = `${figure}px ${font}`
    paper.fillText(value, middle, bottom - rate - (figure * LINE_HEIGHT) / 2)
  }
}

/** Draws a shape with a corner for each part, so far from the middle. */
function drawShape(paper: Paper, { x, y }: { x: number; y: number }, distances: readonly number[]) {
  paper.beginPath()
  for (const [index, distance] of distances.entries()) {
    const { across, up } = cornerOf(index, distances.length)
    paper.lineTo(x + across * distance, y - up * distance)
  }
  paper.closePath()
}

function drawRadar(paper: Paper, box: Box, items: readonly RateItem[], look: RateLook) {
  const { ink, font, radarText, ring, ground } = look
  const radius = (RADIUS * Math.min(box.width, box.height)) / 2
  const centre = { x: box.left + box.width / 2, y: box.top + box.height / 2 }

  for (const step of range(RINGS, 0, -1)) {
    drawShape(paper, centre, Array(items.length).fill((radius * step) / RINGS))
    if (step === RINGS) {
      paper.fillStyle = ground
      paper.fill()
    }
    paper.strokeStyle = ring
    paper.stroke()
  }
  for (const index of items.keys()) {
    const { across, up } = cornerOf(index, items.length)
    paper.beginPath()
    paper.moveTo(centre.x, centre.y)
    paper.lineTo(centre.x + across * radius, centre.y - up * radius)
    paper.stroke()
  }

  const distances = items.map(({ value }) => (radius * (Number(value) - LOWEST)) / (100 - LOWEST))
  drawShape(paper, centre, distances)
  paper.strokeStyle = paper.fillStyle = YELLOW
  paper.globalAlpha = 0.6
  paper.fill()
  paper.globalAlpha = 1
  paper.stroke()

  const lines = items.map((item) => linesOf(item, look))
  const most = Math.max(...lines.map(({ length }) => length))
  const gap = radius / 16
  // At the sides the texts stand in columns; one stands above the circle.
  const size = Math.min(
    radarText,
    box.height / Math.ceil((items.length - 1) / 2) / (most + APART) / LINE_HEIGHT,
    (box.height / 2 - radius - gap) / most / LINE_HEIGHT,
  )
  const height = (most + APART) * size * LINE_HEIGHT
  paper.fillStyle = ink
  paper.font = `${size}px ${font}`
  const widths = lines.map((texts) =>
    Math.max(...texts.map((text) => paper.measureText(text).width)),
  )
  placeLabels(widths, height, { ...centre, radius }, box, gap).forEach((label, index) => {
    paper.textAlign = label.align
    const free = height - lines[index].length * size * LINE_HEIGHT
    const above = label.align === 'center' ? (index === 0 ? free : 0) : free / 2
    drawLines(paper, lines[index], label.x, label.top + above, size, label.width)
  })
}

/** Before it is there, texts show in a stand-in. */
export const prepareRateFont = (font: string, items: readonly RateItem[]) =>
  prepareFont(font, [...items.map(({ label }) => label), '正确率：%0123456789'])

/** Draws how the parts of a homework went: one or two as bars, more as a radar. */
export function drawRates(
  paper: CanvasRenderingContext2D,
  box: Box,
  items: readonly RateItem[],
  look: RateLook,
) {
  paper.save()
  paper.textBaseline = 'middle'
  paper.lineWidth = Math.max(look.radarText / 12, 1)
  paper.lineJoin = 'round'
  if (items.length > MOST_BARS) drawRadar(paper, box, items, look)
  else drawBars(paper, box, items, look)
  paper.restore()
}
