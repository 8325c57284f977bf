import { delay, sumBy, withTimeout } from 'es-toolkit'
import { watch, type Ref } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/student'
import type { HomeworkSaveRecord, StudentUserInfo, ThroughSaveRecord } from '@/api/student/types'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { recordsOf } from '@/utils/recordsOf'
import { isPassRate, percent } from '@/utils/results'
import { deliver, type Delivery } from '../base/deliveries'
import { useOutbox } from '../base/outbox'
import type { Persistence } from '../base/persistence'

/** A part of a homework that was played, or played again. */
export interface PlayedHomeworkPart {
  id: Id
  row: CalcStatisticalRow
}

/**
 * Milliseconds that a student waits for the server at the end of a run. Slower saves go on beside what
 * comes next.
 */
const PATIENCE = 10_000

type StageRun = Omit<ThroughSaveRecord, 'star'>

/** Whoever saves tells of a failure, and nobody tells of what waits. */
const quietly = { isQuiet: true }

/** The stars depend on a table of the server. */
async function saveStage(run: StageRun) {
  const { correct_count: right, incorrect_count: wrong } = run
  const { data } = await api.getStarRange(quietly)
  const rate = percent(right, right + wrong)
  const earned = recordsOf(data.through_star)
    .filter((range) => Number(range.rate) <= rate)
    .at(-1)
  return api.sumbitStudentThrough({ ...run, star: Number(earned?.star ?? 0) }, quietly)
}

const senders = {
  homework: (record: HomeworkSaveRecord) => api.postStudentHomework(record, quietly),
  stage: saveStage,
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
  const outbox = useOutbox(persistence, user, senders)
  watch(
    () => userInfo.value.userInfo?.account,
    (account) => account && token.value && outbox.rename(typedName.value, account),
    { flush: 'sync' },
  )
  const sendAll = (deliveries: readonly Delivery[]) =>
    Promise.race([
      deliver(deliveries, () => token.value),
      delay(PATIENCE).then((): boolean[] => []),
    ])

  return {
    waitingSaves: outbox.savedEntries,

    /**
     * Saves the parts of a homework that a run has played. What fails now goes out later: `isSaved` says
     * whether the server has all of it, `isDone` whether it calls the homework complete.
     */
    async submitHomework(homework: Id, parts: readonly PlayedHomeworkPart[]) {
      let isDone = false
      const deliveries = parts.map(({ id, row }): Delivery => {
        const record = {
          duration: row.duration,
          correct_count: String(row.correct_count),
          incorrect_count: String(row.incorrect_count),
          sub_homework_id: String(id),
          student_homework_id: String(homework),
          student_homework_content: row.student_homework_content,
        }
        const send = outbox.put('homework', record, `${homework}/${id}`)
        return {
          what: 'a part of a homework',
          isWaiting: () => true,
          async send() {
            const { data } = await send()
            isDone ||= [1, '1', true].includes(data?.done as never)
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

    /** Whether the server still lacks a run of a sub-stage. */
    hasWaitingStage: () =>
      outbox.entries.value.some((entry) => entry.kind === 'stage' && entry.user === user.value),

    /** Sends what earlier saves of this student have left here. Nobody is told of a failure. */
    sendWaitingSaves: () => sendAll(outbox.waiting()),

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
