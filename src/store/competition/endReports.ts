import { shallowRef, type Ref } from 'vue'
import * as api from '@/api/competition'
import type { Id, RecycleInfo } from '@/api/competition/types'
import { isFinal } from '@/utils/serverFailure'
import type { Persistence } from '../base/persistence'
import { joinSends, underOneUser, type Delivery } from '../base/deliveries'
import type { Refusable } from '../base/refusals'
import { hasStarted, paperKey, sameId } from './paper'
import type { ContestProgress } from './progress'
import { isPlanned, polledSchedule } from './schedule'

/** A paper that a player has ended, while the server does not know of it. */
interface EndReport extends Refusable {
  player: string
  scheduleId: Id
  currentRound: number | string
  /** As it was known when the paper ended. */
  paperState: string
}

/** A report names no round: sent now, it would end the paper that is open, or is about to be. */
function isOutdated({ scheduleId, currentRound }: EndReport, poll: RecycleInfo): boolean {
  if (!sameId(scheduleId, polledSchedule(poll))) return false
  const openRound = poll.roundInfo?.currentRound ?? ''
  const isNextOpen = openRound !== '' && currentRound !== '' && !sameId(openRound, currentRound)
  return isNextOpen || isPlanned(poll)
}

/** The reports that answering has ended. Each waits here until the server has taken it. */
export function useEndReports(
  { mutation }: Persistence,
  { competitionStatus: record, SET_PAPERSTATE, SET_FINISHEDANSWERCOMMIT }: ContestProgress,
  lastPlayerId: Readonly<Ref<string>>,
  signIn: () => string,
) {
  const endReports = shallowRef<EndReport[]>([])

  const drop = mutation((isDone: (report: EndReport) => boolean) => {
    endReports.value = endReports.value.filter((report) => !isDone(report))
  })

  const noteRefusal = mutation((report: EndReport) => {
    report.refusals = (report.refusals ?? 0) + 1
  })

  const isCurrent = (report: EndReport) =>
    report.player === lastPlayerId.value && paperKey(report) === paperKey(record.value)

  /** The end of a paper counts only where the server has heard of its start. */
  async function makeStartKnown(report: EndReport) {
    const { paperState } = isCurrent(report) ? record.value : report
    if (hasStarted(paperState)) return
    try {
      await underOneUser(signIn, api.startAnswering({ scheduleId: report.scheduleId }))
      if (isCurrent(report)) SET_PAPERSTATE('ANSWERING')
    } catch (error) {
      // It may have heard of it, though its reply was lost. The first time it may just be busy.
      if (!isFinal(error) || !report.refusals) throw error
    }
  }

  const { send } = joinSends(async (report: EndReport) => {
    try {
      await makeStartKnown(report)
      await api.finishAnswering({ scheduleId: report.scheduleId })
    } catch (error) {
      if (isFinal(error)) noteRefusal(report)
      throw error
    }
    drop((one) => one === report)
    if (isCurrent(report)) SET_FINISHEDANSWERCOMMIT(true)
  })

  const deliveriesOf = (reports: EndReport[], isSure = () => true) =>
    reports
      .filter(({ player }) => player === lastPlayerId.value)
      .map((report): Delivery => ({
        what: `the end of the schedule ${report.scheduleId}`,
        isWaiting: () => endReports.value.includes(report) && isSure(),
        send: () => send(report),
        refusals: report.refusals,
      }))

  return {
    endReports,

    /** The paper that the record names has ended. Its report takes the place of an earlier round's. */
    addEndReport: mutation(() => {
      const { scheduleId, currentRound, paperState } = record.value
      const player = lastPlayerId.value
      const others = endReports.value.filter(
        (one) => one.player !== player || !sameId(one.scheduleId, scheduleId),
      )
      endReports.value = [...others, { player, scheduleId, currentRound, paperState }]
    }),

    dropOutdatedReports(poll: RecycleInfo) {
      const isPast = (report: EndReport) => isOutdated(report, poll)
      if (endReports.value.some(isPast)) drop(isPast)
    },

    /** `isSure`: it is still known which paper is open. */
    endDeliveries: (isSure?: () => boolean) => deliveriesOf(endReports.value, isSure),
    /** Of the paper alone that the record names: answers of earlier ones may still be on their way. */
    currentEndDeliveries: () => deliveriesOf(endReports.value.filter(isCurrent)),
  }
}

export type EndReports = ReturnType<typeof useEndReports>
