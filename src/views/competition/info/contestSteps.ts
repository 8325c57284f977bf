import type { RecycleInfo } from '@/api/competition/types'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { isEndComp } from '@/utils/endStages'

const wholeNumber = (stamp?: number | string) => Number.parseInt(String(stamp))

/**
 * What a poll record asks for before the contest itself: to load the information again, to do
 * nothing, to test the sound, or none of these.
 */
export function gateOf(
  poll: RecycleInfo,
  previous?: RecycleInfo,
): 'reload' | 'ignore' | 'testSound' | 'open' {
  const hasGrown = (stamp: 'lastUpdateTimestamp' | 'lastSimpleUpdateTimestamp') =>
    wholeNumber(poll.scheduleInfo?.[stamp]) > wholeNumber(previous?.scheduleInfo?.[stamp])

  if (!poll.scheduleIds?.length || hasGrown('lastUpdateTimestamp')) return 'reload'
  if (hasGrown('lastSimpleUpdateTimestamp')) return 'ignore'
  return hasTestedSound(poll) ? 'open' : 'testSound'
}

export const hasTestedSound = ({ playerInfo }: RecycleInfo) =>
  playerInfo?.soundTestState !== 'UNTESTED'

export interface Player {
  status: Code
  /** The event eliminates round by round. */
  isRound: boolean
  /** The paper of the round that the poll record names has been ended on this device. */
  isPaperEnded: boolean
  /** A paper is open, while the organisers prepare another schedule. */
  isElsewhere: boolean
}

export type Step =
  'countDown' | 'play' | 'playNextRound' | 'eliminate' | 'wait' | 'end' | 'endWithResult' | 'none'

/** Where the organisers' stage leads a player. */
export function stepOf(poll: RecycleInfo, player: Player): Step {
  const { status, isRound, isPaperEnded, isElsewhere } = player
  if (isElsewhere) return status === Code.IN_PROGRESS ? 'play' : 'none'
  const { stage, resultPublished } = poll.consoleInfo ?? {}
  if (isEndComp(stage) && status < Code.CONTEST_OVER) {
    return resultPublished ? 'endWithResult' : 'end'
  }
  if (stage !== 'MONITORING') return 'none'

  const isOut = isRound && Boolean(poll.playerInfo?.roundOut)
  if (isOut && status <= Code.IN_PROGRESS) return 'eliminate'
  if (status < Code.IN_PROGRESS) return isPaperEnded ? 'wait' : 'countDown'
  if (status === Code.IN_PROGRESS) return 'play'
  if (status !== Code.ANSWERS_DONE) return 'none'

  const isNewRound = isRound && Boolean(poll.roundInfo?.currentRound) && !isPaperEnded
  if (!isNewRound) return 'wait'
  return isOut ? 'eliminate' : 'playNextRound'
}
