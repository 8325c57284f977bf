import { shallowRef, type Ref } from 'vue'
import * as api from '@/api/competition'
import type { AnswerSubmit, TrainResult } from '@/api/competition/types'
import type { Persistence } from '../base/persistence'
import type { AnswerQueue } from './answerQueue'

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
  const underWay = new Set<FinishedTraining>()

  const finish = mutation((training: FinishedTraining) => {
    finishedTrainings.value = [...finishedTrainings.value, training]
    trainAnswers.value = []
  })
  const drop = mutation((training: FinishedTraining) => {
    finishedTrainings.value = finishedTrainings.value.filter((one) => one !== training)
  })

  async function save(training: FinishedTraining): Promise<TrainResult> {
    underWay.add(training)
    try {
      const { body } = await api.saveTrainAnswers(training.answers)
      drop(training)
      return body
    } finally {
      underWay.delete(training)
    }
  }

  return {
    finishedTrainings,

    /** Saves the training that has just ended; resolves with its result. */
    saveTraining() {
      const training = { player: lastPlayerId.value, answers: trainAnswers.value }
      finish(training)
      return save(training)
    },

    /** Saves what could not be saved when it ended. */
    async saveLateTrainings() {
      for (const training of finishedTrainings.value) {
        if (training.player !== lastPlayerId.value || underWay.has(training)) continue
        await save(training).catch((error: unknown) =>
          console.error('A training is still not saved:', String(error)),
        )
      }
    },
  }
}
