import { useTimeoutFn } from '@vueuse/core'
import { onScopeDispose, ref } from 'vue'
import { competitionSign } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { callAt, clock, countHiddenTime } from '@/utils/hiddenTime'
import { joinTaps } from '@/utils/joinTaps'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'
import type { Pages } from './usePages'
import type { PaperQuestions } from './usePaperQuestions'

const SECONDS = 60
/** Between the end of a countdown and the start of the next one, in milliseconds. */
const GUARD = 5000
const TOAST_TIME = 1000

/**
 * The last minute before the paper. It begins at the end, whether the player signed in or not, and for
 * whoever has left meanwhile at the same moment as for the others.
 */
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

  /** The paper should have begun some milliseconds ago. */
  function finish(late: number) {
    store.KEEP_COUNTDOWN(0)
    // The contest may have ended or been called off meanwhile.
    const isOff = store.competitionStatus.scheduleId === '' || hasBegun()
    if (isOff) return leavePage('sign')
    if (hasQuestions()) {
      store.OPEN_PAPER(late)
      openPlay()
    } else {
      store.SET_COMPETITION_STATUS(Code.READY_TO_START)
      toast('error', '题目未下载成功')
    }
  }

  /** The moment of the clock at which the paper begins. */
  let end = 0
  let stop = () => {}
  onScopeDispose(countHiddenTime())
  onScopeDispose(() => stop())

  function countDown() {
    const rest = Math.round(end - clock())
    left.value = Math.max(Math.ceil(rest / 1000), 0)
    if (rest <= 0) return finish(-rest)
    store.KEEP_COUNTDOWN(rest)
    stop = callAt(end - (left.value - 1) * 1000, countDown)
  }

  const pause = ref(0)
  const jlTimer = useTimeoutFn(() => {}, pause, { immediate: false })

  /** It may have been ordered before it can show. */
  function startCountdown(orderedAt = clock()) {
    if (jlTimer.isPending.value) return
    if (status() === Code.AWAIT_SIGN_IN) {
      store.SET_COMPETITION_STATUS(Code.SIGNING_IN)
      hasSignedIn.value = false
    }
    page.value = 'sign'
    const rest = store.findTimeToStart() ?? Math.max(orderedAt + SECONDS * 1000 - clock(), 0)
    pause.value = Math.max(rest, 0) + GUARD
    jlTimer.start()
    end = clock() + rest
    countDown()
  }

  const signInHandle = joinTaps(async () => {
    const { token } = store
    try {
      await competitionSign({ scheduleId: store.competitionStatus.scheduleId })
    } catch (error) {
      if (hasBegun()) console.error('The sign-in has come too late:', String(error))
      else tellFailure(error, { duration: TOAST_TIME })
      return
    }
    // Another player is here by now.
    if (token !== store.token) return
    hasSignedIn.value = true
    // A late reply must neither take back a paper that has begun, nor cover its questions.
    if (hasBegun()) return
    toast('success', '签到成功', { duration: TOAST_TIME })
    store.SET_COMPETITION_STATUS(Code.READY_TO_START)
  })

  return { seconds: SECONDS, left, hasSignedIn, startCountdown, signInHandle }
}
