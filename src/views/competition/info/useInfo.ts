import { computed, onMounted, ref } from 'vue'
import { useRouter } from 'vue-router'
import { useCompetitionStore } from '@/store/competition'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { ROUND_BY_ROUND } from '@/utils/contestFormat'
import { CONTEST_DAY, useContestInfo } from './useContestInfo'
import { useModesAhead } from './useModesAhead'
import { usePages } from './usePages'
import { usePaperQuestions } from './usePaperQuestions'
import { useProgressControl } from './useProgressControl'
import { useResults } from './useResults'
import { useResume } from './useResume'
import { useSignInCountdown } from './useSignInCountdown'
import { useSoundTest } from './useSoundTest'
import { useSpeechDownload } from './useSpeechDownload'
import { useTraining } from './useTraining'
import { useVisit } from './useVisit'

/** The information screen: what it knows, and the parts that act on it. */
export function useInfo() {
  const store = useCompetitionStore()
  const router = useRouter()
  const scheduleOver = ref(false)

  const visit = useVisit()
  const pages = usePages()
  const questions = usePaperQuestions()
  useModesAhead()
  const speech = useSpeechDownload(pages)
  const results = useResults(pages, scheduleOver)
  const training = useTraining(visit, speech)
  const resume = useResume(visit, speech)
  const soundTest = useSoundTest(pages)
  const countdown = useSignInCountdown(pages, questions, visit.openPlay)
  const { getEventForToday } = results
  const contest = useContestInfo({ visit, pages, resume, training, scheduleOver, getEventForToday })
  const { info, getInfo } = contest

  const isContestDay = computed(() => Number(info.value?.type) === CONTEST_DAY)
  const showsTrainings = computed(() => info.value !== undefined && !isContestDay.value)
  const isRound = computed(() => info.value?.payload.eventMode === ROUND_BY_ROUND)

  /** The player waits for a server that does not answer. Trainings can be begun meanwhile. */
  const isHeldUp = computed(
    () => contest.isHeldUp.value || (isContestDay.value && !store.hasContact),
  )

  useProgressControl({
    ...contest,
    visit,
    pages,
    speech,
    questions,
    resume,
    scheduleOver,
    showsTrainings,
    isRound,
    startSoundTest: soundTest.startSoundTest,
    startCountdown: countdown.startCountdown,
    showResult: results.roundOuntEventResultHandle,
  })
  onMounted(getInfo)

  /** Whether the player can go on although some speech is missing. */
  const canContinue = computed(() => {
    const isBegun = store.competitionStatus.status === Code.IN_PROGRESS
    const isAtHand = questions.hasQuestions() && !resume.isAwaited.value
    return showsTrainings.value || (isBegun && isAtHand)
  })

  function continueHandle() {
    if (canContinue.value) void visit.openPlay()
  }

  function redoDownloadHandle() {
    speech.downloadfail.value = false
    speech.downloading.value = false
    void (showsTrainings.value ? training.resumeStart() : speech.cacheCosAudios())
  }

  /** Another of the person's contest accounts may be the right one. */
  async function backHandle2() {
    await store.logout()
    await router.push('/competition/index')
  }

  return {
    page: pages.page,
    leavePage: pages.leavePage,
    ...contest,
    ...results,
    ...training,
    ...soundTest,
    ...countdown,
    ...speech,
    isContestDay,
    showsTrainings,
    isRound,
    isHeldUp,
    canContinue,
    continueHandle,
    redoDownloadHandle,
    backHandle2,
  }
}
