/*
 * Keeps the whole contest record in one ref and offers the named changes to it, which run through
 * `mutation` of the persistence. The time-keeping of `usePaperTime` works on that same ref, and
 * its mutations are handed out beside these. Resets come in steps: another round clears what
 * belongs to one paper, another schedule clears the rounds and stored questions as well. The
 * schedule therefore has to be set before its round, status and questions, or they are wiped
 * again.
 */
import { ref, type Ref } from 'vue'
import type { Id, Question } from '@/api/competition/types'
import type { ExerciseLives } from '@/utils/host'
import type { Persistence } from '../base/persistence'
import { paperKey, sameId } from './paper'
import { usePaperTime } from './paperTime'
import {
  CompetitionStatusCode,
  newCompetitionStatus,
  newPaper,
  newSchedule,
  type CompetitionStatus,
} from './status'

/** The contest progress record with its mutations. */
export function useContestProgress(persistence: Persistence) {
  const { mutation, suspend } = persistence
  const competitionStatus: Ref<CompetitionStatus> = ref(newCompetitionStatus())

  /** Lends out a fresh record. The function that comes back ends that; nothing of it stays. */
  function startPreview() {
    const own = competitionStatus.value
    competitionStatus.value = { ...newCompetitionStatus(), pattern: own.pattern }
    const goOnSaving = suspend()

    // The own record is back before `goOnSaving` runs, so what that resumes finds it and not the
    // preview.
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
    ...usePaperTime(persistence, competitionStatus),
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

    KEEP_LIVES: mutation((lives: ExerciseLives, unasked: number) => {
      competitionStatus.value.lives = lives
      // Added up, unlike `lives`: calls with 2 and then 3 leave 5, so callers pass only the newly
      // skipped questions.
      competitionStatus.value.unasked += unasked
    }),
    /** Another question is open from now on. */
    SET_CURRENTQUNUMBER: mutation((currentQuNumber: number) => {
      Object.assign(competitionStatus.value, { currentQuNumber, questionTime: 0 })
    }),
    SET_COMPETITION_STATUS: set('status'),
    SET_COMPETITION_CURRENTROUND: mutation((currentRound: number | string) => {
      const { currentRound: previous } = competitionStatus.value
      const isNew = !sameId(previous, currentRound)
      // The countdown may begin before its round is named.
      const isNext = isNew && previous !== '' && currentRound !== ''
      // From '' to 1 the paper is fresh but a running countdown stays; from 1 to 2 the countdown
      // goes too; the same round again resets nothing.
      const changes = { ...(isNew && newPaper()), ...(isNext && { countedDownAt: 0 }) }
      Object.assign(competitionStatus.value, changes, { currentRound })
    }),
    SET_SCHEDULEID: mutation((scheduleId: Id) => {
      const isNew = !sameId(competitionStatus.value.scheduleId, scheduleId)
      // `endedPaper` outlives the change, so a finished paper is still known when its schedule
      // comes back.
      Object.assign(competitionStatus.value, isNew && newSchedule(), { scheduleId })
    }),
    /** Nothing of an earlier run of the schedule counts any more. */
    RENEW_SCHEDULE: mutation(() => {
      // With `endedPaper` left in place, `duePaper` would go on refusing a paper with the same
      // key.
      Object.assign(competitionStatus.value, newSchedule(), { endedPaper: '' })
    }),
    INIT_COMPETITIONSTATUS: mutation(() => {
      Object.assign(competitionStatus.value, newSchedule(), { scheduleId: '', endedPaper: '' })
    }),
    /** The paper that the record names is over on this device. */
    END_PAPER: mutation(() => {
      // The key is taken from the schedule and round, which stay as they are. Once the round moves
      // on, the key no longer matches and the next paper counts as not ended.
      Object.assign(competitionStatus.value, {
        status: CompetitionStatusCode.ANSWERS_DONE,
        endedPaper: paperKey(competitionStatus.value),
        finishedAnswerCommit: false,
      })
    }),
    SET_QUESTIONS: mutation(
      (paper: { scheduleId: Id; round: number | string; questions: Question[] }) => {
        // Filed under the round that is passed in, not the record's own, so a paper can be stored
        // before its round begins.
        const { scheduleId, round: currentRound, questions } = paper
        competitionStatus.value.questions[paperKey({ scheduleId, currentRound })] = questions
      },
    ),
  }
}

export type ContestProgress = ReturnType<typeof useContestProgress>
