import { groupBy, uniqBy } from 'es-toolkit'
import type { TtsItem, UserInfo } from '../../src/api/competition/types'
import type { CalcType } from '../../src/questions/types/calcTypes'
import type { ExerciseConfig } from '../../src/questions/types/exerciseConfig'
import { questionsOf } from '../../src/questions/converters/questionsOf'
import { speechFor } from '../storage/recordings'
import type { Given } from './record'

/** How the player wants numbers read. */
export type Reading = Pick<UserInfo, 'readPlus' | 'readTen'>

const DIGITS = '零一二三四五六七八九'
const PLACES = ['', '十', '百', '千']
const SIGNS: Record<string, string> = { '-': '减', x: '乘以', '÷': '除以' }

const byDigits = (text: string) => text.replace(/\D/g, '').replace(/\d/g, (digit) => DIGITS[+digit])

/** A number as it is read aloud: 1050 gives "一千零五十". */
export function inWords(number: string, { readTen }: Reading): string {
  const [whole, fraction = ''] = number.split('.')
  const decimals = byDigits(fraction.replace(/0+$/, ''))
  const words = [...whole]
    .map((digit, index) => {
      const place = whole.length - 1 - index
      const group = place > 0 && place % 4 === 0 ? '亿万'[(place / 4) % 2] : ''
      return (digit === '0' ? '零' : DIGITS[+digit] + PLACES[place % 4]) + group
    })
    .join('')
    // A group of nothing but zeros is not named, and zeros are read once, behind the group's name.
    .replace(/零{4}万/, '零')
    .replace(/零+([万亿])/g, '$1零')
    .replace(/零+/g, '零')
    .replace(/(?<=.)零$/, '')
  const spoken = readTen === 0 ? words.replace(/^一十/, '十') : words
  return spoken + (decimals && `点${decimals}`)
}

/** The texts of a sum, row by row; a product or quotient is one text. */
function sumInWords(rows: readonly string[], config: ExerciseConfig, reading: Reading) {
  const texts = rows.map((row, index) => {
    const [, sign, number] = /^([-+x÷]?)(.*)$/.exec(row) ?? []
    const plus = reading.readPlus === 0 ? '' : '加'
    return (index > 0 ? (SIGNS[sign] ?? plus) : '') + inWords(number, reading)
  })
  const isPair = rows.length === 2 && /[x÷]/.test(rows[1]) && !config.options?.showImage
  return isPair || config.isColumnRow || config.isRepeatMulti ? [texts.join('')] : texts
}

/** Speeds of speech by the choices of a setting: of sums, and of numbers to write. */
const SUM_SPEEDS = [1, 1, 2, 3, 4, 5, 6]
const NUMBER_SPEEDS = [0.333, 0.7, 1, 1.5]

interface Spoken {
  rows: readonly string[]
  config: ExerciseConfig
  /** Its number in the exercise. */
  number: number
}

function speakNumber({ rows: [number], config }: Spoken, reading: Reading): TtsItem[] {
  const { readTopicMode, speed, duboqu } = config.options ?? {}
  const text = readTopicMode === 'join' ? inWords(number, reading) : byDigits(number)
  return speechFor(duboqu ? [text, '拨去'] : [text], NUMBER_SPEEDS[Number(speed)])
}

/** What the modes that speak say of a question. */
const speakers: Partial<Record<CalcType, (question: Spoken, reading: Reading) => TtsItem[]>> = {
  listenheartcal({ rows, config }, reading) {
    const { speechspeed, speechspeedList } = config.options ?? {}
    const texts = sumInWords(rows, config, reading)
    // The player may change the speed while the paper goes on.
    const choices = [speechspeedList ?? speechspeed].flat().map(Number)
    return choices.flatMap((choice) => speechFor(texts, SUM_SPEEDS[choice]))
  },
  tingshuxieshu: (question, reading) => [
    ...speechFor([`第${inWords(String(question.number), reading)}题`], 1),
    ...speakNumber(question, reading),
  ],
  tingshubozhu: speakNumber,
}

/** The recordings that a player needs for these questions. */
export function speechOf(questions: readonly Given[], reading: Reading): TtsItem[] {
  const whole = questions.filter(({ isBroken }) => !isBroken)
  const exercises = groupBy(whole, ({ row }) => `${row.round} ${row.questionTypeId}`)
  const items = Object.values(exercises).flatMap((exercise) =>
    exercise.flatMap(({ row }, index) => {
      const config = row.metadata.data
      const speak = speakers[config.calcType]
      const [{ question: rows }] = questionsOf(row.content, config)
      return speak?.({ rows, config, number: index + 1 }, reading) ?? []
    }),
  )
  return uniqBy(items, ({ key }) => key)
}
