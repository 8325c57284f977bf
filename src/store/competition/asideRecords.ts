import { omit } from 'es-toolkit'
import { shallowRef, toRaw, type Ref } from 'vue'
import type { Id } from '@/api/competition/types'
import { recordsOf } from '@/utils/recordsOf'
import { isRecord } from '../base/stateParts'
import { sameId } from './paper'
import type { ContestProgress } from './progress'
import { CompetitionStatusCode, newCompetitionStatus, type CompetitionStatus } from './status'

/** More players than use one tablet on a day. */
const MOST = 20

/** How far a player has come who has left. The questions are not there for the next one to find. */
interface AsideRecord {
  player: string
  record: Omit<CompetitionStatus, 'questions'>
}

/**
 * The contest records of players who have left, the latest last. Whoever comes back goes on as after a
 * restart: nobody gains time by changing places. Saved by the mutations that call this.
 */
export function useAsideRecords(
  { competitionStatus: record, countAbsence }: ContestProgress,
  lastPlayerId: Readonly<Ref<string>>,
) {
  const asideRecords = shallowRef<AsideRecord[]>([])

  const all = () => recordsOf(asideRecords.value).filter(({ record }) => isRecord(record))
  const isOf = (scheduleId: Id) => (one: AsideRecord) => sameId(one.record.scheduleId, scheduleId)

  /** A player whose name has come late may have gone on meanwhile. */
  const isOutdated = ({ scheduleId, status }: AsideRecord['record']) =>
    record.value.scheduleId !== '' &&
    (!sameId(record.value.scheduleId, scheduleId) || record.value.status > status)

  return {
    asideRecords,

    /** Before another player's record comes. */
    setRecordAside() {
      const own = { player: lastPlayerId.value, record: omit(toRaw(record.value), ['questions']) }
      const hasBegun = own.record.status > CompetitionStatusCode.AWAIT_SIGN_IN
      if (hasBegun) asideRecords.value = [...all(), own].slice(-MOST)
      Object.assign(record.value, newCompetitionStatus())
    },

    /** The current player may have been here before. */
    takeUpRecord() {
      const own = all().find(({ player }) => player === lastPlayerId.value)
      if (!own) return
      asideRecords.value = all().filter((one) => one !== own)
      if (isOutdated(own.record)) return
      Object.assign(record.value, own.record)
      countAbsence()
    },

    isAside: (scheduleId: Id) => all().some(isOf(scheduleId)),

    /** The organisers run this schedule anew. */
    voidRecords(scheduleId: Id) {
      asideRecords.value = all().filter((one) => !isOf(scheduleId)(one))
    },
  }
}
