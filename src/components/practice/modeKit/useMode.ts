import { computed, onMounted, onScopeDispose, reactive, ref } from 'vue'
import { answerNotes } from '@/questions/answerNotes'
import type { OptionName } from '@/questions/types/modeOptions'
import { countHiddenTime, timeOrigin, watchSight } from '@/utils/hiddenTime'
import { useAppStore } from '@/utils/host'
import { usePaper } from '../paper'
import type { ModeEmit, ModeProps } from './contract'
import { useAnswers, type AnswerOptions } from './useAnswers'
import { usePhases, type PhaseWork } from './usePhases'
import { endable, useTimeline } from './useTimeline'

/** Why a set ends: its time is up, the last life is gone, or the last question is answered. */
export type EndKind = 'time' | 'life' | 'end'

interface Kind {
  answers: AnswerOptions
  /** Ends that are told, and the seconds for which they are. */
  failures: Partial<Record<EndKind, string>>
  pause: number
}

const kinds: Record<'contest' | 'titled', Kind> = {
  /** Modes of contests: nothing stands between an answer and the next question. */
  contest: {
    answers: { takesEmpty: true, pause: 0 },
    failures: { life: '再接再厉哦' },
    pause: 0.001,
  },
  /** Modes with the exercise's title. */
  titled: {
    answers: { takesEmpty: false, pause: 0.5 },
    failures: { life: '再接再厉哦', time: '时间到' },
    pause: 1.5,
  },
}

export interface ModeOptions<Name extends string> {
  /** A question begins with the first one. One named `answer` comes when the question is gone. */
  phases: Record<Name, PhaseWork<Name>>
  kind?: 'contest' | 'titled'
  countsDown?: boolean
  /** What differs from the kind's own way. */
  answers?: Partial<AnswerOptions>
}

/** What the mode asks of its footer. */
interface Footer {
  createRecordTimer(since: number): void
  clearRecordTimer(): void
  minusLifeNumber(): boolean
  endTime(): void
}

export type Mode = ReturnType<typeof useMode<string>>

/**
 * The skeleton of the practice modes: count-down, phases, answers and one end. All that takes time
 * ends with the set, or with the screen.
 */
export function useMode<Name extends string>(
  props: ModeProps,
  emit: ModeEmit,
  { phases, kind = 'contest', countsDown = true, answers }: ModeOptions<Name>,
) {
  const { AC } = useAppStore()
  const exercise = props.data
  const { questions } = exercise.qa
  const { options, gameType } = exercise.data
  const [firstPhase] = Object.keys(phases) as Name[]

  const ready = ref(countsDown ? (props.initReady ?? 3) : 0)
  const questionIndex = ref(props.initIndex ?? 0)
  const paper = usePaper(exercise, questionIndex, () => answering.questionTime())
  const canLeave = !(props.autoPlay || paper.isScheduled)
  /** In a contest, the organisers announce their rules. */
  const notes = canLeave ? answerNotes(exercise) : []
  const msgText = ref('')
  const isOver = ref(false)
  let isEnding = false
  let footer: Footer | null = null

  if (paper.isScheduled) {
    onScopeDispose(watchSight(paper.noteSight))
    onScopeDispose(countHiddenTime())
  }

  const ending = useTimeline()
  const [{ timeline, answering, playing }, stop] = endable(() => {
    const timeline = useTimeline()
    const answering = useAnswers(
      {
        exercise,
        paper,
        questionIndex,
        initTime: props.initTime ?? 0,
        timeOrigin: props.timeOrigin ?? timeOrigin(),
        timeline,
        emit,
        next,
      },
      { ...kinds[kind].answers, ...answers },
    )
    const playing = usePhases(phases, answering.markStart)
    return { timeline, answering, playing }
  })

  function clearData() {
    stop()
    footer?.clearRecordTimer()
    AC.stopSound()
  }

  /** Ends the set. The first end wins. */
  async function endcalc(seconds: number, endKind: EndKind) {
    if (isEnding) return
    isEnding = true
    clearData()
    const failure = kinds[kind].failures[endKind]
    if (failure) {
      msgText.value = failure
      ending.restart()
      ending.play('fail')
      await ending.wait(kinds[kind].pause)
      msgText.value = ''
      AC.stopSound()
    }
    isOver.value = true
    emit('endcalc', seconds)
  }

  function next(isMistake = false, since?: number) {
    if (questionIndex.value + 1 >= questions.length) return footer?.endTime()
    if (isMistake && gameType === 'emigrated' && footer?.minusLifeNumber()) return
    questionIndex.value += 1
    playing.enter(firstPhase, since)
  }

  async function start() {
    if (questionIndex.value >= questions.length) return endcalc(paper.startTime, 'end')
    if (ready.value > 0) timeline.play('dududoo')
    // Whoever comes back to a contest knows the question already.
    const isKnown = paper.isScheduled && Boolean(props.initTime)
    if (isKnown) answering.markStart()
    while (ready.value > 0) {
      await timeline.wait(1)
      if (isKnown) paper.keepTime(paper.startTime + 1)
      ready.value -= 1
    }
    playing.enter(firstPhase, timeline.start())
    if (countsDown) {
      // The clock leaves out the first second, unless play resumes. Its footer has come by then.
      await timeline.wait(props.initIndex || props.initTime ? 0 : 1)
      // The question has been open all the same.
      paper.keepTime(paper.startTime)
    }
    footer?.createRecordTimer(timeline.start())
  }

  onMounted(start)
  onScopeDispose(() => {
    if (!isOver.value) clearData()
  })

  return reactive({
    kind,
    exercise,
    paper,
    /** Seconds left of the count-down. */
    ready,
    phase: playing.phase,
    questionIndex,
    /** The rows of the current question. */
    list: computed(() => questions[questionIndex.value] ?? []),
    /** Whether a question is gone when it is answered. */
    isFromMemory: 'answer' in phases,
    /** How many answers the current question has. */
    focusInput: answering.given,
    /** What stands beside the answer; nothing where the whole set needs no such place. */
    note: computed((): string | undefined => {
      const [first, second] = notes.map((stream) => stream[questionIndex.value])
      return answering.given.value > 0 ? (second ?? first) : first
    }),
    canLeave,
    /** Why the set fails, while that is told. */
    msgText,
    isOver,

    /** The current phase, for what its display reports: a motion that ends, for example. */
    during: playing.during,
    /** Takes a confirmed answer; false when it does not count. */
    answer: (text: string) => !isEnding && answering.take(text),
    /** Goes on without an answer box: to the next question, or to the end. */
    next: () => next(),
    endcalc,
    back: () => emit('back', clearData),
    /** Counts from the next use of the option on, for the rest of this set. */
    choose(option: OptionName, value: unknown) {
      if (options) options[option] = value
    },
    connectFooter(controls: Footer | null) {
      footer = controls
    },
  })
}
