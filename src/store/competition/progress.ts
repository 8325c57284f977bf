import { ref, type Ref } from 'vue'
import type { Id, Question } from '@/api/competition/types'
import type { Persistence } from '../base/persistence'
import { paperKey, sameId } from './paper'
import {
  CompetitionStatusCode,
  newCompetitionStatus,
  newPaper,
  newSchedule,
  type CompetitionStatus,
} from './status'

/** The contest progress record with its mutations. */
export function useContestProgress({ mutation, suspend }: Persistence) {
  const competitionStatus: Ref<CompetitionStatus> = ref(newCompetitionStatus())

  /** Lends out a fresh record. The function that comes back ends that; nothing of it stays. */
  function startPreview() {
    const own = competitionStatus.value
    competitionStatus.value = { ...newCompetitionStatus(), pattern: own.pattern }
    const goOnSaving = suspend()

    return () => {
      competitionStatus.value = own
      goOnSaving()
    }
  }

  const set = <Field extends keyof CompetitionStatus>(field: Field) =>
    mutation((value: CompetitionStatus[Field]) => {
      competitionStatus.value[field] = value
    })

  return {
    competitionStatus,
    startPreview,
    SET_TESTSOUND_STATUS: set('testSoundStatus'),
    SET_COMPETITION_LASTANSWEREDINDEX: set('lastAnsweredIndex'),
    SET_COMPETITION_ANSWERDURATION: set('answerDuration'),
    SET_PAPERSTATE: set('paperState'),
    SET_REMAIN_DURATION: set('remainDuration'),
    SET_GAMETIME: set('gameTime'),
    SET_TOTALQUNUMBER: set('totalQuNumber'),
    SET_CURRENTQUNUMBER: set('currentQuNumber'),
    SET_PATTERN: set('pattern'),
    SET_COMPETITIONNAME: set('competitionName'),
    SET_FINISHEDANSWERCOMMIT: set('finishedAnswerCommit'),

    SET_COMPETITION_STATUS: mutation((status: CompetitionStatusCode) => {
      competitionStatus.value.status = status
      // A schedule that has not started may be run once more, and its papers with it.
      if (status === CompetitionStatusCode.AWAIT_SIGN_IN) competitionStatus.value.endedPaper = ''
    }),
    SET_COMPETITION_CURRENTROUND: mutation((currentRound: number | string) => {
      const isNew = !sameId(competitionStatus.value.currentRound, currentRound)
      Object.assign(competitionStatus.value, isNew && newPaper(), { currentRound })
    }),
    SET_SCHEDULEID: mutation((scheduleId: Id) => {
      const isNew = !sameId(competitionStatus.value.scheduleId, scheduleId)
      Object.assign(competitionStatus.value, isNew && newSchedule(), { scheduleId })
    }),
    INIT_COMPETITIONSTATUS: mutation(() => {
      Object.assign(competitionStatus.value, newSchedule(), { scheduleId: '', endedPaper: '' })
    }),
    /** The paper that the record names is over on this device. */
    END_PAPER: mutation(() => {
      Object.assign(competitionStatus.value, {
        status: CompetitionStatusCode.ANSWERS_DONE,
        endedPaper: paperKey(competitionStatus.value),
        finishedAnswerCommit: false,
      })
    }),
    SET_QUESTIONS: mutation(
      (paper: { scheduleId: Id; round: number | string; questions: Question[] }) => {
        const { scheduleId, round: currentRound, questions } = paper
        competitionStatus.value.questions[paperKey({ scheduleId, currentRound })] = questions
      },
    ),
  }
}

export type ContestProgress = ReturnType<typeof useContestProgress>
