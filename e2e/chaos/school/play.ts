/*
 * Keeps the queue of answers still to be given to one exercise, and the lists of those given. The
 * queue is fixed at the start, so a wrong answer comes back only in a new play that gets the old
 * lists as before. Read rightAnswer and call answer only while isOver is false: both take the head
 * of the queue unchecked.
 */
import { range } from 'es-toolkit'
import type { AnswerLists } from '../../../src/api/schoolTypes'
import { isRight } from '../../../src/questions/answerText'
import { newQa, type Qa } from '../../../src/questions/types/qa'

type Stream = [given: keyof AnswerLists, right: 'answers' | 'answers1']
const STREAMS: Stream[] = [
  ['userAnswers', 'answers'],
  ['userAnswers1', 'answers1'],
]

/** The questions of an exercise, and what a student answers to them: all, or the wrong ones again. */
export function createPlay(exercise: Partial<Qa> = {}, before?: AnswerLists) {
  const qa: Qa = { ...newQa(), ...exercise }
  const streams = STREAMS.filter(([, right]) => qa[right].length > 0)
  const answers: AnswerLists = structuredClone(before ?? { userAnswers: [], userAnswers1: [] })
  // One wrong answer of a pair brings both back. With two streams and three questions, of which
  // only place 1 is settled, the places asked are 0, 0, 2, 2.
  const isSettled = (place: number) =>
    streams.every(([given, right]) => isRight(answers[given][place], qa[right][place]))
  const asked = range(qa.questions.length)
    .filter((place) => !isSettled(place))
    .flatMap((place) => streams.map(([given, right]) => ({ place, given, right })))

  return {
    answers,
    get isOver() {
      return asked.length === 0
    },
    get rightAnswer() {
      const [{ place, right }] = asked
      return qa[right][place]
    },
    answer(text: string) {
      const { place, given } = asked.shift()!
      answers[given][place] = text
    },
  }
}

export type Play = ReturnType<typeof createPlay>
