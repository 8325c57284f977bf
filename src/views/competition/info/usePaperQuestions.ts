import { getPlayerQuestions } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { paperKey } from '@/store/competition/paper'
import { readRows } from '@/questions/converters/readRows'

/** The questions of the schedule and round that the contest record names. */
export function usePaperQuestions() {
  const store = useCompetitionStore()

  const currentKey = () => paperKey(store.competitionStatus)
  const hasQuestions = () => store.paperRows().length > 0

  async function cacheQuestions() {
    const { scheduleId, currentRound: round } = store.competitionStatus
    if (!scheduleId) return
    const key = currentKey()
    const { body } = await getPlayerQuestions(scheduleId, round)
    // Another paper has begun, or a resume has brought the questions with the time that is left.
    if (key !== currentKey() || hasQuestions()) return
    store.SET_REMAIN_DURATION(body.duration)
    store.SET_PATTERN(body.pattern)
    store.SET_QUESTIONS({ scheduleId, round, questions: readRows(body.questions) })
  }

  return { hasQuestions, cacheQuestions }
}

export type PaperQuestions = ReturnType<typeof usePaperQuestions>
