import { watch, type Ref } from 'vue'
import type { RecycleInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { paperKey, sameId } from '@/store/competition/paper'
import { isPlanned, polledSchedule, speaksOf } from '@/store/competition/schedule'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { clock } from '@/utils/hiddenTime'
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
  /** Whether it speaks of the schedule that counts. */
  speaksOfSchedule: Readonly<Ref<boolean>>
  isRound: Readonly<Ref<boolean>>
  scheduleOver: Readonly<Ref<boolean>>
  enterSchedule(): void
  refreshInfo(): Promise<unknown>
  startSoundTest(): boolean
  startCountdown(orderedAt?: number): void
  showResult(): void
}

/** Leads the player through the contest: the server's poll records say what comes next. */
export function useProgressControl(parts: Parts) {
  const { visit, pages, speech, questions, resume, refreshInfo } = parts
  const store = useCompetitionStore()
  const setStatus = store.SET_COMPETITION_STATUS

  /** Takes over the schedule and the round that count by now. Tells whether the schedule is new. */
  function enterRound(poll: RecycleInfo) {
    const { scheduleId: previous } = store.competitionStatus
    parts.enterSchedule()
    const { scheduleId } = store.competitionStatus
    if (sameId(polledSchedule(poll), scheduleId) && !isPlanned(poll)) {
      store.SET_COMPETITION_CURRENTROUND(poll.roundInfo?.currentRound ?? '')
    }
    return !sameId(previous, scheduleId)
  }

  /** Where a record leads, by what is known now. */
  function stepBy(poll: RecycleInfo): Step {
    const { status, scheduleId } = store.competitionStatus
    const { isPaperEnded } = store
    const isElsewhere = !speaksOf(poll, scheduleId)
    return stepOf(poll, { status, isRound: parts.isRound.value, isPaperEnded, isElsewhere })
  }

  /** The paper whose last minute has been ordered and does not show yet, and since when that counts. */
  let order: { paper: string; at: number } | undefined

  function noteOrder(poll: RecycleInfo) {
    const paper = paperKey(store.competitionStatus)
    if (stepBy(poll) !== 'countDown') order = undefined
    else if (order?.paper !== paper) order = { paper, at: clock() }
  }

  function countDown() {
    // The paper may be heard, and its recordings on their way, or open on another device.
    const isUnknown = speech.downloading.value || !parts.isInformed.value
    if (isUnknown && !questions.hasQuestions()) return
    if (!speech.isAwaited()) parts.startCountdown(order?.at)
    order = undefined
  }

  /** Without questions the play screen would have nothing to show, and no way back. */
  async function play() {
    if (!questions.hasQuestions()) await visit.whileHere(questions.cacheQuestions())
    if (!parts.isInformed.value || !questions.hasQuestions()) return
    store.OPEN_PAPER()
    void visit.openPlay()
  }

  const steps: Record<Step, () => unknown> = {
    countDown,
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

  async function followContest(poll: RecycleInfo, isNew: boolean) {
    const isAhead = poll.competitionStarted === false && !parts.scheduleOver.value
    if (isNew || isAhead || parts.showsTrainings.value) void refreshInfo()
    void speech.cacheCosAudios()

    const isElsewhere = !speaksOf(poll, store.competitionStatus.scheduleId)
    if (isPlanned(poll) && !isElsewhere) {
      setStatus(Code.AWAIT_SIGN_IN)
      pages.leavePage('waiting', 'roundOut')
    } else if (parts.isInformed.value && !parts.speaksOfSchedule.value) {
      await resume.lookUp()
      if (resume.isAwaited.value) return
    }
    if (poll.competitionStarted && !isElsewhere && !questions.hasQuestions()) {
      // The last minute goes on while they are on their way. Whoever comes after its end waits for them.
      const isOver = (store.findTimeToStart() ?? 1) <= 0
      if (stepBy(poll) === 'countDown' && !isOver) countDown()
      await visit.whileHere(questions.cacheQuestions())
    }

    if (!resume.isAwaited.value) await steps[stepBy(poll)]()
  }

  async function competitionProcessControl(poll: RecycleInfo, previous?: RecycleInfo) {
    store.SET_TESTSOUND_STATUS(hasTestedSound(poll))
    const gate = gateOf(poll, previous)
    if (gate === 'reload') return refreshInfo()
    if (gate === 'ignore') return
    // After the last schedule there is nothing to hear any more.
    if (gate === 'testSound' && !parts.scheduleOver.value && parts.startSoundTest()) return
    const isNew = enterRound(poll)
    noteOrder(poll)
    if (resume.isAwaited.value) return resume.deviceChangedHandle()
    return followContest(poll, isNew)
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
