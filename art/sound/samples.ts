/** One channel, -1 to 1, `rate` values a second. */
export type Samples = Float32Array<ArrayBuffer>

/** As espeak-ng speaks. */
export const rate = 22_050

export const peak = (sound: Samples) => sound.reduce((most, x) => Math.max(most, Math.abs(x)), 0)

export const scaled = (sound: Samples, factor: number) => sound.map((x) => x * factor)

export const toDecibels = (ratio: number) => 20 * Math.log10(ratio)
export const fromDecibels = (decibels: number) => 10 ** (decibels / 20)

/** Lays sounds over each other, each from its own second on. */
export function mixed(parts: { at: number; sound: Samples }[]): Samples {
  const starts = parts.map(({ at }) => Math.round(at * rate))
  const sum = new Float32Array(Math.max(...parts.map(({ sound }, i) => starts[i] + sound.length)))
  parts.forEach(({ sound }, i) => sound.forEach((x, n) => (sum[starts[i] + n] += x)))
  return sum
}

/** The sound between its first and its last sample above a share of its peak. */
export function bounds(sound: Samples, share: number): [start: number, end: number] {
  const limit = peak(sound) * share
  const heard = (x: number) => Math.abs(x) > limit
  return [sound.findIndex(heard), sound.findLastIndex(heard) + 1]
}

/** Without a fade, a cut is heard as a click. */
export function faded(sound: Samples, fadeIn: number, fadeOut: number): Samples {
  const ramp = (n: number, seconds: number) => {
    const share = Math.min(1, n / (seconds * rate))
    return (1 - Math.cos(Math.PI * share)) / 2
  }
  return sound.map((x, n) => x * ramp(n, fadeIn) * ramp(sound.length - 1 - n, fadeOut))
}

/** Each value's average over the given time around it. */
export function average(values: Samples, seconds: number): Samples {
  const half = Math.round((seconds * rate) / 2)
  const sums = new Float64Array(values.length + 1)
  values.forEach((x, n) => (sums[n + 1] = sums[n] + x))
  return values.map((_, n) => {
    const [from, to] = [Math.max(0, n - half), Math.min(values.length, n + half)]
    return (sums[to] - sums[from]) / (to - from)
  })
}
