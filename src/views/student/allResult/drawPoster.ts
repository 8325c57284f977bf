import { withTimeout } from 'es-toolkit'
import {
  drawRates,
  prepareRateFont,
  type RateItem,
  type RateLook,
} from '@/components/results/drawRates'
import background from '@/scenes/student/share_bg.png'
import { durationText } from '@/utils/dateTime'
import { loadImg } from '@/utils/media'
import { paintPicture, paintTexts, type TextRow } from '@/utils/paintPicture'
import { toast } from '@/utils/toast'

/** What the poster says of a homework and of its student. */
export interface SharePosterRecord {
  userName: string
  /** The student's institution. */
  pName: string
  /** Days with practice. */
  totalCount: number
  radarData: readonly RateItem[]
  data: {
    homework: { title: string }
    /** Seconds. */
    totalTime: number | string
    totalSmallCount: number
    incorrectTotalCount: number
    /** With its percent sign. */
    correctRate: string
  }
  /** The address of a picture; empty without one. */
  qrcode: string
}

/** Milliseconds for the QR picture, without which the rest can be shown as well. */
const PATIENCE = 10_000
const WIDTH = 750
const HEIGHT = 1334
const RED = '#B63300'
const LEFT = 102
/** What lines may take of the white card. */
const LINE = 555.263671875

/** What a student is who got so much right. */
export function getDesignation(correctRate: string): string {
  const rate = parseFloat(correctRate)
  if (rate >= 60 && rate < 80) return '心算新手'
  if (rate >= 80 && rate < 90) return '心算熟手'
  if (rate >= 90 && rate < 100) return '心算能手'
  return rate === 100 ? '心算达人' : ''
}

const red = (text: string, size: number, more = {}) => ({ text, size, colour: RED, ...more })

export function figuresText({ data }: SharePosterRecord) {
  const { totalSmallCount, incorrectTotalCount, totalTime } = data
  const right = totalSmallCount - incorrectTotalCount
  return `总题数${totalSmallCount}题 答对${right}题 用时${durationText(totalTime)}`
}

function rowsOf(record: SharePosterRecord): TextRow[] {
  const designation = getDesignation(record.data.correctRate)
  const name = red(record.userName, 54, { bold: true, underline: true })
  const hint = { text: '扫码跟我做同学吧！', size: 24, colour: '#FFF' }
  const days = `累计做题${record.totalCount}天`
  return [
    { pieces: [name, red('同学：', 38, { gap: 8 })], x: LEFT, y: 280, most: LINE },
    {
      pieces: [red(designation && `“${designation}”`, 84, { bold: true })],
      x: 0,
      y: 395,
      slot: WIDTH,
    },
    { pieces: [red(days, 38)], x: 250, y: 460 },
    { pieces: [hint], x: 338, y: 1142, most: 216 },
    { pieces: [red(record.pName, 34)], x: 346, y: 1220, most: 306 },
  ]
}

/** Between the white card and that of the QR picture. */
const places = {
  bars: { left: 94, top: 632, width: 590, height: 396 },
  radar: { left: 82, top: 622, width: 590, height: 410 },
}

function chartOf(items: readonly RateItem[]) {
  const isRadar = items.length > 2
  const look: RateLook = {
    ink: isRadar ? RED : '#000',
    font: 'appRegular, sans-serif',
    barText: 18,
    radarText: 14,
    figure: 20,
    bar: 80,
    ring: '#FFF',
    ground: 'rgba(255, 255, 255, 0.3)',
    caption: isRadar ? '正确率:' : '正确率：',
  }
  return { place: isRadar ? places.radar : places.bars, look }
}

/** Afresh: a copy that the browser has kept may lack the right to be read. */
const loadQrcode = (address: string) =>
  withTimeout(() => loadImg(`${address}?v=${Math.random()}`), PATIENCE).catch((error) => {
    console.error('The poster has no QR picture:', String(error))
    toast('error', '获取二维码失败！')
  })

/** Draws the results of a homework as a poster: the data URL of a picture. */
export async function drawPoster(record: SharePosterRecord): Promise<string> {
  const ground = await loadImg(background)
  const qrcode = record.qrcode ? await loadQrcode(record.qrcode) : undefined

  return paintPicture(WIDTH, HEIGHT, async (paper) => {
    paper.drawImage(ground, 0, 0)
    if (qrcode) paper.drawImage(qrcode, LEFT, 1050, 180, 180)

    const figures = { pieces: [red(figuresText(record), 30)], x: LEFT, y: 585, most: LINE }
    const [factor] = await paintTexts(paper, [figures, ...rowsOf(record)])
    // In the size of the figures, whatever its own length.
    const title = red(record.data.homework.title.slice(0, 18), 30 * factor)
    await paintTexts(paper, [{ pieces: [title], x: LEFT, y: 520 }])
    paper.fillStyle = '#FFA31B'
    for (const top of [528, 593]) paper.fillRect(LEFT, top, LINE, 8)

    const { place, look } = chartOf(record.radarData)
    await prepareRateFont(look.font, record.radarData)
    drawRates(paper, place, record.radarData, look)
  })
}
