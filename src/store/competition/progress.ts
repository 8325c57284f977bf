import { ref, type Ref } from 'vue'
import type { Id, Question } from '@/api/competition/types'
import { timePassed } from '@/utils/hiddenTime'
import type { ExerciseLives, PaperTime } from '@/utils/host'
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

  /** The clock has gone on; what it adds is taken from the time that is left. */
  const KEEP_TIME = mutation(({ gameTime, questionTime }: PaperTime) => {
    const record = competitionStatus.value
    const minutes = (gameTime - record.gameTime) / 60
    const remainDuration = Math.max(record.remainDuration - minutes, 0)
    const hiddenAt = record.hiddenAt && Date.now()
    Object.assign(record, { gameTime, questionTime, remainDuration, hiddenAt })
  })

  const NOTE_SIGHT = mutation((isHidden: boolean) => {
    competitionStatus.value.hiddenAt = isHidden ? Date.now() : 0
  })

  /** The app starts. If the device has closed it in the background, its paper has gone on. */
  function countAbsence() {
    const { hiddenAt, gameTime, questionTime } = competitionStatus.value
    if (hiddenAt === 0) return
    const seconds = Math.round(timePassed(Date.now() - hiddenAt) / 1000)
    KEEP_TIME({ gameTime: gameTime + seconds, questionTime: questionTime + seconds })
    NOTE_SIGHT(false)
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
    SET_PAPERSTATE: set('paperState'),
    SET_REMAIN_DURATION: set('remainDuration'),
    SET_GAMETIME: set('gameTime'),
    SET_TOTALQUNUMBER: set('totalQuNumber'),
    SET_PATTERN: set('pattern'),
    SET_COMPETITIONNAME: set('competitionName'),
    SET_FINISHEDANSWERCOMMIT: set('finishedAnswerCommit'),

    countAbsence,
    KEEP_TIME,
    NOTE_SIGHT,
    KEEP_LIVES: mutation((lives: ExerciseLives, unasked: number) => {
      competitionStatus.value.lives = lives
      competitionStatus.value.unasked += unasked
    }),
    /** Another question is open from now on. */
    SET_CURRENTQUNUMBER: mutation((currentQuNumber: number) => {
      Object.assign(competitionStatus.value, { currentQuNumber, questionTime: 0 })
    }),
    SET_COMPETITION_STATUS: set('status'),
    SET_COMPETITION_CURRENTROUND: mutation((currentRound: number | string) => {
      const isNew = !sameId(competitionStatus.value.currentRound, currentRound)
      Object.assign(competitionStatus.value, isNew && newPaper(), { currentRound })
    }),
    SET_SCHEDULEID: mutation((scheduleId: Id) => {
      const isNew = !sameId(competitionStatus.value.scheduleId, scheduleId)
      Object.assign(competitionStatus.value, isNew && newSchedule(), { scheduleId })
    }),
    /** Nothing of an earlier run of the schedule counts any more. */
    RENEW_SCHEDULE: mutation(() => {
      Object.assign(competitionStatus.value, newSchedule(), { endedPaper: '' })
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
