import type { HomeworkSaveRecord, StudentHomeworkItem } from '../../src/api/student/types'
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import type { StudentData } from './clientTypes'
import { clockText } from './dates'
import { figuresOf, stateOf } from './homework'
import { pageOf } from './pages'
import type { Account, School } from './school'
import { checkBody, refuse } from './checkBody'

/** The homework that has reached a student, the newest first. */
function homeworkOf({ homework, now }: School, student: Account) {
  const time = clockText(now())
  return homework
    .flatMap((one) =>
      one.works
        .filter((work) => work.student === student)
        .map((work) => ({ homework: one, work, state: stateOf(one, time) })),
    )
    .filter(({ state }) => state !== 'toCome')
    .sort((one, other) => other.homework.start.localeCompare(one.homework.start))
}

/** The student's own homework, also after its time. */
const find = (school: School, student: Account, id: unknown) =>
  homeworkOf(school, student).find(({ work }) => sameId(work.id, id)) ?? refuse('作业不存在')

export const studentHomeworkCalls = (school: School): GroupCalls => ({
  signedIn: {
    'GET /student/homework/list': ({ user, query }): StudentData<'getStudentHomeworks'> => {
      const isWanted = query.expired === '1' ? 'over' : 'running'
      const rows = homeworkOf(school, user)
        .filter(({ state }) => state === isWanted)
        .map(({ homework, work }): StudentHomeworkItem => {
          const { done, done_time, correctRate, comment } = figuresOf(homework, work)
          const { title, start: start_time, end: end_time } = homework
          return { id: work.id, title, start_time, end_time, done, done_time, correctRate, comment }
        })
      return { list: pageOf(rows, query) }
    },

    'GET /student/homework/detail': ({ user, query }): StudentData<'getStudentHomework'> => {
      const { homework, work } = find(school, user, query.id)
      return {
        ...figuresOf(homework, work),
        homework: { title: homework.title, end_time: homework.end },
        subHomework: homework.parts,
        studentSubHomework: work.submissions,
      }
    },

    'POST /student/homework/save': ({ user, body }): StudentData<'postStudentHomework'> => {
      const record = checkBody<HomeworkSaveRecord>(body, {
        duration: 'seconds',
        sub_homework_id: 'idText',
        student_homework_id: 'idText',
        correct_count: 'idText',
        incorrect_count: 'idText',
        student_homework_content: 'answers',
      })
      const { homework, work } = find(school, user, record.student_homework_id)
      const part = homework.parts.find(({ id }) => sameId(id, record.sub_homework_id))
      if (!part) return refuse('该作业没有这道题')
      work.submissions.push({
        sub_homework_id: part.id,
        correct_count: Number(record.correct_count),
        incorrect_count: Number(record.incorrect_count),
        duration: record.duration,
        student_homework_content: record.student_homework_content,
        create_time: clockText(school.now()),
      })
      return { done: figuresOf(homework, work).done }
    },
  },
})
