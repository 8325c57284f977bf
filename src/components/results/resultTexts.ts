import { valuesOf } from '@/questions/answerText'
import { durationText } from '@/utils/dateTime'

/** What a rate such as "85%" earns; nothing without a rate. */
export function praiseOf(correctRate: string): string {
  const rate = parseFloat(correctRate)
  if (rate < 60) return '仍需努力哦！'
  if (rate < 80) return '继续加油哦！'
  if (rate <= 99) return '你真棒！'
  return rate === 100 ? '你太优秀了！' : ''
}

export interface ResultFigures {
  total: number
  wrong: number
  /** With its percent sign. */
  rate: string
  /** Seconds; 0 where nobody asks for the time. */
  duration: number
}

export const summaryText = ({ total, wrong, rate, duration }: ResultFigures) =>
  `共 ${total} 题，做对 ${total - wrong} 题，做错 ${wrong}题，正确率：${rate}` +
  (duration > 0 ? `，用时${durationText(duration)}` : '')

const withoutSigns = (row: string) => row.replace(/[-+x÷=,，]/g, '')

/**
 * What the demonstration abacus works, and what is read above it. The abacus begins at zero, so the
 * first row has no sign; every other one has.
 */
export function demonstrationOf([first = '', ...others]: readonly string[]) {
  const steps = others.map((row) => (/^[-x÷]/.test(row) ? row[0] : '+') + withoutSigns(row))
  const written = others.map((row) => (/[-x÷/]/.test(row) ? row : `+${row}`))
  return {
    question: withoutSigns(first) + steps.join(''),
    text: `${first}${written.join('')}=`,
  }
}

/** Whether the abacus has enough rods for an answer. A remainder needs none of its own. */
export const isDemonstrable = (answer: string) => valuesOf(answer)[0].length < 9
