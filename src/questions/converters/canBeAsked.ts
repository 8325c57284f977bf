import { isNumberText } from '@/utils/decimal'
import type { SetQuestion } from './item'

/** Rows may begin with their operator, and a source may separate thousands. */
const isNumber = (row: string) => isNumberText(row.replace(/^[x÷]|,/g, ''))

/** An answer may have a remainder: "8......3". Single numbers come without one. */
const isAnswer = (answer = '0') => !Number.isNaN(Number.parseFloat(answer))

/** Whether a question shows nothing but numbers, and has an answer that it can be judged by. */
function canBeAsked({ question, answer, info }: SetQuestion): boolean {
  const shown = info?.isFill ? [...question, info.fillCol.tt] : question
  return (
    shown.length > 0 && shown.every(isNumber) && isAnswer(answer) && isAnswer(info?.contrast.answer)
  )
}

/** The questions of an item; none when any of them can't be asked. */
export function askable(convert: () => SetQuestion[]): SetQuestion[] {
  try {
    const made = convert()
    return made.every(canBeAsked) ? made : []
  } catch {
    // The item lacks what its kind always has.
    return []
  }
}
