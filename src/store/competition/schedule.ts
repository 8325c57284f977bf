import type { CompetitionInfo, Id, RecycleInfo } from '@/api/competition/types'
import { isEndComp } from '@/utils/endStages'
import { paperKey, sameId } from './paper'
import { CompetitionStatusCode as Code, type CompetitionStatus } from './status'

type Own = Pick<CompetitionStatus, 'scheduleId' | 'status'>
type Info = Pick<CompetitionInfo['payload'], 'scheduleId' | 'paperState'>

/** The schedule of which a poll record speaks; none between contests. */
export function polledSchedule({ scheduleIds, consoleInfo }: RecycleInfo): Id | undefined {
  const isFree = scheduleIds?.length === 0
  return isFree ? undefined : consoleInfo?.description?.id
}

/** One that names no schedule speaks of the player's own. */
export function speaksOf(poll: RecycleInfo, scheduleId: Id): boolean {
  const polled = polledSchedule(poll)
  return polled === undefined || sameId(polled, scheduleId)
}

/** The schedule that it names is still to come. Its paper will be fresh. */
export const isPlanned = (poll: RecycleInfo) =>
  poll.competitionStarted === false &&
  polledSchedule(poll) !== undefined &&
  poll.consoleInfo?.stage !== 'MONITORING'

/**
 * The device was off for so long that the paper it remembers as open is past: it is of another day, or
 * the next schedule has been answered meanwhile.
 */
function isForgotten({ scheduleId }: Own, poll: RecycleInfo, info?: Info) {
  if (!info || sameId(info.scheduleId, scheduleId)) return false
  const isOfToday = poll.scheduleIds?.some((id) => sameId(id, scheduleId))
  return !isOfToday || isEndComp(poll.consoleInfo?.stage)
}

/** The schedule whose paper is being answered. A device without a contest learns it from the server. */
function openSchedule(own: Own, poll: RecycleInfo, info?: Info): Id | undefined {
  if (own.scheduleId === '') return info?.paperState === 'ANSWERING' ? info.scheduleId : undefined
  const isOpen = own.status === Code.IN_PROGRESS && !isForgotten(own, poll, info)
  return isOpen ? own.scheduleId : undefined
}

/**
 * The schedule that counts for the player, where the poll names one and the contest information
 * another. An open paper stays until the next one is about to be answered.
 */
export function scheduleOf(own: Own, poll?: RecycleInfo, info?: Info): Id {
  // The first record is on its way.
  if (!poll && own.scheduleId !== '') return own.scheduleId
  const polled = poll && polledSchedule(poll)
  const isDue = polled !== undefined && poll?.consoleInfo?.stage === 'MONITORING'
  const open = isDue ? undefined : openSchedule(own, poll ?? {}, info)
  return open ?? polled ?? info?.scheduleId ?? own.scheduleId
}

/** The paper, by its key, that the player has to answer now. */
export function duePaper(own: CompetitionStatus, poll: RecycleInfo): string | undefined {
  const scheduleId = scheduleOf(own, poll)
  if (!speaksOf(poll, scheduleId)) return paperKey(own)
  if (scheduleId === '' || poll.consoleInfo?.stage !== 'MONITORING') return undefined
  const paper = paperKey({ scheduleId, currentRound: poll.roundInfo?.currentRound ?? '' })
  const isOut = sameId(scheduleId, own.scheduleId) && own.status > Code.ANSWERS_DONE
  return isOut || paper === own.endedPaper ? undefined : paper
}
