import { useIntervalFn, useTimeoutFn } from '@vueuse/core'
import { ref } from 'vue'
import { competitionSign } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { joinTaps } from '@/utils/joinTaps'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'
import type { Pages } from './usePages'
import type { PaperQuestions } from './usePaperQuestions'

const SECONDS = 60
/** Between the starts of two countdowns, in milliseconds. */
const GUARD = 65_000
const TOAST_TIME = 1000

/** The last minute before the paper. It begins at the end, whether the player signed in or not. */
export function useSignInCountdown(
  { page, leavePage }: Pages,
  { hasQuestions }: PaperQuestions,
  openPlay: () => void,
) {
  const store = useCompetitionStore()
  const left = ref(0)
  const hasSignedIn = ref(false)

  const status = () => store.competitionStatus.status
  const hasBegun = () => status() > Code.READY_TO_START

  function finish() {
    // The contest may have ended or been called off meanwhile.
    const isOff = store.competitionStatus.scheduleId === '' || hasBegun()
    if (isOff) return leavePage('sign')
    if (hasQuestions()) {
      store.SET_COMPETITION_STATUS(Code.IN_PROGRESS)
      openPlay()
    } else {
      store.SET_COMPETITION_STATUS(Code.READY_TO_START)
      toast('error', '题目未下载成功')
    }
  }

  const signTimer = useIntervalFn(
    () => {
      left.value -= 1
      if (left.value > 0) return
      signTimer.pause()
      finish()
    },
    1000,
    { immediate: false },
  )
  const jlTimer = useTimeoutFn(() => {}, GUARD, { immediate: false })

  function startCountdown() {
    if (jlTimer.isPending.value) return
    if (status() === Code.AWAIT_SIGN_IN) {
      store.SET_COMPETITION_STATUS(Code.SIGNING_IN)
      hasSignedIn.value = false
    }
    page.value = 'sign'
    left.value = SECONDS
    signTimer.resume()
    jlTimer.start()
  }

  const signInHandle = joinTaps(async () => {
    try {
      await competitionSign({ scheduleId: store.competitionStatus.scheduleId })
    } catch (error) {
      if (hasBegun()) console.error('The sign-in has come too late:', String(error))
      else tellFailure(error, { duration: TOAST_TIME })
      return
    }
    hasSignedIn.value = true
    // A late reply must neither take back a paper that has begun, nor cover its questions.
    if (hasBegun()) return
    toast('success', '签到成功', { duration: TOAST_TIME })
    store.SET_COMPETITION_STATUS(Code.READY_TO_START)
  })

  return { seconds: SECONDS, left, hasSignedIn, startCountdown, signInHandle }
}
