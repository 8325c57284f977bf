export type Word = [text: string, pinyin: string, name: string]

export const fileInApp = (name: string) => `src/scenes/sound/${name}.mp3`
export const fileAtSpeed = (speed: string, name: string) => `sandbox/speech/${speed}/${name}.mp3`

/** All that a question can be made of. */
export const questionWords: Word[] = [
  ['零', 'ling2', '0'],
  ['一', 'yi1', '1'],
  ['二', 'er4', '2'],
  ['三', 'san1', '3'],
  ['四', 'si4', '4'],
  ['五', 'wu3', '5'],
  ['六', 'liu4', '6'],
  ['七', 'qi1', '7'],
  ['八', 'ba1', '8'],
  ['九', 'jiu3', '9'],
  ['十', 'shi2', '10'],
  ['百', 'bai3', '100'],
  ['千', 'qian1', '1000'],
  ['万', 'wan4', '10000'],
  ['亿', 'yi4', '100000000'],
  ['点', 'dian3', 'dian'],
  ['加', 'jia1', 'jia'],
  ['减', 'jian3', 'jian'],
  ['乘以', 'cheng2yi3', 'chengyi'],
  ['除以', 'chu2yi3', 'chuyi'],
  ['第', 'di4', 'di'],
  ['题', 'ti2', 'ti'],
  ['拨去', 'bo1qu4', 'boqu'],
]

/** The text of a longer sum keeps its later signs. */
export const signs = { '+': '加', '-': '减', '÷': '除以' }

export const otherWords: Word[] = [
  ['案', 'an4', 'an'],
  ['等', 'deng3', 'deng'],
  ['答', 'da2', 'da'],
  ['写', 'xie3', 'xie'],
  ['请', 'qing3', 'qing'],
  ['于', 'yu2', 'yu'],
]

export const phrases: [...Word, syllableFrames: number][] = [
  ['答案等于', 'da2an4 deng3yu2', 'daandengyu', 13],
  ['答案等于', 'da2an4 deng3yu2', 'daandengyu-quick', 8],
  ['写答案', 'xie3 da2an4', 'xiedaan', 13],
]

/**
 * Every speed that a question can ask for, and the frames that a syllable then takes. Up to 1.5 the
 * number says how long a word is, from 2 on how fast: drills call 0.333 very fast and 1.5 slow,
 * dictations call 1 slow and 4 twice as fast as 2.
 */
export const speeds = {
  '0.333': 6,
  '0.6': 11,
  '0.7': 12,
  '0.8': 14,
  '1': 18,
  '1.3': 23,
  '1.5': 26,
  '2': 14,
  '3': 9,
  '4': 7,
}
