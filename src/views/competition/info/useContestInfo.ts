import { useIntervalFn } from '@vueuse/core'
import { ref, shallowRef, type Ref } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getCompetitionInfo } from '@/api/competition'
import type { CompetitionInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { hasStarted } from '@/store/competition/paper'
import { useGrowingPauses } from '@/utils/growingPauses'
import { ServerFailure } from '@/utils/serverFailure'
import type { Pages } from './usePages'
import type { Resume } from './useResume'
import type { Training } from './useTraining'
import type { Visit } from './useVisit'

export const CONTEST_DAY = 2

/** The contest may begin meanwhile. */
const LONGEST_PAUSE = 10_000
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

  /** Whether the information does not come. */
  const isHeldUp = ref(false)
  const pauses = useGrowingPauses(getInfo, () => store.hasContact, LONGEST_PAUSE)

  function showContest({ scheduleId, ended, paperState, round = '' }: CompetitionInfo['payload']) {
    timer.resume()
    if (scheduleId) store.SET_SCHEDULEID(scheduleId)
    scheduleOver.value = Boolean(ended) && !scheduleId
    if (scheduleOver.value) getEventForToday()
    else leavePage('over')
    if (paperState && hasStarted(paperState)) resume.takeUp(round, paperState)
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

  function endPauses() {
    isHeldUp.value = false
    pauses.stop()
  }

  async function getInfo() {
    // A paper that has just ended may still be on its way to the server.
    await visit.whileHere(store.settled())
    try {
      const { body } = await visit.whileHere(getCompetitionInfo())
      // The training's name and format are in the record by now.
      if (training.isStarting.value) return
      store.SET_ISLOADING(false)
      info.value = body
      isInformed.value = true
      store.SET_COMPETITIONNAME(body.payload.eventName ?? '')
      const show = Number(body.type) === CONTEST_DAY ? showContest : showTrainings
      show(body.payload)
      endPauses()
    } catch (error) {
      console.error('There is no contest information:', String(error))
      store.SET_ISLOADING(false)
      if (isKnownPlayer(error)) {
        isInformed.value = true
        endPauses()
      } else if (store.token) {
        isHeldUp.value = true
        pauses.wait()
      }
    }
  }

  /** Polls come often, and do not shorten the pause after a failure. */
  const refreshInfo = async () => pauses.isWaiting.value || getInfo()

  return { info, isInformed, isHeldUp, currentTime, getInfo, refreshInfo }
}
