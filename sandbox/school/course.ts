/*
 * Shows students the stages together with their own results, and records what they hand in. Both
 * calls meet in `school.stageResults`: the save appends a row there, and the list picks the
 * student's rows out of it for each stage. Rows are not merged, so a stage played twice carries
 * two results.
 */
import type { StarRange, ThroughSaveRecord, ThroughStage } from '../../src/api/student/types'
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import type { StudentData } from './clientTypes'
import { clockText } from './dates'
import { pageOf } from './pages'
import type { School } from './school'
import { checkBody, refuse } from './checkBody'

const stars: StarRange[] = [
  { rate: 50, star: 1 },
  { rate: 80, star: 2 },
  { rate: 100, star: 3 },
]

/** The course of stages that students take on their own. */
export const courseCalls = (school: School): GroupCalls => ({
  signedIn: {
    'GET /student/through/list': ({ user, query }): StudentData<'studentThrough'> => {
      const results = school.stageResults.filter(({ student }) => student === user)
      const rows = school.stages.map((stage): ThroughStage => ({
        ...stage,
        subThroughCount: stage.subThrough.length,
        studentThrough: results
          .filter(({ through_id }) => through_id === stage.id)
          .map(({ through_id, sub_through_id, star }) => ({ through_id, sub_through_id, star })),
      }))
      return { list: pageOf(rows, query) }
    },

    'GET /student/setting/getThrough': (): StudentData<'getStarRange'> => ({ through_star: stars }),

    'POST /student/studentThrough/save': ({ user, body }) => {
      const record = checkBody<ThroughSaveRecord>(body, {
        through_id: 'id',
        sub_through_id: 'id',
        correct_count: 'count',
        incorrect_count: 'count',
        duration: 'seconds',
        star: 'count',
        student_through_content: 'answersList',
      })
      const stage = school.stages.find(({ id }) => sameId(id, record.through_id))
      // An unknown stage gives undefined here and is refused too. The inner id must also match in
      // type, while the stage's is compared by `sameId`.
      if (!stage?.subThrough.some(({ id }) => id === record.sub_through_id)) refuse('关卡不存在')
      // The kind `count` lets through whole numbers from 0 on, so the upper end needs its own
      // check.
      if (record.star > 3) refuse('星级有误')
      // `student` and `create_time` come after the spread: `checkBody` leaves extra fields in the
      // body, and these two must not be taken from it.
      school.stageResults.push({ ...record, student: user, create_time: clockText(school.now()) })
    },
  },
})
