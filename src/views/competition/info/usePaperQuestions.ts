import { getPlayerQuestions } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { paperKey } from '@/store/competition/paper'
import { readRows } from '@/questions/converters/readRows'
import { joinTaps } from '@/utils/joinTaps'
import { resumePoint } from './resumePoint'

/** The questions of the schedule and round that the contest record names. */
export function usePaperQuestions() {
  const store = useCompetitionStore()

  const currentKey = () => paperKey(store.competitionStatus)
  const hasQuestions = () => store.paperRows().length > 0

  /** Polls follow one another sooner than the replies of a slow server. */
  const askFor = joinTaps(async (key: string, token: string) => {
    const { scheduleId, currentRound: round } = store.competitionStatus
    const { body } = await getPlayerQuestions(scheduleId, round)
    // Another paper has begun, a resume has brought the questions with the time that is left, or they
    // are those of a player who has left.
    if (key !== currentKey() || hasQuestions() || token !== store.token) return
    // Whoever comes back has used some of the time.
    const { gameTime: answerDuration } = store.competitionStatus
    store.SET_REMAIN_DURATION(resumePoint({ ...body, answerDuration }).remainDuration)
    store.SET_PATTERN(body.pattern)
    store.SET_QUESTIONS({ scheduleId, round, questions: readRows(body.questions) })
  })

  async function cacheQuestions() {
    if (store.competitionStatus.scheduleId) await askFor(currentKey(), store.token)
  }

  return { hasQuestions, cacheQuestions }
}

export type PaperQuestions = ReturnType<typeof usePaperQuestions>
