/*
 * Answers a teacher's questions about how students do their homework, and stores the teacher's
 * comments. The signed-in teacher is the starting point: works are reached through that teacher's
 * homework and students through that teacher's classes, so an id from elsewhere is refused as
 * unknown. Counts, rates and times are worked out from the submissions at each request, and a
 * comment is the one thing written here. Lists are filtered first and cut into pages last.
 */
import type { Id, StudentOverviewRow, StudentSituationRow } from '../../src/api/schoolTypes'
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import { classesOf } from './classes'
import type { TeacherData } from './clientTypes'
import { dayOf } from './dates'
import { correctRate, figuresOf, firstOf, latestOf, questionCount, secondsOf } from './homework'
import { pageOf } from './pages'
import type { Account, School, SchoolClass } from './school'
import { checkBody, refuse } from './checkBody'

type Query = Record<string, string>

/** How students get on, and what the teacher says of it. */
export const reportCalls = (school: School): GroupCalls => {
  const worksFor = (teacher: Account) =>
    school.homework
      .filter((homework) => homework.teacher === teacher)
      .flatMap((homework) => homework.works.map((work) => ({ homework, work })))

  // The work is the school's own object and not a copy, which is what lets submitComment write to
  // it. Callers use the result unchecked, so they rely on refuse not returning.
  const findWork = (teacher: Account, id: unknown) =>
    worksFor(teacher).find(({ work }) => sameId(work.id, id)) ?? refuse('作业不存在')

  /** What a student was given on these days, the last one included. */
  const worksOf = (teacher: Account, student: Account, { start_time, end_time }: Query) =>
    worksFor(teacher)
      .filter(({ work }) => work.student === student)
      .filter(({ homework }) => {
        // The day on which the homework starts decides, whenever it was handed in. Days are
        // compared as text, and a query without start_time or end_time matches nothing, since
        // comparing with undefined is false.
        const day = dayOf(homework.start)
        return start_time <= day && day <= end_time
      })

  // A student in two of the classes comes up twice, once with each class; findStudent takes the
  // first.
  const studentsOf = (teacher: Account) =>
    classesOf(school, teacher).flatMap((schoolClass) =>
      schoolClass.students.map((student) => ({ schoolClass, student })),
    )

  const findStudent = (teacher: Account, id: unknown) =>
    studentsOf(teacher).find(({ student }) => sameId(student.id, id)) ?? refuse('学生不存在')

  function summary(teacher: Account, student: Account, schoolClass: SchoolClass, query: Query) {
    // The class lends only its name: works are not narrowed to it, so a student listed under two
    // classes has the same figures in both rows.
    const works = worksOf(teacher, student, query)
    const latest = works.flatMap(({ homework, work }) => latestOf(homework, work))
    // Both rates are taken over the submissions of all works pooled in one list, and are not
    // averages of the rates of single works.
    return {
      nickname: student.name,
      classes_name: schoolClass.name,
      totalCount: works.length,
      notCount: works.filter(({ homework, work }) => !figuresOf(homework, work).done).length,
      totalSmallCount: questionCount(latest),
      correctRate: correctRate(latest),
      firstCorrectRate: correctRate(works.flatMap(({ homework, work }) => firstOf(homework, work))),
    }
  }

  return {
    signedIn: {
      'GET /teacher/student/list': ({ user, query }): TeacherData<'viewStudents'> => {
        // Without a key the empty text is used, which every name includes, so all students are
        // listed. The line break between the two names keeps a key from matching the end of one
        // joined to the start of the other.
        const { key = '' } = query
        const rows = studentsOf(user)
          .filter(({ student, schoolClass }) =>
            `${student.name}\n${schoolClass.name}`.includes(key),
          )
          .map(({ student, schoolClass }): StudentOverviewRow => ({
            id: student.id,
            ...summary(user, student, schoolClass, query),
          }))
        return { list: pageOf(rows, query) }
      },

      'GET /teacher/student/detail': ({ user, query }): TeacherData<'viewStudentStatistical'> => {
        const { student, schoolClass } = findStudent(user, query.id)
        return summary(user, student, schoolClass, query)
      },

      'GET /teacher/studentHomework/list': ({
        user,
        query,
      }): TeacherData<'viewStudentSituation'> => {
        const { student } = findStudent(user, query.student_id)
        // The filter on comments comes after the map because it reads the comment that figuresOf
        // puts in the row. An absent or empty is_comment keeps all rows, "1" those with a comment,
        // and another value those without.
        const rows = worksOf(user, student, query)
          .map(({ homework, work }): StudentSituationRow => {
            const first = firstOf(homework, work)
            return {
              ...figuresOf(homework, work),
              id: work.id,
              student_id: student.id,
              nickname: student.name,
              title: homework.title,
              firstTotalTime: secondsOf(first),
              firstCorrectRate: correctRate(first),
            }
          })
          .filter(
            ({ comment }) => !query.is_comment || (query.is_comment === '1') === (comment !== ''),
          )
        return { list: pageOf(rows, query) }
      },

      'GET /teacher/studentHomework/detail': ({
        user,
        query,
      }): TeacherData<'viewStudentDetail'> => {
        const { homework, work } = findWork(user, query.id)
        // The work must also belong to the student named in the query; a mismatch gets the same
        // answer as an unknown work.
        if (!sameId(work.student.id, query.student_id)) refuse('作业不存在')
        return {
          homework: { title: homework.title },
          subHomework: homework.parts,
          studentSubHomework: work.submissions,
          totalTime: secondsOf(work.submissions),
        }
      },

      'POST /teacher/studentHomework/submitComment': ({ user, body }) => {
        const form = checkBody<{ id: Id; evaluate: string }>(body, {
          id: 'id',
          evaluate: 'text',
        })
        // Exactly 100 passes and 101 is refused, before the work is looked up. A new comment
        // replaces the old one.
        if (form.evaluate.length > 100) refuse('评语不能超过100个字')
        findWork(user, form.id).work.comment = form.evaluate
      },
    },
  }
}
