/** Questions are recorded up to this speed. */
const TOP_SPEED = 4

/** How much faster a recording plays, by the whole part of the speed asked for. */
const RATES = [1, 1, 1, 1, 1, 1.1, 1.2]

export const recordingRate = (speed: number) => RATES[Math.min(Math.trunc(speed), 6)]

/** The name under which the server records a text. */
export const recordingName = (words: string, speed: number) =>
  `${words}:${Math.min(speed, TOP_SPEED)}`

/**
 * How much faster the built-in words play to keep the pace of recordings. Up to 1.5 a speed says how
 * long a word takes: drills call 0.333 very fast. From 2 on it says how fast the words are.
 */
export const wordRate = (speed: number) =>
  speed < 2 ? 1 / speed : 0.625 * Math.min(speed, TOP_SPEED) * recordingRate(speed)

const sounds: Record<string, string> = {
  加: '+',
  减: '-',
  乘以: 'x',
  除以: '÷',
  ...Object.fromEntries(Array.from('零一二三四五六七八九', (word, digit) => [word, `${digit}`])),
}

/** The names of the built-in sounds that say a text. */
export const wordSounds = (words: string): string[] =>
  (words.match(/乘以|除以|拨去|./gu) ?? []).map((word) => sounds[word] ?? word)
