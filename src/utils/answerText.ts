import type { QaInfo } from './exercise/qaInfo'
import { numberFormatInfo, numberToFormat, textToFormat } from './numberText'

/*
 * A stored answer is a plain value, a chain of attempts ("12--1234", only the last one counts), or
 * a list of values with their judgement ("t_12__f_30": right, wrong).
 */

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

/** Right answers and attempts come with and without thousands separators. */
const withoutSeparators = (value: string | number) => String(value).replaceAll(',', '')

const isSame = (given: string, answer: string | number) =>
  withoutSeparators(given) === withoutSeparators(answer)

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
  answer: string | number,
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

function judge(
  userAnswer: unknown,
  answer: string | number,
  mayHoldAttempts: boolean,
): Pick<QaData, 'userAnswer' | 'status'> {
  if (userAnswer === undefined) return { userAnswer: '', status: 'unsolved' }
  if (typeof userAnswer !== 'string') return { userAnswer: '', status: 'error' }

  const parsed = mayHoldAttempts
    ? (answerParser1(userAnswer) ?? answerParser2(userAnswer, answer))
    : undefined
  const shown = parsed?.data ?? textToFormat(userAnswer)
  const isRight = parsed ? parsed.status === 1 : isSame(shown, answer)
  return { userAnswer: shown, status: isRight ? 'correct' : 'error' }
}

/** Formats and judges one question for the result lists. */
export function parseQaData(
  questions: readonly string[],
  rightAnswer: string | number,
  userAnswer?: unknown,
  qaInfo?: Partial<QaInfo> | null,
): QaData {
  const special = qaInfo && hasOwnLine(qaInfo) ? qaInfo : undefined
  const question = questions.map(showRow)
  const answer = textToFormat(rightAnswer)
  return {
    text: special ? ownLine(special) : joinRows(question),
    answer,
    question,
    ...judge(userAnswer, answer, !special),
  }
}
