/*
 * Builds the rows of all rounds of an event, each with its right answer and no arrivals yet.
 * Making a paper moves the caller's random numbers and ids on, so the next paper from the same
 * contests differs.
 */
import type { ContestEvent } from './events'
import { exercisesOf } from './exercises'
import { makeItems } from './questions'
import type { Contests, Given } from './record'

const POINTS = 5

/** Makes the papers of all rounds. */
export function makeQuestions(
  event: ContestEvent,
  { random, nextId }: Pick<Contests, 'random' | 'nextId'>,
): Given[] {
  const game = event.lives && ({ gameType: 'emigrated', lifeNumbers: event.lives } as const)
  const rounds = Array.from({ length: event.rounds }, (_, index) => index + 1)
  return rounds.flatMap((round) =>
    exercisesOf(event.modes).flatMap((exercise, type) => {
      const { title, ...config } = exercise
      // A pair takes two rows: 6 questions become 12, which figuresOf joins in twos again.
      const numberOfQuestion = event.questions * (config.options.twins ? 2 : 1)
      // All rows of the exercise share this one object.
      const metadata = { title, data: { ...config, ...game, numberOfQuestion } }
      return makeItems(exercise, numberOfQuestion, random).map(({ content, answer }) => ({
        row: {
          questionId: nextId(),
          questionTypeId: type + 1,
          content,
          metadata,
          round,
          score: POINTS,
        },
        rightAnswer: answer,
        arrivals: [],
      }))
    }),
  )
}
