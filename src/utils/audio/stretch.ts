/** Seconds of a piece, and how far it may be moved to fit: more than one swing of a low voice. */
const PIECE = 0.012
const PLAY = 0.006
/** Every sample need not be looked at to see where pieces fit. */
const STRIDE = 4

/**
 * Makes a sound faster or slower and keeps its pitch. The sound is taken in short pieces from
 * further on, or from further back, than they will be heard; each is moved to where it swings in
 * time with the piece before it, and faded in over that one's continuation.
 */
export function stretched(sound: Float32Array<ArrayBuffer>, rate: number, sampleRate: number) {
  const piece = Math.round(PIECE * sampleRate)
  const play = Math.round(PLAY * sampleRate)
  const last = sound.length - piece
  if (rate === 1 || last < 0) return sound
  const result = new Float32Array(Math.round(sound.length / rate))

  const difference = (one: number, other: number) => {
    let sum = 0
    for (let n = 0; n < piece; n += STRIDE) sum += (sound[one + n] - sound[other + n]) ** 2
    return sum
  }

  function bestNear(place: number, continued: number): number {
    let best = Math.min(place, last)
    let least = Infinity
    for (let at = Math.max(0, place - play); at <= Math.min(last, place + play); at += STRIDE) {
      const sum = difference(continued, at)
      if (sum < least) [best, least] = [at, sum]
    }
    return best
  }

  let continued = 0
  for (let start = 0; start < result.length; start += piece) {
    const next = bestNear(Math.round(start * rate), continued)
    for (let n = 0; n < piece && start + n < result.length; n++) {
      const share = n / piece
      result[start + n] = (1 - share) * sound[continued + n] + share * sound[next + n]
    }
    continued = Math.min(next + piece, last)
  }
  return result
}
