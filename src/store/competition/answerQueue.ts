import { partition } from 'es-toolkit'
import { shallowRef, toRaw, type Ref } from 'vue'
import type { AnswerSubmit, Id, Question } from '@/api/competition/types'
import type { Persistence } from '../base/persistence'
import type { Refusable } from '../base/refusals'
import { furthestOf, paperKey, placeOf, sameId } from './paper'
import type { CompetitionStatus } from './status'

/** An answer as it rests on the device. */
export interface WaitingAnswer extends AnswerSubmit, Refusable {
  /** What earlier versions noted in place of `refusals`. */
  isRefused?: boolean
}

/** An answer of a paper that is over, or of a player who has left. */
interface AsideAnswer {
  player: string
  answer: WaitingAnswer
}

/** The answers that the server has not taken yet. Lists are replaced, never changed in place. */
export function useAnswerQueue(
  { mutation, setter }: Persistence,
  record: Ref<CompetitionStatus>,
  lastPlayerId: Ref<string>,
) {
  /** Answers not yet posted (contest) or not yet saved (training), oldest first. */
  const trainAnswers = shallowRef<WaitingAnswer[]>([])
  /** Answers that belong to nothing that is played now. They, too, have to reach the server. */
  const asideAnswers = shallowRef<AsideAnswer[]>([])

  /** The questions of the paper that the record names. */
  const paperRows = () => toRaw(record.value).questions[paperKey(record.value)] ?? []

  /** All that waits under the name of the current player, oldest first. */
  const waitingAnswers = () => [
    ...asideAnswers.value
      .filter(({ player }) => player === lastPlayerId.value)
      .map(({ answer }) => answer),
    ...trainAnswers.value,
  ]

  /** Answers of a training are saved together or not at all: they are not set aside. */
  function arrange(own: WaitingAnswer[], others: WaitingAnswer[]) {
    const player = lastPlayerId.value
    const contest = others.filter(({ scheduleId }) => scheduleId !== '')
    asideAnswers.value = [
      ...asideAnswers.value.filter((one) => one.player !== player),
      ...contest.map((answer) => ({ player, answer })),
    ]
    trainAnswers.value = own
  }

  return {
    trainAnswers,
    asideAnswers,
    paperRows,
    waitingAnswers,

    SET_TRAIN_ANSWERS: setter(trainAnswers),

    addAnswer: mutation((answer: AnswerSubmit) => {
      trainAnswers.value = [...trainAnswers.value, answer]
    }),

    /** Leaves the answers to these questions in the queue, and sets the others aside. */
    takeUpAnswers: mutation((rows: readonly Question[]) => {
      const isOwn = (answer: AnswerSubmit) => placeOf(answer, record.value.scheduleId, rows) >= 0
      arrange(...partition(waitingAnswers(), isOwn))
    }),

    /** The organisers run this schedule anew: it asks for all answers once more. */
    voidAnswers: mutation((scheduleId: Id) => {
      const counts = (answer: AnswerSubmit) => !sameId(answer.scheduleId, scheduleId)
      trainAnswers.value = trainAnswers.value.filter(counts)
      asideAnswers.value = asideAnswers.value.filter(({ answer }) => counts(answer))
    }),

    /** Before another player's record comes. */
    setAnswersAside: mutation(() => arrange([], waitingAnswers())),

    noteRefusal: mutation((answer: WaitingAnswer) => {
      answer.refusals = (answer.refusals ?? 0) + 1
    }),

    /** The server has taken an answer. It may have been sent more than once. */
    dropAnswer: mutation((answer: WaitingAnswer) => {
      asideAnswers.value = asideAnswers.value.filter((one) => one.answer !== answer)
      if (!trainAnswers.value.includes(answer)) return
      trainAnswers.value = trainAnswers.value.filter((one) => one !== answer)
      // Play resumes after it, also when the server cannot be asked where that is.
      const rows = paperRows()
      const places = [
        record.value.lastAnsweredIndex,
        placeOf(answer, record.value.scheduleId, rows),
      ]
      record.value.lastAnsweredIndex = furthestOf(rows, places)
    }),
  }
}

export type AnswerQueue = ReturnType<typeof useAnswerQueue>
