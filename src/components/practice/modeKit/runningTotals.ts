import type { Decimal } from 'decimal.js'
import { isRounded } from '@/questions/answerNotes'
import type { Qa } from '@/questions/types/qa'
import { decimal, parseNdecimals, plainText } from '@/utils/decimal'

/** A quotient with that many decimals has no end. */
const ENDLESS = 50

function written(value: Decimal, places?: number) {
  const isWhole = places === undefined && value.decimalPlaces() < ENDLESS
  return isWhole ? value : decimal(parseNdecimals(value.toString(), places))
}

/**
 * The total after each row of a question. A product or quotient is rounded to `places` decimals, or
 * as many more as keep it from 0, before the next row acts on it; without `places`, only if it does
 * not end. The first row stays as it is written.
 */
export function runningTotals([first, ...rows]: readonly string[], places?: number): string[] {
  const totals = [first]
  for (const row of rows) {
    const total = decimal(totals[totals.length - 1])
    const operand = decimal(row.replace(/[-+x÷/]/g, ''))
    if (/^[x÷]/.test(row)) {
      const exact = row.startsWith('x') ? total.times(operand) : total.dividedBy(operand)
      totals.push(written(exact, places).toString())
    } else {
      totals.push((row.startsWith('-') ? total.minus(operand) : total.plus(operand)).toString())
    }
  }
  return totals
}

/** The totals to show beside the rows of a question. The last one is its answer, rounded as that is. */
export function shownTotals({ questions, answers, qaInfo }: Qa, index: number): string[] {
  const totals = runningTotals(questions[index])
  return isRounded(questions[index], answers[index], qaInfo?.[index])
    ? [...totals.slice(0, -1), plainText(answers[index])]
    : totals
}
