import { watch, type Ref } from 'vue'
import type { RecycleInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { gateOf, hasTestedSound, stepOf, type Step } from './contestSteps'
import type { Pages } from './usePages'
import type { PaperQuestions } from './usePaperQuestions'
import type { Resume } from './useResume'
import type { SpeechDownload } from './useSpeechDownload'
import type { Visit } from './useVisit'

interface Parts {
  visit: Visit
  pages: Pages
  speech: SpeechDownload
  questions: PaperQuestions
  resume: Resume
  /** Whether the contest information has come, so that a paper under way is known. */
  isInformed: Readonly<Ref<boolean>>
  showsTrainings: Readonly<Ref<boolean>>
  isRound: Readonly<Ref<boolean>>
  scheduleOver: Readonly<Ref<boolean>>
  refreshInfo(): Promise<unknown>
  startSoundTest(): void
  startCountdown(): void
  showResult(): void
}

/** Leads the player through the contest: the server's poll records say what comes next. */
export function useProgressControl(parts: Parts) {
  const { visit, pages, speech, questions, resume, refreshInfo } = parts
  const store = useCompetitionStore()
  const setStatus = store.SET_COMPETITION_STATUS

  /** Takes over the schedule that runs; a record that names none changes nothing. */
  function enterSchedule({ consoleInfo, roundInfo }: RecycleInfo) {
    const scheduleId = consoleInfo?.description?.id
    if (scheduleId === undefined) return false
    store.SET_SCHEDULEID(scheduleId)
    store.SET_COMPETITION_CURRENTROUND(roundInfo?.currentRound ?? '')
    return true
  }

  /** Without questions the play screen would have nothing to show, and no way back. */
  async function play() {
    if (!questions.hasQuestions()) await visit.whileHere(questions.cacheQuestions())
    if (!parts.isInformed.value || !questions.hasQuestions()) return
    setStatus(Code.IN_PROGRESS)
    void visit.openPlay()
  }

  const steps: Record<Step, () => unknown> = {
    countDown: parts.startCountdown,
    play,
    playNextRound: play,
    eliminate() {
      setStatus(Code.ELIMINATED)
      pages.page.value = 'roundOut'
    },
    wait() {
      pages.page.value = 'waiting'
    },
    end: () => setStatus(Code.CONTEST_OVER),
    endWithResult() {
      setStatus(Code.CONTEST_OVER)
      parts.showResult()
    },
    none() {},
  }

  async function followContest(poll: RecycleInfo) {
    if (parts.showsTrainings.value) void refreshInfo()
    if (poll.competitionStarted === false) {
      setStatus(Code.AWAIT_SIGN_IN)
      pages.leavePage('waiting', 'roundOut')
    }
    void speech.cacheCosAudios()

    if (poll.competitionStarted) {
      if (!enterSchedule(poll)) return
      if (!questions.hasQuestions()) await visit.whileHere(questions.cacheQuestions())
    } else if (poll.competitionStarted === false && !parts.scheduleOver.value) {
      void refreshInfo()
    }

    if (resume.isAwaited.value) return
    const { status } = store.competitionStatus
    const player = { status, isRound: parts.isRound.value, isPaperEnded: store.isPaperEnded }
    const step = stepOf(poll, player)
    // A paper that has begun, or is over, waits for no recording.
    if (step === 'countDown' && speech.isAwaited()) return
    await steps[step]()
  }

  async function competitionProcessControl(poll: RecycleInfo, previous?: RecycleInfo) {
    store.SET_TESTSOUND_STATUS(hasTestedSound(poll))
    const gate = gateOf(poll, previous)
    if (gate === 'reload') return refreshInfo()
    if (gate === 'ignore') return
    if (gate === 'testSound') return parts.startSoundTest()
    if (resume.isAwaited.value) return resume.deviceChangedHandle()
    return followContest(poll)
  }

  watch(
    () => store.recycleInfo,
    (poll, previous) => {
      if (!poll) return
      competitionProcessControl(poll, previous).catch((error: unknown) =>
        console.error('This poll record leads no further:', String(error)),
      )
    },
  )
}
