import { average, fromDecibels, peak, rate, scaled, toDecibels, type Samples } from './samples'

/** The two filters of ITU-R BS.1770. */
const shelf = { gain: fromDecibels(4), frequency: 1681.97, q: 0.7072 }
const highPass = { frequency: 38.135, q: 0.5003 }

function filtered(sound: Samples, b: number[], a: number[]): Samples {
  let [x1, x2, y1, y2] = [0, 0, 0, 0]
  return sound.map((x) => {
    const y = (b[0] * x + b[1] * x1 + b[2] * x2 - a[1] * y1 - a[2] * y2) / a[0]
    ;[x2, x1, y2, y1] = [x1, x, y1, y]
    return y
  })
}

/** Sound as the ear weighs it: deep tones count little, those around 3 kHz most. */
function weighted(sound: Samples): Samples {
  const k = Math.tan((Math.PI * shelf.frequency) / rate)
  const middle = shelf.gain ** 0.4996667741545416
  const shelved = filtered(
    sound,
    [
      shelf.gain + (middle * k) / shelf.q + k * k,
      2 * (k * k - shelf.gain),
      shelf.gain - (middle * k) / shelf.q + k * k,
    ],
    [1 + k / shelf.q + k * k, 2 * (k * k - 1), 1 - k / shelf.q + k * k],
  )
  const h = Math.tan((Math.PI * highPass.frequency) / rate)
  return filtered(
    shelved,
    [1, -2, 1],
    [1 + h / highPass.q + h * h, 2 * (h * h - 1), 1 - h / highPass.q + h * h],
  )
}

/** Loudness in decibels of the parts that carry the sound; pauses, tails and hisses don't count. */
export function loudness(sound: Samples): number {
  const power = average(
    weighted(sound).map((x) => x * x),
    0.02,
  )
  const limit = peak(power) / 10
  const carrying = power.filter((x) => x > limit)
  return toDecibels(Math.sqrt(carrying.reduce((sum, x) => sum + x, 0) / carrying.length))
}

export const levelled = (sound: Samples, wanted: number) =>
  scaled(sound, fromDecibels(wanted - loudness(sound)))
