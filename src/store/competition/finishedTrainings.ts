import { shallowRef, type Ref } from 'vue'
import * as api from '@/api/competition'
import type { AnswerSubmit, TrainResult } from '@/api/competition/types'
import type { Persistence } from '../base/persistence'
import type { AnswerQueue } from './answerQueue'
import type { Delivery } from '../base/deliveries'

interface FinishedTraining {
  player: string
  answers: AnswerSubmit[]
}

/** Trainings that were played to their end. Each waits here until the server has saved it. */
export function useFinishedTrainings(
  { mutation }: Persistence,
  { trainAnswers }: AnswerQueue,
  lastPlayerId: Ref<string>,
) {
  const finishedTrainings = shallowRef<FinishedTraining[]>([])
  const underWay = new Map<FinishedTraining, Promise<TrainResult>>()

  const finish = mutation((training: FinishedTraining) => {
    finishedTrainings.value = [...finishedTrainings.value, training]
    trainAnswers.value = []
  })
  const drop = mutation((training: FinishedTraining) => {
    finishedTrainings.value = finishedTrainings.value.filter((one) => one !== training)
  })

  async function submit(training: FinishedTraining) {
    const { body } = await api.saveTrainAnswers(training.answers)
    drop(training)
    return body
  }

  function save(training: FinishedTraining) {
    const result = submit(training).finally(() => underWay.delete(training))
    underWay.set(training, result)
    return result
  }

  return {
    finishedTrainings,

    /** Saves the training that has just ended; resolves with its result. */
    saveTraining() {
      const training = { player: lastPlayerId.value, answers: trainAnswers.value }
      finish(training)
      return save(training)
    },

    trainingDeliveries: () =>
      finishedTrainings.value
        .filter(({ player }) => player === lastPlayerId.value)
        .map((training): Delivery => ({
          what: 'a training',
          isWaiting: () => finishedTrainings.value.includes(training),
          send: () => underWay.get(training) ?? save(training),
        })),
  }
}

export type FinishedTrainings = ReturnType<typeof useFinishedTrainings>
