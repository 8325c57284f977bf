import { useIntervalFn, useTimeoutFn } from '@vueuse/core'
import { ref, shallowRef, type Ref } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getCompetitionInfo } from '@/api/competition'
import type { CompetitionInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { host } from '@/utils/host'
import { isRefusal, ServerFailure } from '@/utils/serverFailure'
import type { Pages } from './usePages'
import type { Resume } from './useResume'
import type { Training } from './useTraining'
import type { Visit } from './useVisit'

export const CONTEST_DAY = 2

const SIGN_OUT_DELAY = 3000
const RETRY_DELAY = 3000
/** The server has no information, but knows the player. */
const NO_INFORMATION = '100405'

const isKnownPlayer = (error: unknown) =>
  error instanceof ServerFailure && error.code === NO_INFORMATION

interface Parts {
  visit: Visit
  pages: Pages
  resume: Resume
  training: Training
  /** Every schedule of the day is over. */
  scheduleOver: Ref<boolean>
  getEventForToday(): void
}

/** The contest of the day or, between contests, the list of trainings. */
export function useContestInfo(parts: Parts) {
  const { visit, resume, training, scheduleOver, getEventForToday } = parts
  const { leavePage } = parts.pages
  const store = useCompetitionStore()
  const router = useRouter()
  let { again } = useRoute().query
  const info = shallowRef<CompetitionInfo>()
  /** Whether the server has said, or refused to say, what goes on today. */
  const isInformed = ref(false)
  const currentTime = ref(new Date())

  const timer = useIntervalFn(
    () => {
      currentTime.value = new Date()
    },
    1000,
    { immediate: false },
  )

  const signOut = useTimeoutFn(
    async (token: string) => {
      if (store.token !== token) return
      await store.logout()
      host().showLogin()
    },
    SIGN_OUT_DELAY,
    { immediate: false },
  )

  /** A hall's network comes back, and nobody has to type a password for it. */
  const askAgain = useTimeoutFn(() => void getInfo(), RETRY_DELAY, { immediate: false })

  function showContest({ scheduleId, ended, paperState, round = '' }: CompetitionInfo['payload']) {
    timer.resume()
    if (scheduleId) store.SET_SCHEDULEID(scheduleId)
    scheduleOver.value = Boolean(ended) && !scheduleId
    if (scheduleOver.value) getEventForToday()
    else leavePage('over')
    if (paperState && paperState !== 'NOT_START') resume.takeUp(round, paperState)
  }

  function showTrainings({ events = [] }: CompetitionInfo['payload']) {
    store.SET_SCHEDULEID('')
    scheduleOver.value = false
    leavePage('sign', 'waiting', 'roundOut', 'over')
    const event = events.find(({ id }) => String(id) === again)
    if (!event) return
    again = null
    // Else the way back from the play screen would start it once more.
    void router.replace({ query: {} })
    void training.clickHandle(event)
  }

  async function getInfo() {
    // A paper that has just ended may still be on its way to the server.
    await visit.whileHere(store.settled())
    try {
      const { body } = await visit.whileHere(getCompetitionInfo())
      // The training's name and format are in the record by now.
      if (training.isStarting.value) return
      signOut.stop()
      askAgain.stop()
      store.SET_ISLOADING(false)
      info.value = body
      isInformed.value = true
      store.SET_COMPETITIONNAME(body.payload.eventName ?? '')
      const show = Number(body.type) === CONTEST_DAY ? showContest : showTrainings
      show(body.payload)
    } catch (error) {
      console.error('There is no contest information:', String(error))
      store.SET_ISLOADING(false)
      if (!isRefusal(error)) askAgain.start()
      else if (isKnownPlayer(error)) isInformed.value = true
      else if (!signOut.isPending.value) signOut.start(store.token)
    }
  }

  return { info, isInformed, currentTime, getInfo }
}
