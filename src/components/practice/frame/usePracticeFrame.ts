import { debounce, delay } from 'es-toolkit'
import { computed, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { beforeLeavingDialog } from '@/utils/dialogs'
import type { AnswerObj } from '@/questions/types/answerObj'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { timeOrigin } from '@/utils/hiddenTime'
import { useAppStore } from '@/utils/host'
import { closeErrors } from '@/utils/toast'
import { useBusyOverlay } from '../../page/useBusyOverlay'
import { hasMode, loadModes } from '../modes'
import { usePaper } from '../paper'
import type { FrameHooks, StartOptions } from './hooks'
import { mergeAnswers, ownList, partsToPlay, type PlayedPart } from './playedParts'
import { createSpeechAhead } from './speechAhead'
import { statisticsOf } from './statistics'

export type PracticeFrame = ReturnType<typeof usePracticeFrame>

/** A failure of what the screen does must not keep the end view from the player. */
async function attempt(work: (() => Promise<void> | undefined) | undefined) {
  try {
    await work?.()
  } catch (error) {
    console.error('The end of a run is incomplete:', String(error))
  }
}

/**
 * Plays a list of exercises one after another. It works on a list of its own: the caller's records
 * never change.
 */
export function usePracticeFrame(hooks: FrameHooks = {}) {
  const store = useAppStore()
  const whileBusy = useBusyOverlay()

  const currentPageOrder = ref<'main' | 'calcModeView' | 'endView'>('main')
  watch(currentPageOrder, (page) => store.NOTE_PLAY?.(page === 'calcModeView'))
  /** The list with the answers of the runs that were played to their end. */
  const calcOptionsList = ref<CalcOptions[]>([])
  const calcStatistical = shallowRef<CalcStatisticalRow[]>([])

  const parts = ref<PlayedPart[]>([])
  const calcOptionsIndex = ref(0)
  /** The exercise with which the run has begun: a resumed one begins in mid-list. */
  const firstIndex = ref(0)
  const current = computed((): PlayedPart | undefined => parts.value[calcOptionsIndex.value])
  /** Every exercise gets a mode of its own. */
  const cKey = ref(0)
  const initQuestionIndex = ref(0)
  /** Seconds for which the question at which play resumes was open before. */
  const questionTime = ref(0)
  /** The time of day at which the clock stood at 0: one for the whole run. */
  const origin = ref(0)
  const autoPlay = ref(false)
  let speech: ReturnType<typeof createSpeechAhead> | undefined

  /** A start that is still loading gives way to a later one, and to the end of the screen. */
  let starts = 0
  /** The question whether to leave. It goes with its run, and covers no number of the next one. */
  let question: AbortController | undefined

  function endRun() {
    question?.abort()
    return (starts += 1)
  }

  /** Resolves with whether the run has started. When it has not, nothing has changed. */
  async function startCalc(
    list: readonly CalcOptions[],
    { onlyErrors = false, exerciseIndex = 0, questionIndex = 0, ...others }: StartOptions = {},
  ): Promise<boolean> {
    const own = ownList(list, onlyErrors)
    const toPlay = partsToPlay(own, onlyErrors)
    const exercises = toPlay.map(({ exercise }) => exercise)
    const first = toPlay.findIndex(({ index }) => index >= exerciseIndex)
    if (first < 0) return false
    // In a contest an empty page stands for an exercise that this version does not know.
    const isKnown = exercises.every(({ data }) => hasMode(data.calcType))
    if (!isKnown && !usePaper(exercises[first]).isScheduled) return false

    const start = endRun()
    try {
      await loadModes(exercises.map(({ data }) => data.calcType))
    } catch (error) {
      console.error('The practice modes cannot be loaded:', String(error))
      return false
    }
    if (start !== starts || others.leaving?.aborted) return false

    closeErrors()
    calcOptionsList.value = own
    calcStatistical.value = []
    parts.value = toPlay
    calcOptionsIndex.value = firstIndex.value = first
    initQuestionIndex.value = questionIndex
    questionTime.value = others.questionTime ?? 0
    if (others.half !== undefined) {
      toPlay[first].exercise.qa.userAnswers[questionIndex] = others.half
    }
    origin.value = timeOrigin()
    autoPlay.value = others.autoPlay ?? false
    cKey.value += 1
    currentPageOrder.value = 'calcModeView'
    store.SET_VISIBLE_ASIDE?.(false)

    speech = others.prepareSpeech && createSpeechAhead(exercises, others.prepareSpeech)
    void speech?.begin(first, questionIndex)
    return true
  }

  function handleAnswer(answer: AnswerObj) {
    if (!current.value) return
    const { index, exercise } = current.value
    const streams = exercise.qa.questions1.length > 0 ? 2 : 1
    void speech?.goOn(calcOptionsIndex.value, Math.trunc(answer.questionIndex / streams))
    hooks.answerHanle?.(answer, index)
  }

  async function submit() {
    await attempt(hooks.lastSubmitAnswers)
    await attempt(hooks.finishAnswering)
  }

  async function endCalcModeViewCallback(seconds: number) {
    if (!current.value) return
    initQuestionIndex.value = 0
    questionTime.value = 0
    if (usePaper(current.value.exercise).limit === 0) {
      currentPageOrder.value = 'endView'
      return submit()
    }

    current.value.duration = seconds
    if (calcOptionsIndex.value + 1 < parts.value.length) {
      calcOptionsIndex.value += 1
      cKey.value += 1
      return
    }

    mergeAnswers(calcOptionsList.value, parts.value)
    const rows = statisticsOf(calcOptionsList.value, parts.value)
    calcStatistical.value = rows
    const run = cKey.value
    await submit()
    await attempt(() => hooks.beforeEnd?.(rows))
    // The player may have left meanwhile.
    const isHere = cKey.value === run && currentPageOrder.value === 'calcModeView'
    if (isHere) currentPageOrder.value = 'endView'
  }

  /** The end view's wish to play again. Taps within a second are one wish. */
  const handleAgain = debounce(
    (onlyErrors: boolean) =>
      whileBusy(() => Promise.all([startCalc(calcOptionsList.value, { onlyErrors }), delay(200)])),
    1000,
    { edges: ['leading'] },
  )

  /** Asks before it leaves; resolves with whether the player did. `clearData` stops the mode. */
  async function crBackMain(clearData?: () => void): Promise<boolean> {
    if (question) return false
    question = new AbortController()
    const run = starts
    const leaves = await beforeLeavingDialog(undefined, question.signal)
    question = undefined
    if (!leaves || run !== starts) return false

    clearData?.()
    currentPageOrder.value = 'main'
    store.SET_VISIBLE_ASIDE?.(true)
    await hooks.leave?.()
    return true
  }

  onScopeDispose(() => {
    endRun()
    store.NOTE_PLAY?.(false)
    if (currentPageOrder.value !== 'main') store.SET_VISIBLE_ASIDE?.(true)
  })

  return reactive({
    currentPageOrder,
    calcOptionsList,
    calcStatistical,
    calcOptionsIndex,
    firstIndex,
    current,
    cKey,
    initQuestionIndex,
    questionTime,
    timeOrigin: origin,
    autoPlay,
    startCalc,
    handleAnswer,
    endCalcModeViewCallback,
    handleAgain,
    crBackMain,
  })
}
