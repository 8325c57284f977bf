import { onScopeDispose, ref, type Ref } from 'vue'
import { isWrong } from '@/questions/answerText'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { clock } from '@/utils/hiddenTime'
import { useAppStore } from '@/utils/host'
import { toast } from '@/utils/toast'
import type { Paper } from '../paper'
import type { ModeEmit } from './contract'
import type { Timeline } from './useTimeline'

export interface AnswerOptions {
  /** Whether an empty answer counts as one. */
  takesEmpty: boolean
  /** Seconds that the answer stays on screen before the next question. */
  pause: number
  /** Answers to a question: two where two number streams run at once. */
  streams?: 1 | 2
  /** Whether the frame hears of them, so that a contest can post them. */
  reports?: boolean
  /** The next question is at hand as soon as an answer is confirmed: its time starts there. */
  isAtHand?: boolean
  /** The right answer to a question, where the set may lack it. */
  rightAnswer?(index: number): string
}

interface Context {
  exercise: CalcOptions
  paper: Paper
  questionIndex: Readonly<Ref<number>>
  /** Seconds for which the first question was open before. */
  initTime: number
  /** The time of day at which the clock stood at 0. */
  timeOrigin: number
  timeline: Timeline
  emit: ModeEmit
  /** Goes on to the next question, which counts from a moment of the clock, or ends the set. */
  next(isWrong: boolean, since: number): void
}

/** Stands for an answer that was given before play resumed, and which only the server knows. */
export const GIVEN_BEFORE = '✓'

/** The way of an answer: stored, reported, judged, and on to the next question. */
export function useAnswers(
  { exercise: { qa }, paper, questionIndex, initTime, timeOrigin, timeline, emit, next }: Context,
  {
    takesEmpty,
    pause,
    streams = 1,
    reports = true,
    isAtHand = false,
    rightAnswer = (index) => qa.answers[index],
  }: AnswerOptions,
) {
  const store = useAppStore()
  /** Answers to the current question. Play can resume between the two of a pair. */
  const given = ref(streams === 2 && qa.userAnswers[questionIndex.value] !== undefined ? 1 : 0)
  let isPausing = false
  let start = clock()
  let isMarked = false
  let before = initTime

  /** The current question is on screen. Its time counts from the first call. */
  function markStart(moment = clock()) {
    if (!isMarked) start = moment - before * 1000
    isMarked = true
    before = 0
  }

  /** Seconds for which the current question has been open. */
  const questionTime = () => (isMarked ? (clock() - start) / 1000 : before)

  function setPausing(value: boolean) {
    if (isPausing === value) return
    isPausing = value
    store.SET_ISLOADING(value)
  }
  onScopeDispose(() => setPausing(false))

  async function goOn(index: number) {
    const isMistake =
      (qa.userAnswers[index] !== GIVEN_BEFORE &&
        isWrong(qa.userAnswers[index], rightAnswer(index))) ||
      (streams === 2 && isWrong(qa.userAnswers1[index], qa.answers1[index]))

    if (pause > 0) {
      setPausing(true)
      await timeline.wait(pause)
      setPausing(false)
    }
    given.value = 0
    next(isMistake, timeline.start())
  }

  /** Takes a confirmed answer; false when it does not count. */
  function take(answer: string): boolean {
    if (isPausing) return false
    if (!answer && !takesEmpty) {
      toast('warning', '输入内容不能为空！')
      return false
    }
    const index = questionIndex.value
    // The last question of an odd number has no partner.
    const isLast = given.value + 1 === streams || !qa.questions1[index]
    const answers = given.value === 0 ? qa.userAnswers : qa.userAnswers1
    answers[index] = answer

    if (reports) {
      if (isLast) paper.countAnswer()
      const questionIndex = streams * index + given.value
      const [startTime, endTime] = [start, clock()].map((time) => Math.round(timeOrigin + time))
      emit('answer', { startTime, endTime, answer, questionIndex })
    }
    given.value += 1
    if (isLast) {
      isMarked = false
      if (isAtHand) markStart()
      timeline.restart()
      void goOn(index)
    }
    return true
  }

  return { given, take, markStart, questionTime }
}
