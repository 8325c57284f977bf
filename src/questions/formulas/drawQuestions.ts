import { sample, without } from 'es-toolkit'
import { rulesOf } from './teachingOrders'
import { genQA, type FormulasQAResult, type FormulaTarget } from './genQA'

/** Failures of a formula, one after the other, with which it is drawn no more. */
const MAX_FAILURES = 5
/** Milliseconds for all questions. */
const LIMIT = 10_000

const withoutEmpty = <Item>(lists: readonly Item[][]) => lists.filter((list) => list.length > 0)

/**
 * Makes questions for chosen formulas: each draws one list of `choices`, and of it one name. Throws
 * when they can't be found.
 */
export function drawQuestions(
  count: number,
  choices: readonly (readonly string[])[],
  target: Omit<FormulaTarget, 'formulasTestId'>,
): FormulasQAResult[] {
  const names = rulesOf(target.order).map(({ name }) => name)
  let places = withoutEmpty(choices.map((list) => list.map((name) => names.indexOf(name) + 1)))
  if (places.flat().includes(0)) throw new Error('找不到DeepOrder')

  const deadline = performance.now() + LIMIT
  const failures = new Map<number, number>()
  return Array.from({ length: count }, () => {
    while (places.length > 0 && performance.now() < deadline) {
      const place = sample(sample(places))
      const made = genQA({ ...target, formulasTestId: place }, deadline)
      const isMade = made.questions.length > 0
      const failed = isMade ? 0 : (failures.get(place) ?? 0) + 1
      failures.set(place, failed)
      if (isMade) return made
      if (failed === MAX_FAILURES) {
        places = withoutEmpty(places.map((list) => without(list, place)))
      }
    }
    throw new Error('出题失败超过次数限制')
  })
}
