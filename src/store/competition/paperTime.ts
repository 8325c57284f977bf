import type { Ref } from 'vue'
import { clock, timePassed } from '@/utils/hiddenTime'
import type { PaperTime } from '@/utils/host'
import type { Persistence } from '../base/persistence'
import { CompetitionStatusCode, type CompetitionStatus } from './status'

/**
 * From the end of the countdown to the first second on a paper's clock, in milliseconds: for getting
 * ready, for the count-down of the questions, and the second that the clock leaves out.
 */
const LEAD_IN = 5000
/** What nobody is charged for typing name and password once more, in milliseconds. */
const TYPING = 60_000

/**
 * Notes moments by the time of day, which survives a restart. Until then they are told by the page's
 * own clock: the device's may be put right meanwhile.
 */
function useMoment() {
  let noted: { time: number; at: number } | undefined

  return {
    /** This moment, or the one so many milliseconds ahead. */
    note(ahead = 0): number {
      noted = { time: Date.now() + ahead, at: clock() + ahead }
      return noted.time
    },
    /** Milliseconds since a moment that was noted. */
    since: (time: number) => (time === noted?.time ? clock() - noted.at : Date.now() - time),
  }
}

/**
 * The time of a paper, and of the countdown before it. Both go on while the app is closed or another
 * screen shows: nobody gains time by leaving. Only who waits for the server loses none, nor does whom it has
 * sent back to the sign-in, as long as they need for that.
 */
export function usePaperTime({ mutation }: Persistence, record: Ref<CompetitionStatus>) {
  const absence = useMoment()
  const countdown = useMoment()
  const excuse = useMoment()

  /** A paper of a contest has begun, and is not over. */
  const isPaperOpen = () =>
    record.value.scheduleId !== '' && record.value.status === CompetitionStatusCode.IN_PROGRESS

  /** The clock has gone on; what it adds is taken from the time that is left. */
  const KEEP_TIME = mutation(({ gameTime, questionTime }: PaperTime) => {
    const minutes = (gameTime - record.value.gameTime) / 60
    const remainDuration = Math.max(record.value.remainDuration - minutes, 0)
    const awaySince = record.value.awaySince && absence.note()
    Object.assign(record.value, { gameTime, questionTime, remainDuration, awaySince })
  })

  const NOTE_SIGHT = mutation((isHidden: boolean) => {
    record.value.awaySince = isHidden ? absence.note() : 0
  })

  /** Milliseconds since time has ceased to be free. More than that ahead, the clock was put back. */
  function sinceExcuse() {
    const since = excuse.since(record.value.freeUntil)
    return since < -TYPING ? Infinity : Math.max(since, 0)
  }

  /** Adds the time since the paper was seen, or since this was called last. */
  function countAbsence() {
    const { awaySince, gameTime, questionTime } = record.value
    const leap = absence.since(awaySince)
    const isLeadIn = leap < 0 && leap >= -LEAD_IN
    if (isLeadIn || (awaySince === 0 && !isPaperOpen())) return
    const seconds = Math.min(timePassed(leap), sinceExcuse()) / 1000
    // The paper's clock counts whole ones.
    KEEP_TIME({ gameTime: gameTime + Math.round(seconds), questionTime: questionTime + seconds })
    NOTE_SIGHT(isPaperOpen())
  }

  /** The questions are about to show. From now on their own clock counts. */
  function endAbsence() {
    if (record.value.awaySince === 0) return
    countAbsence()
    record.value.freeUntil = 0
    NOTE_SIGHT(document.visibilityState === 'hidden')
  }

  /** The player has to sign in once more, and not by their own wish. */
  const EXCUSE_SIGN_IN = mutation(() => {
    countAbsence()
    record.value.freeUntil = excuse.note(TYPING)
  })

  /** For so many milliseconds the server has kept such a player waiting, and for nothing if it `isLost`. */
  const EXTEND_EXCUSE = mutation((wait: number, isLost: boolean) => {
    const { freeUntil, awaySince } = record.value
    if (freeUntil === 0) return
    Object.assign(record.value, {
      freeUntil: excuse.note(wait - excuse.since(freeUntil)),
      awaySince: awaySince && absence.note(wait - absence.since(awaySince)),
    })
    if (isLost) EXCUSE_SIGN_IN()
  })

  /** The organisers take the player off the tablet, which costs no time, however long it lasts. */
  const INTERRUPT_PAPER = mutation(() => {
    Object.assign(record.value, { awaySince: 0, countedDownAt: 0 })
  })

  /** The countdown goes on. With 0 it is over. */
  const KEEP_COUNTDOWN = mutation((timeToStart: number) => {
    const countedDownAt = timeToStart > 0 ? countdown.note() : 0
    Object.assign(record.value, { timeToStart, countedDownAt })
  })

  /** Milliseconds until the paper begins, below 0 once it should have; none without a countdown. */
  function findTimeToStart(): number | undefined {
    const { timeToStart, countedDownAt } = record.value
    return countedDownAt > 0 ? timeToStart - timePassed(countdown.since(countedDownAt)) : undefined
  }

  /** The server does not answer, and without it no paper opens. */
  function excuseAbsence() {
    const { awaySince } = record.value
    if (awaySince > 0 && absence.since(awaySince) > 0) NOTE_SIGHT(true)
    if ((findTimeToStart() ?? 1) <= 0) KEEP_COUNTDOWN(1)
  }

  /**
   * The play screen is about to open. A paper that is new to this device has begun `late` milliseconds
   * ago. For another one the player has waited for the server until now.
   */
  const OPEN_PAPER = mutation((late: number = 0) => {
    const { awaySince: before } = record.value
    const isAhead = before > 0 && absence.since(before) < 0
    const awaySince = isAhead ? before : absence.note(before > 0 ? 0 : LEAD_IN - late)
    Object.assign(record.value, { status: CompetitionStatusCode.IN_PROGRESS, awaySince })
  })

  return {
    isPaperOpen,
    KEEP_TIME,
    NOTE_SIGHT,
    countAbsence,
    endAbsence,
    EXCUSE_SIGN_IN,
    EXTEND_EXCUSE,
    INTERRUPT_PAPER,
    KEEP_COUNTDOWN,
    findTimeToStart,
    excuseAbsence,
    OPEN_PAPER,
  }
}
