import type { Page } from '@playwright/test'
import sharp from 'sharp'

/** Its colour tells a number from all that surrounds it. */
const MARK =
  '.numberBox, .barrierContent, #jspsych-html-keyboard-response-stimulus { background: #f0f !important }'

/** Pixels that only a number fills. A digit of the field around it may have its colour, too. */
const AREA = 100

async function isMarked(picture: string): Promise<boolean> {
  const { data, info } = await sharp(Buffer.from(picture, 'base64'))
    .raw()
    .toBuffer({ resolveWithObject: true })
  let marked = 0
  for (let at = 0; at < data.length; at += info.channels) {
    const [red, green, blue] = data.subarray(at, at + 3)
    if (red > 180 && green < 80 && blue > 180) marked += 1
  }
  return marked > AREA
}

/**
 * Watches the display itself, since a busy page can't tell when its frames show. `end` resolves with
 * the milliseconds for which each number was on it.
 */
export async function watchDisplay(page: Page) {
  const frames: { time: number; picture: string }[] = []
  await page.evaluate((rule) => {
    const sheet = new CSSStyleSheet()
    sheet.insertRule(rule)
    document.adoptedStyleSheets.push(sheet)
  }, MARK)
  const session = await page.context().newCDPSession(page)
  session.on('Page.screencastFrame', ({ data, metadata, sessionId }) => {
    frames.push({ time: Number(metadata.timestamp) * 1000, picture: data })
    void session.send('Page.screencastFrameAck', { sessionId })
  })
  await session.send('Page.startScreencast', { format: 'jpeg', maxWidth: 320, maxHeight: 200 })

  async function end() {
    await session.send('Page.stopScreencast')
    const times: number[] = []
    let shownAt: number | undefined
    for (const { time, picture } of frames) {
      if (await isMarked(picture)) {
        shownAt ??= time
      } else if (shownAt !== undefined) {
        times.push(time - shownAt)
        shownAt = undefined
      }
    }
    return times
  }

  return { end }
}
