import type { RecycleInfo } from '@/api/competition/types'

const PROGRESS = [0, 20, 20, 40, 80, 80, 80, 80, 80, 100]

/** Per cent of the way through the contest, by status. */
export const competitionProgress = (status: number) => PROGRESS[status] ?? 0

/** Per cent of the players who have finished; of a schedule, or of the event when it has rounds. */
export function waitingProgress({ statistics = {} }: RecycleInfo, isRound: boolean) {
  const [finished, total] = isRound
    ? [statistics.eventPlayersFinishedCount, statistics.eventPlayersTotalCount]
    : [statistics.schedulePlayersFinishedCount, statistics.schedulePlayersTotalCount]
  return Math.round(((finished ?? 0) / (total || 1)) * 100)
}

export const getSchedulePlayersNotFinishedCount = ({ statistics = {} }: RecycleInfo) =>
  (statistics.schedulePlayersTotalCount ?? 0) - (statistics.schedulePlayersFinishedCount ?? 0)

/** The digits of a number of days on a counter of three places or more: 7 is "007". */
export const dayDigits = (days: number) => [...String(days).padStart(3, '0')]
