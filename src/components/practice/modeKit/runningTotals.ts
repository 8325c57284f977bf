import { decimal, parseNdecimals } from '@/utils/decimal'

/**
 * The total after each row of a question. A product or quotient is rounded, to `places` decimals or
 * as many more as keep it from 0, before the next row acts on it. The first row stays as it is
 * written.
 */
export function runningTotals([first, ...rows]: readonly string[], places = 0): string[] {
  const totals = [first]
  for (const row of rows) {
    const total = decimal(totals[totals.length - 1])
    const operand = decimal(row.replace(/[-+x÷/]/g, ''))
    if (/^[x÷]/.test(row)) {
      const exact = row.startsWith('x') ? total.times(operand) : total.dividedBy(operand)
      totals.push(decimal(parseNdecimals(exact.toString(), places)).toString())
    } else {
      totals.push((row.startsWith('-') ? total.minus(operand) : total.plus(operand)).toString())
    }
  }
  return totals
}
