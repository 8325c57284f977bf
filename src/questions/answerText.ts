import { decimal, plainText } from '@/utils/decimal'
import type { QaInfo } from './types/qaInfo'
import { numberFormatInfo, numberToFormat, textToFormat } from '@/utils/numberText'

/*
 * A stored answer is a plain value, a chain of attempts ("12--1234", only the last one counts), or
 * a list of values with their judgement ("t_12__f_30": right, wrong).
 */

/** An answer as servers and storage hold it; a right one is missing where nobody knows it. */
export type Answer = string | number | null | undefined

/** An answer read for display: every value with thousands separators. */
export interface ParsedAnswer {
  status: 0 | 1
  /** The value that stands for the whole answer. */
  answer: string
  /** All values with their judgement. */
  data: string
}

/** One question as the result lists show it. */
export interface QaData {
  text: string
  answer: string | number
  userAnswer: string
  status: 'unsolved' | 'correct' | 'error'
  question: string[]
}

/** A quotient and its remainder; any other answer is one value. Without thousands separators. */
export const valuesOf = (answer: Answer) =>
  plainText(answer ?? '')
    .replaceAll(',', '')
    .split(/余|\.{6}/)

/** Numbers compare by value, other texts as they stand. Nothing is the same as an empty one. */
function isSameValue(given: string, right: string | number): boolean {
  const value = decimal(given)
  // A long number from a server has been rounded on its way into the page.
  if (typeof right === 'number') return value.toNumber() === right
  return value.equals(decimal(right)) || (given !== '' && given === right)
}

function isSame(given: string, right: Answer): boolean {
  const rightValues = typeof right === 'number' ? [right] : valuesOf(right)
  const values = valuesOf(given)
  return (
    values.length === rightValues.length &&
    values.every((value, place) => isSameValue(value, rightValues[place]))
  )
}

const judged = (right: boolean, value: string) => (right ? 't_' : 'f_') + value

/** Reads a judged answer; the first wrong value stands for it, or the last when all are right. */
export function answerParser1(answer?: string | null): ParsedAnswer | undefined {
  if (!answer || !/[ft]_/.test(answer)) return undefined
  const items = answer.split('__').map((item) => {
    const [mark, value = ''] = item.split('_')
    return { right: mark !== 'f', value: textToFormat(value) }
  })
  const wrong = items.find(({ right }) => !right)
  return {
    status: wrong ? 0 : 1,
    answer: (wrong ?? items[items.length - 1]).value,
    data: items.map(({ right, value }) => judged(right, value)).join('__'),
  }
}

/** Judges a chain of attempts by its last one. */
export function answerParser2(
  userAnswer: string | null | undefined,
  answer: Answer,
): ParsedAnswer | undefined {
  if (!userAnswer?.includes('--')) return undefined
  const attempts = userAnswer.split('--')
  const last = attempts.length - 1
  const right = isSame(attempts[last], answer)
  const shown = attempts.map((attempt) => textToFormat(attempt))
  return {
    status: right ? 1 : 0,
    answer: shown[last],
    data: shown.map((value, index) => judged(index < last || right, value)).join('__'),
  }
}

/** Reads and judges an answer in any of its forms. */
function parseAnswer(given: Answer, right: Answer): ParsedAnswer {
  const text = plainText(given ?? '')
  const shown = textToFormat(text)
  return (
    answerParser1(text) ??
    answerParser2(text, right) ?? {
      status: isSame(text, right) ? 1 : 0,
      answer: shown,
      data: shown,
    }
  )
}

/** The one rule by which every part of the system judges answers. An empty one is never right. */
export const isRight = (given: Answer, right: Answer) => parseAnswer(given, right).status === 1

/** Whether an answer is a mistake. It never is where nobody knows the right one. */
export const isWrong = (given: Answer, right: Answer) =>
  right != null && right !== '' && !isRight(given, right)

/** The one value to show as the user's answer. */
export function getLastUserAnswer(answer: string): string {
  const attempts = answer.split('--')
  return answerParser1(answer)?.answer ?? attempts[attempts.length - 1]
}

/** All values of an answer for a detail line: "t_12__f_30" gives "12 , 30". */
export const getFormatUserAnswer = (answer: string) =>
  answer.replaceAll('--', ' , ').replaceAll('__', ' , ').replace(/[ft]_/g, '')

const showRow = (row: string, index: number) =>
  index === 0 ? numberToFormat(row) : numberFormatInfo(row.replaceAll('=', '')).text

function joinRows(rows: readonly string[]): string {
  const line = rows.map((row, index) => (index > 0 && !/[-x÷/]/.test(row) ? `+${row}` : row))
  return line.join('') + (rows.length > 1 ? '=' : '')
}

/** Questions whose line can't be told from their rows. */
const hasOwnLine = ({ type, isFill, isDislocation, isRemainderBtn }: Partial<QaInfo>) =>
  ((type === 'multi' || type === 'divis') && Boolean(isFill || isDislocation)) ||
  (type === 'divis' && Boolean(isRemainderBtn))

function ownLine({ type, isFill, symbol, format = '', fillCol }: Partial<QaInfo>): string {
  if (!isFill) return format
  if (!fillCol || !['o', 't', 'tt'].includes(fillCol.key)) return ''
  const { o, t, tt }: Record<string, string> = { ...fillCol, [fillCol.key]: '( )' }
  const remainder = type === 'divis' && fillCol.f ? `......${fillCol.f}` : ''
  return `${o}${symbol ?? ''}${t}=${tt}${remainder}`
}

/** Formats and judges one question for the result lists. */
export function parseQaData(
  questions: readonly string[],
  rightAnswer: string | number,
  userAnswer?: Answer,
  qaInfo?: Partial<QaInfo> | null,
): QaData {
  const question = questions.map(showRow)
  const { status, data } = parseAnswer(userAnswer, rightAnswer)
  return {
    text: qaInfo && hasOwnLine(qaInfo) ? ownLine(qaInfo) : joinRows(question),
    answer: textToFormat(rightAnswer),
    question,
    userAnswer: data,
    status: userAnswer === undefined ? 'unsolved' : status === 1 ? 'correct' : 'error',
  }
}
