/*
 * Runs a drill's request through makeExercise, as a practice does, after setting up a student
 * host. The questions, answers and infos come back as parallel lists and are joined by index, with
 * each answer as text.
 */
import { makeExercise } from '../../../src/questions/makeExercise'
import type { SavedExercise } from '../../../src/questions/savedExercise'
import type { CalcType } from '../../../src/questions/types/calcTypes'
import { hostWith } from '../../../src/testing/hostWith'

/** The questions that a drill's form would bring, as the practice gets them. */
export async function playDrill(
  exerciseMode: SavedExercise['exerciseMode'],
  calsName: string,
  drill: { apiName: string; apiParams: object },
  calcType: CalcType = 'marathon',
) {
  hostWith({}, { terminal: 'student' })
  const params = { calsName, ...drill }
  const { qa } = await makeExercise({ exerciseMode, calcType, params } as SavedExercise)
  return qa.questions.map((rows, index) => ({
    rows,
    answer: String(qa.answers[index]),
    info: qa.qaInfo![index],
  }))
}
