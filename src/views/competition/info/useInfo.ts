import { computed, onMounted, ref } from 'vue'
import { useRouter } from 'vue-router'
import { useSignOut } from '@/components/signIn/useSignOut'
import { useCompetitionStore } from '@/store/competition'
import { ROUND_BY_ROUND } from '@/utils/contestFormat'
import { useContestInfo } from './useContestInfo'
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
  store.countAbsence()

  const visit = useVisit()
  const pages = usePages()
  const questions = usePaperQuestions()
  const speech = useSpeechDownload(pages)
  const results = useResults(visit, pages, scheduleOver)
  const training = useTraining(visit, speech)
  const resume = useResume(visit, speech)
  const soundTest = useSoundTest(pages)
  const countdown = useSignInCountdown(pages, questions, visit.openPlay)
  const { getEventForToday } = results
  const contest = useContestInfo({ visit, pages, resume, training, scheduleOver, getEventForToday })
  const { info, isContestDay, showsTrainings, getInfo } = contest

  /** The format of the event that the player is in. */
  const isRound = computed(() => {
    const { eventMode } = info.value?.payload ?? {}
    const format = contest.speaksOfSchedule.value ? eventMode : store.competitionStatus.pattern
    return format === ROUND_BY_ROUND
  })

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
    isRound,
    startSoundTest: soundTest.startSoundTest,
    startCountdown: countdown.startCountdown,
    showResult: results.roundOuntEventResultHandle,
  })
  onMounted(getInfo)

  /** Missing speech is told before a paper, when there is time for it. */
  const showsFailure = computed(
    () => speech.downloadfail.value && ['main', 'sign'].includes(pages.page.value),
  )

  /** What is missing will be read with the built-in words. A contest begins by itself. */
  function continueHandle() {
    speech.downloadfail.value = false
    if (showsTrainings.value) void training.play()
  }

  function redoDownloadHandle() {
    void (showsTrainings.value ? training.resumeStart() : speech.fetchMissing())
  }

  /** Another of the person's contest accounts may be the right one. */
  const change = useSignOut({
    handIn: store.handInAnswers,
    logout: store.logout,
    showNext: () => router.replace('/competition/index'),
  })

  return {
    page: pages.page,
    leavePage: pages.leavePage,
    ...contest,
    ...results,
    ...training,
    ...soundTest,
    ...countdown,
    ...speech,
    isRound,
    isHeldUp,
    showsFailure,
    continueHandle,
    redoDownloadHandle,
    change,
  }
}
