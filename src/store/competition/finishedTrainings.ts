import type { Ref } from 'vue'
import * as api from '@/api/competition'
import type { AnswerSubmit } from '@/api/competition/types'
import { useOutbox } from '../base/outbox'
import type { Persistence } from '../base/persistence'
import type { AnswerQueue } from './answerQueue'

const senders = {
  training: async (answers: AnswerSubmit[]) => (await api.saveTrainAnswers(answers)).body,
}

/** Earlier versions stored trainings alone. */
const restore = ({ player, answers, ...entry }: Record<string, unknown>) =>
  player === undefined ? entry : { user: player, kind: 'training', data: answers }

/** Trainings that were played to their end. Each waits here until the server has saved it. */
export function useFinishedTrainings(
  persistence: Persistence,
  { trainAnswers }: AnswerQueue,
  lastPlayerId: Ref<string>,
) {
  const outbox = useOutbox(persistence, lastPlayerId, senders, restore)

  return {
    finishedTrainings: outbox.entries,
    savedTrainings: outbox.savedEntries,
    trainingDeliveries: outbox.waiting,
    /** Those that go out by themselves now. */
    dueTrainings: outbox.due,

    /** Saves the training that has just ended; resolves with its result. */
    saveTraining() {
      const answers = trainAnswers.value
      // The same write to the disk takes them out of the queue and into the outbox.
      trainAnswers.value = []
      return outbox.save('training', answers)
    },
  }
}

export type FinishedTrainings = ReturnType<typeof useFinishedTrainings>
