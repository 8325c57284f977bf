import { delay, omit, sumBy, withTimeout } from 'es-toolkit'
import { computed, shallowRef, watch, type Ref } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/student'
import type {
  HomeworkSaveRecord,
  StarRange,
  StudentUserInfo,
  ThroughSaveRecord,
} from '@/api/student/types'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { recordsOf } from '@/utils/recordsOf'
import { isPassRate, percent } from '@/utils/results'
import { deliver, PATIENCE, underOneUser, type Delivery } from '../base/deliveries'
import { useOutbox } from '../base/outbox'
import type { Persistence } from '../base/persistence'
import { isRefusedForGood } from '../base/refusals'
import { isHandedIn } from './handedIn'

/** A part of a homework that was played, or played again. */
export interface PlayedHomeworkPart {
  id: Id
  row: CalcStatisticalRow
}

export type StageRun = Omit<ThroughSaveRecord, 'star'>

/** `completes`: as its student sees it, no part of the homework is missing any more. */
export type HomeworkSave = HomeworkSaveRecord & { completes?: boolean }

/** Whoever saves tells of a failure, and nobody tells of what waits. */
const quietly = { isQuiet: true }

/** The stars for a run depend on a table of the server. */
export function starsFor(run: StageRun, ranges: readonly StarRange[]) {
  const { correct_count: right, incorrect_count: wrong } = run
  const rate = percent(right, right + wrong)
  return Number(ranges.filter((range) => Number(range.rate) <= rate).at(-1)?.star ?? 0)
}

interface SignIn {
  token: Ref<string>
  userInfo: Ref<Partial<StudentUserInfo>>
  /** The name that the student has signed in with, which may be one of several. */
  typedName: Ref<string>
  user: Ref<string>
}

/** What students have played, on its way to the server. */
export function useSaves(persistence: Persistence, { token, user, userInfo, typedName }: SignIn) {
  /** What earns stars; empty until the server has told. */
  const starRanges = shallowRef<readonly StarRange[]>([])
  async function loadStarRanges() {
    const { data } = await api.getStarRange(quietly)
    starRanges.value = recordsOf(data.through_star)
  }

  const signIn = () => token.value

  const outbox = useOutbox(persistence, user, {
    async homework(save: HomeworkSave, isFirst) {
      if (!isFirst) {
        const look = api.getStudentHomework({ id: save.student_homework_id }, quietly)
        const { data } = await underOneUser(signIn, look)
        if (isHandedIn(data, save)) return undefined
      }
      return api.postStudentHomework(omit(save, ['completes']), quietly)
    },
    async stage(run: StageRun) {
      await underOneUser(signIn, loadStarRanges())
      return api.sumbitStudentThrough({ ...run, star: starsFor(run, starRanges.value) }, quietly)
    },
  })
  watch(
    () => userInfo.value.userInfo?.account,
    (account) => account && token.value && outbox.rename(typedName.value, account),
    { flush: 'sync' },
  )
  const sendAll = (deliveries: Iterable<Delivery>) =>
    Promise.race([deliver(deliveries, signIn), delay(PATIENCE).then((): boolean[] => [])])

  /** What this student has played, and the server may still take. */
  const unsent = <Save>(kind: 'homework' | 'stage') =>
    computed(() =>
      recordsOf(
        outbox.entries.value
          .filter((entry) => entry.user === user.value && entry.kind === kind)
          .filter((entry) => !(entry.isRefused && isRefusedForGood(entry)))
          .map(({ data }) => data as Save),
      ),
    )

  return {
    waitingSaves: outbox.savedEntries,
    unsentHomework: unsent<HomeworkSave>('homework'),
    unsentStages: unsent<StageRun>('stage'),
    starRanges,
    loadStarRanges,
    /** How much of this student waits here. */
    unsentCount: computed(() => outbox.waiting().length),

    /**
     * Saves the parts of a homework that a run has played. What fails now goes out later: `isSaved` says
     * whether the server has all of it, `isDone` whether it calls the homework complete.
     */
    async submitHomework(homework: Id, parts: readonly PlayedHomeworkPart[], completes = false) {
      let isDone = false
      const deliveries = parts.map(({ id, row }): Delivery => {
        const record = {
          duration: row.duration,
          correct_count: String(row.correct_count),
          incorrect_count: String(row.incorrect_count),
          sub_homework_id: String(id),
          student_homework_id: String(homework),
          student_homework_content: row.student_homework_content,
          completes,
        }
        const send = outbox.put('homework', record, `${homework}/${id}`)
        return {
          what: 'a part of a homework',
          isWaiting: () => true,
          async send() {
            const reply = await send()
            isDone ||= [1, '1', true].includes(reply?.data?.done as never)
          },
        }
      })
      const outcomes = await sendAll(deliveries)
      return {
        isSaved: parts.length > 0 && outcomes.filter(Boolean).length === parts.length,
        isDone,
      }
    },

    /** Saves a run of a sub-stage, one row an exercise; rejects when that has to wait. */
    submitThroughHomework(stage: Id, subStage: Id, rows: readonly CalcStatisticalRow[]) {
      const run: StageRun = {
        through_id: stage,
        sub_through_id: subStage,
        correct_count: sumBy(rows, (row) => row.correct_count),
        incorrect_count: sumBy(rows, (row) => row.incorrect_count),
        duration: sumBy(rows, (row) => row.duration),
        student_through_content: rows.map((row) => row.student_homework_content),
      }
      return withTimeout(() => outbox.save('stage', run), PATIENCE)
    },

    /**
     * Sends what earlier saves of this student have left here, and the server is not at any more. With an
     * occasion for it, such as a list that loads, also what it has refused and would be asked about later.
     * Nobody is told of a failure.
     */
    sendWaitingSaves: (isOccasion = false) => sendAll(outbox.due(isOccasion)),

    /**
     * This student is about to leave: sends all that waits. Resolves with how much would stay here, though
     * the server may still take it.
     */
    async handInSaves() {
      await sendAll(outbox.waiting())
      return outbox.waiting().filter((delivery) => !isRefusedForGood(delivery)).length
    },

    /** Seconds that all saves of these parts have taken. */
    async getHistoryTotalDuration(homework: Id, parts: readonly Id[]) {
      const { data } = await withTimeout(() => api.getStudentHomework({ id: homework }), PATIENCE)
      const wanted = parts.map(String)
      const saves = data.studentSubHomework.filter(({ sub_homework_id }) =>
        wanted.includes(String(sub_homework_id)),
      )
      return sumBy(saves, ({ duration }) => Number(duration) || 0)
    },

    /** Whether the rate of a homework is one to be proud of. */
    async verifyPassLineHomework(homework: Id) {
      const { data } = await api.getStudentHomework({ id: homework })
      return isPassRate(String(data.correctRate))
    },
  }
}
