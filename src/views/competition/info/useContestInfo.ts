import { useIntervalFn } from '@vueuse/core'
import { delay } from 'es-toolkit'
import { computed, ref, shallowRef, type Ref } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getCompetitionInfo } from '@/api/competition'
import type { CompetitionInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { hasStarted, sameId } from '@/store/competition/paper'
import { scheduleOf } from '@/store/competition/schedule'
import { useGrowingPauses } from '@/utils/growingPauses'
import { ServerFailure } from '@/utils/serverFailure'
import type { Pages } from './usePages'
import type { Resume } from './useResume'
import type { Training } from './useTraining'
import type { Visit } from './useVisit'

const CONTEST_DAY = 2

/** Milliseconds after which another call may go out beside one that has no reply. */
const PATIENCE = 20_000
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

  const isContestDay = computed(() => Number(info.value?.type) === CONTEST_DAY)
  const showsTrainings = computed(() => info.value !== undefined && !isContestDay.value)
  /** Whether the information speaks of the schedule that counts, and not of another one. */
  const speaksOfSchedule = computed(() =>
    sameId(info.value?.payload.scheduleId, store.competitionStatus.scheduleId),
  )

  /** Takes over the schedule that counts by now. */
  function enterSchedule() {
    const informed = showsTrainings.value ? { scheduleId: '' } : info.value?.payload
    store.SET_SCHEDULEID(scheduleOf(store.competitionStatus, store.recycleInfo, informed))
  }

  function showContest({ scheduleId, ended, paperState, round = '' }: CompetitionInfo['payload']) {
    timer.resume()
    scheduleOver.value = Boolean(ended) && !scheduleId
    if (scheduleOver.value) getEventForToday()
    else leavePage('over')
    if (!speaksOfSchedule.value || !paperState) return
    if (hasStarted(paperState)) resume.takeUp(round, paperState)
  }

  function showTrainings({ events = [] }: CompetitionInfo['payload']) {
    scheduleOver.value = false
    // The polls name a contest.
    if (store.competitionStatus.scheduleId !== '') return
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

  async function askForInfo() {
    // A paper that has just ended may still be on its way to the server.
    await visit.whileHere(store.settled())
    try {
      const { body } = await visit.whileHere(getCompetitionInfo())
      // The training's name and format may be in the record by now.
      if (training.isStarting.value) return
      info.value = body
      isInformed.value = true
      store.SET_COMPETITIONNAME(body.payload.eventName ?? '')
      enterSchedule()
      const show = isContestDay.value ? showContest : showTrainings
      show(body.payload)
      endPauses()
    } catch (error) {
      console.error('There is no contest information:', String(error))
      if (isKnownPlayer(error)) {
        isInformed.value = true
        endPauses()
      } else if (store.token) {
        isHeldUp.value = true
        pauses.wait()
      }
    }
  }

  let isAsking = false
  let isOutdated = false

  /** A slow server is not asked by every poll. What has changed meanwhile is asked for next. */
  async function getInfo(): Promise<void> {
    isOutdated = isAsking
    if (isAsking) return
    isAsking = true
    await Promise.race([askForInfo(), delay(PATIENCE)]).finally(() => {
      isAsking = false
    })
    if (isOutdated) await refreshInfo()
  }

  /** Polls come often, and do not shorten the pause after a failure. */
  async function refreshInfo() {
    if (!pauses.isWaiting.value) await getInfo()
  }

  return {
    info,
    isContestDay,
    showsTrainings,
    speaksOfSchedule,
    isInformed,
    isHeldUp,
    currentTime,
    enterSchedule,
    getInfo,
    refreshInfo,
  }
}
