import { chunk, groupBy } from 'es-toolkit'
import type { Given } from '../../sandbox/contest/record'
import { isTwinFlash } from '../../src/questions/types/twins'
import type { Dice } from './plan'

/** What may have become of a question on its way into the paper. */
const WRECKS: readonly ((content: object) => unknown)[] = [
  () => null,
  () => undefined,
  () => '系统繁忙',
  () => ({}),
  (content) => Object.fromEntries(Object.keys(content).map((name) => [name, null])),
]

/** Half of the rows of every paper cannot be read any more. */
export function breakRows(questions: readonly Given[], dice: Dice) {
  for (const paper of Object.values(groupBy(questions, ({ row }) => row.round))) {
    const whole = [...paper]
    for (let left = Math.floor(paper.length / 2); left > 0; left--) {
      const [question] = whole.splice(dice.between(0, whole.length - 1), 1)
      question.isBroken = true
      question.row.content = dice.pick(WRECKS)(question.row.content as object)
    }
  }
}

/** The questions that can be asked, in their order. Half of a two-at-once pair cannot. */
export const playable = (questions: readonly Given[]): Given[] =>
  Object.values(groupBy(questions, ({ row }) => String(row.questionTypeId))).flatMap((exercise) =>
    chunk(exercise, isTwinFlash(exercise[0].row.metadata.data) ? 2 : 1)
      .filter((parts) => !parts.some(({ isBroken }) => isBroken))
      .flat(),
  )
