import { shallowRef, type Ref } from 'vue'
import { eventResult, eventsForToday } from '@/api/competition'
import type { EventOfToday, EventResult, Id } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import type { Pages } from './usePages'
import type { Visit } from './useVisit'

type Question = { scheduleId: Id } | { competitionType: Id; eventId: Id }

/** The report card, and the list of the day's events from which one opens. */
export function useResults(
  { whileHere }: Visit,
  { page }: Pages,
  scheduleOver: Readonly<Ref<boolean>>,
) {
  const store = useCompetitionStore()
  const { lockUp: isAsking, run } = useServerAction({ busy: false })
  const eventResultData = shallowRef<EventResult>({})
  const eventForTodays = shallowRef<EventOfToday[]>([])

  const getEventResult = (params: Question) =>
    run(async () => {
      const { body } = await whileHere(eventResult(params))
      eventResultData.value = body
      page.value = 'reportCard'
      store.SET_COMPETITION_STATUS(Code.RESULTS)
    })

  /** The result of the schedule that the player is in, or was in last. */
  const roundOuntEventResultHandle = () =>
    getEventResult({ scheduleId: store.competitionStatus.scheduleId })

  const showResultHandle2 = ({ competitionType, eventId }: EventOfToday) =>
    getEventResult({ competitionType, eventId })

  async function getEventForToday() {
    try {
      eventForTodays.value = (await eventsForToday()).body
      // The list loads again and again, also while someone reads a report card.
      if (page.value !== 'reportCard') page.value = 'over'
    } catch (error) {
      console.error("The day's events cannot be listed:", String(error))
    }
  }

  function reportCardBackHandle() {
    store.SET_COMPETITION_STATUS(Code.RESULTS)
    page.value = scheduleOver.value ? 'over' : 'main'
  }

  return {
    isAsking,
    eventResultData,
    eventForTodays,
    roundOuntEventResultHandle,
    showResultHandle2,
    getEventForToday,
    reportCardBackHandle,
  }
}
