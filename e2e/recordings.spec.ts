/*
 * Compares the length of a joined recording with the lengths of its single words, at three speeds,
 * using the browser's own audio decoder.
 */
import { expect, test } from '@playwright/test'
import { recordingAt, speechFor } from '../sandbox/storage/recordings'

test('a joined recording plays each of its words for its whole time', async ({ page }) => {
  const words = ['一', '千', '零', '五', '乘以', '三']
  for (const speed of [0.333, 1, 4]) {
    const items = speechFor([words.join(''), ...words], speed)
    const recordings = await Promise.all(items.map(({ key }) => recordingAt(key)))
    const [whole, ...parts] = await page.evaluate(
      (files) => {
        // The files cross into the page as base64 text. Length is counted in sample frames at
        // 22,050 per second, so the sum can be compared exactly.
        const lengthOf = async (file = '') => {
          const data = await (await fetch(`data:audio/mpeg;base64,${file}`)).arrayBuffer()
          return (await new OfflineAudioContext(1, 1, 22_050).decodeAudioData(data)).length
        }
        return Promise.all(files.map(lengthOf))
      },
      recordings.map((file) => file?.toString('base64')),
    )
    expect(whole).toBeGreaterThan(0)
    expect(whole).toBe(parts.reduce((sum, length) => sum + length))
  }
})
