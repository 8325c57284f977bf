import dayjs from 'dayjs'
import { onBeforeRouteLeave, useRouter } from 'vue-router'
import type { Question, TtsItem } from '@/api/competition/types'
import type { FrameHooks } from '@/components/practice/frame/hooks'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { GIVEN_BEFORE } from '@/components/practice/modeKit/useAnswers'
import { useCompetitionStore } from '@/store/competition'
import { rowsBefore } from '@/store/competition/paper'
import type { AnswerObj } from '@/questions/types/answerObj'
import { questionCovert } from '@/questions/converters/questionCovert'
import { startPlace } from './startPlace'
import { useHearing } from './useHearing'
import { isPast } from './useWayOut'

const timeText = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss.SSS')

interface Start {
  /** The row to begin with; the first one without it. */
  next?: Question
  /** Recordings to fetch during play. */
  prepareSpeech?: TtsItem[]
}

/** Plays rows of questions as the server sends them. Every answer joins the queue. */
export function usePaperRun(hooks: FrameHooks) {
  const store = useCompetitionStore()
  const router = useRouter()
  let ids: string[][] = []
  /** The questions before the one at which play has resumed. */
  let answered = new Set<string>()

  const findIdByIndex = (exercise: number, question: number) => ids[exercise]?.[question] ?? ''

  function answerHanle(given: AnswerObj, exercise: number) {
    const questionId = findIdByIndex(exercise, given.questionIndex)
    // An exercise may be asked once more from its beginning. The first answer stands.
    if (answered.has(questionId)) return
    store.addAnswer({
      answer: given.answer,
      start: timeText(given.startTime),
      end: timeText(given.endTime),
      questionId,
      scheduleId: store.competitionStatus.scheduleId,
    })
  }
  const leave = async () => void (await router.push('/competition/info'))
  const frame = usePracticeFrame({ leave, ...hooks, answerHanle })
  const hearing = useHearing()

  const { token } = store
  /**
   * The device's back key leaves no contest that has begun, and asks in a training. The organisers and
   * another sign-in call away at any time.
   */
  onBeforeRouteLeave(() => {
    const { competitionStatus: record, recycleInfo: poll } = store
    const isCalledAway = store.token !== token || (poll && isPast(record, poll))
    const isPlaying = frame.currentPageOrder === 'calcModeView'
    const isBeginning =
      frame.currentPageOrder === 'main' && store.isPaperOpen() && store.paperRows().length > 0
    if (isCalledAway || !(isPlaying || isBeginning)) return true
    if (record.scheduleId === '') void frame.crBackMain()
    return false
  })

  /** Resolves with whether play has begun. */
  async function start(rows: readonly Question[], { next, prepareSpeech }: Start = {}) {
    const paper = questionCovert(rows)
    const { number, halfId, ...place } = startPlace(paper, next)
    await hearing.awaitHearing(paper.array.slice(place.exerciseIndex))
    store.endAbsence()
    const waiting = store.trainAnswers.find(({ questionId }) => questionId === halfId)
    ids = paper.ids
    answered = new Set(rowsBefore(rows, next).map(({ questionId }) => String(questionId)))
    store.SET_TOTALQUNUMBER(paper.totalQuNumber)
    const { unasked, currentQuNumber } = store.competitionStatus
    if (number - unasked !== currentQuNumber) store.SET_CURRENTQUNUMBER(number - unasked)
    return frame.startCalc(paper.array, {
      ...place,
      questionTime: store.competitionStatus.questionTime,
      half: halfId && (waiting?.answer ?? GIVEN_BEFORE),
      prepareSpeech,
    })
  }

  return { frame, start, hearing }
}
