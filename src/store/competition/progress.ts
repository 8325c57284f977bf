import { ref, type Ref } from 'vue'
import type { Id, Question } from '@/api/competition/types'
import type { Persistence } from '../base/persistence'
import { newCompetitionStatus, newPaper, type CompetitionStatus } from './status'

/** The contest progress record with its mutations. */
export function useContestProgress({ mutation }: Persistence) {
  const competitionStatus: Ref<CompetitionStatus> = ref(newCompetitionStatus())

  const set = <Field extends keyof CompetitionStatus>(field: Field) =>
    mutation((value: CompetitionStatus[Field]) => {
      competitionStatus.value[field] = value
    })

  const startPaper = (scheduleId: Id) =>
    Object.assign(competitionStatus.value, newPaper(), { scheduleId })

  return {
    competitionStatus,
    SET_COMPETITION_STATUS: set('status'),
    SET_TESTSOUND_STATUS: set('testSoundStatus'),
    SET_COMPETITION_CURRENTROUND: set('currentRound'),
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

    /** An id may come once as a number and once as a text. */
    SET_SCHEDULEID: mutation((scheduleId: Id) => {
      if (String(competitionStatus.value.scheduleId) !== String(scheduleId)) startPaper(scheduleId)
      competitionStatus.value.scheduleId = scheduleId
    }),
    INIT_COMPETITIONSTATUS: mutation(() => {
      startPaper('')
    }),
    SET_QUESTIONS: mutation(
      (paper: { scheduleId: Id; round: number | string; questions: Question[] }) => {
        competitionStatus.value.questions[`${paper.scheduleId}-${paper.round}`] = paper.questions
      },
    ),
  }
}
