import { sample, without } from 'es-toolkit'
import { rulesOf } from './teachingOrders'
import { genQA, type FormulasQAResult, type FormulaTarget } from './genQA'

/** Failures of a formula, one after the other, with which it is drawn no more. */
const MAX_FAILURES = 5
/** Milliseconds for all questions. */
const LIMIT = 10_000

/** What a user has ticked: a formula, or a group of them. */
export interface Ticked {
  name: string
  /** Names of formulas. */
  formulas: readonly string[]
}

interface Drawn {
  made: FormulasQAResult[]
  /** Names of what was tried, but gave no question. */
  missing: string[]
}

/**
 * Makes questions for what is ticked: each draws one of `ticked`, and of it one formula. Throws when
 * they can't be found.
 */
export function drawQuestions(
  count: number,
  ticked: readonly Ticked[],
  target: Omit<FormulaTarget, 'formulasTestId'>,
): Drawn {
  const names = rulesOf(target.order).map(({ name }) => name)
  const choices = ticked.map(({ name, formulas }) => ({
    name,
    places: formulas.map((formula) => names.indexOf(formula) + 1),
    tries: 0,
    questions: 0,
  }))
  if (choices.some(({ places }) => places.includes(0))) throw new Error('找不到DeepOrder')

  const deadline = performance.now() + LIMIT
  const failures = new Map<number, number>()
  const made = Array.from({ length: count }, () => {
    let open = choices.filter(({ places }) => places.length > 0)
    while (open.length > 0 && performance.now() < deadline) {
      const choice = sample(open)
      const place = sample(choice.places)
      const question = genQA({ ...target, formulasTestId: place }, deadline)
      choice.tries += 1
      if (question.questions.length > 0) {
        failures.delete(place)
        choice.questions += 1
        return question
      }
      const failed = (failures.get(place) ?? 0) + 1
      failures.set(place, failed)
      if (failed >= MAX_FAILURES) {
        choice.places = without(choice.places, place)
        open = choices.filter(({ places }) => places.length > 0)
      }
    }
    throw new Error('出题失败超过次数限制')
  })
  const isMissing = ({ tries, questions }: (typeof choices)[number]) => tries > 0 && questions === 0
  return { made, missing: choices.filter(isMissing).map(({ name }) => name) }
}
