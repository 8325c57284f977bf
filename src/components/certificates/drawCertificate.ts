import { delay } from 'es-toolkit'
import background from '@/scenes/components/share2_bg.png'
import { parseTime } from '@/utils/dateTime'
import { loadImg } from '@/utils/media'
import { paintPicture, paintTexts, type TextRow } from '@/utils/paintPicture'

export interface CertificateTexts {
  /** Of whoever gets it. */
  name?: string
  title?: string
  /** The words around the title, where they are the teacher's own. */
  description?: string
  conclusion?: string
  useCustom?: boolean
  institutionsName?: string
  date?: string
  /** It has been earned; else it is grey. */
  active?: boolean
}

const WIDTH = 1760
const HEIGHT = 1001

/** The sentence on a certificate: before the title, the title, after it. */
export function certificateSentence(texts: CertificateTexts) {
  const quoted = `“${texts.title ?? ''}”`
  return texts.useCustom
    ? [texts.description ?? '', quoted, `，${texts.conclusion ?? ''}`]
    : [`在${texts.institutionsName ?? ''}荣获`, quoted, '，特颁此证']
}

function rowsOf(texts: CertificateTexts): TextRow[] {
  const [before, title, after] = certificateSentence(texts)
  const black = (text: string, size: number) => ({ text, size, colour: '#000' })
  return [
    {
      pieces: [
        black(before, 39),
        { text: title, size: 64, colour: '#f3752a', bold: true, raise: 4 },
        black(after, 39),
      ],
      x: 0,
      y: 684,
      slot: WIDTH,
      most: 1540,
    },
    { pieces: [black(texts.institutionsName ?? '', 38)], x: 205, y: 812, slot: 360, most: 580 },
    { pieces: [black(parseTime(texts.date, '{y}/{m}/{d}') ?? '', 38)], x: 1355, y: 812 },
    { pieces: [black('UNIT', 32)], x: 340.664, y: 875 },
    { pieces: [black('DATE', 32)], x: 1427.336, y: 875 },
    {
      pieces: [{ text: texts.name ?? '', size: 92, colour: '#ec6100', bold: true }],
      x: 0,
      y: 566.5,
      slot: WIDTH,
      most: 980,
    },
  ]
}

function turnGrey(paper: CanvasRenderingContext2D) {
  const picture = paper.getImageData(0, 0, WIDTH, HEIGHT)
  const { data } = picture
  for (let place = 0; place < data.length; place += 4) {
    const mean = (data[place] + data[place + 1] + data[place + 2]) / 3
    data[place] = data[place + 1] = data[place + 2] = mean
  }
  paper.putImageData(picture, 0, 0)
}

let last: Promise<unknown> = Promise.resolve()

/**
 * Draws a certificate: the data URL of a picture, or nothing when nobody wants it any more. A page
 * of them comes one after another, for each canvas takes 7 MB.
 */
export async function drawCertificate(
  texts: CertificateTexts,
  isWanted: () => boolean,
): Promise<string | undefined> {
  const ground = await loadImg(background)
  const paint = async (paper: CanvasRenderingContext2D) => {
    paper.drawImage(ground, 0, 0)
    await paintTexts(paper, rowsOf(texts))
    if (!texts.active) turnGrey(paper)
  }
  const drawing = last.then(() => (isWanted() ? paintPicture(WIDTH, HEIGHT, paint) : undefined))
  // Between two of them the page hears its user.
  last = drawing.catch(() => {}).then(() => delay(0))
  return drawing
}
