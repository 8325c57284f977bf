import type { AddTaskPayload } from '../../src/api/schoolTypes'
import type { TeacherHomeworkItem } from '../../src/api/teacher/types'
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import { findClass, findStudents } from './classes'
import type { TeacherData } from './clientTypes'
import { clockText, fromToday, isPeriod } from './dates'
import { figuresOf, publish, stateOf } from './homework'
import { pageOf } from './pages'
import type { Account, Homework, School } from './school'
import { checkBody, refuse } from './checkBody'

/** What the filter of the homework list asks for; 0 is everything. */
const states = ['', 'running', 'toCome', 'over']

const hasName = ({ schoolClass, works }: Homework, key: string) =>
  [schoolClass.name, ...works.map(({ student }) => student.name)].some((name) => name.includes(key))

/** The homework's class, unless it has been deleted. */
const classFields = ({ classes }: School, { schoolClass }: Homework) =>
  classes.includes(schoolClass)
    ? { classes_name: schoolClass.name, studen_count: schoolClass.students.length }
    : null

export const teacherHomeworkCalls = (school: School): GroupCalls => {
  const homeworkOf = (teacher: Account) =>
    school.homework.filter((homework) => homework.teacher === teacher)
  const find = (teacher: Account, id: unknown) =>
    homeworkOf(teacher).find((homework) => sameId(homework.id, id)) ?? refuse('作业不存在')

  return {
    signedIn: {
      'GET /teacher/homework/list': ({ user, query }): TeacherData<'homeworkList'> => {
        const state = states[Number(query.status ?? 0)]
        const now = clockText(school.now())
        const rows = homeworkOf(user)
          .filter((homework) => !state || stateOf(homework, now) === state)
          .filter((homework) => hasName(homework, query.key ?? ''))
          .map((homework): TeacherHomeworkItem => {
            const figures = homework.works.map((work) => figuresOf(homework, work))
            const done = figures.filter((one) => one.done)
            return {
              id: homework.id,
              title: homework.title,
              start_time: homework.start,
              end_time: homework.end,
              classes: classFields(school, homework),
              notCount: figures.length - done.length,
              notCommentCount: done.filter(({ comment }) => !comment).length,
            }
          })
        return { list: pageOf(rows, query) }
      },

      'GET /teacher/homework/detail': ({ user, query }): TeacherData<'homeworkDetail'> => {
        const homework = find(user, query.id)
        const state = stateOf(homework, clockText(school.now()))
        return {
          id: homework.id,
          title: homework.title,
          start_time: homework.start,
          end_time: homework.end,
          status: states.indexOf(state),
          ruls: 'once',
          classes_id: homework.schoolClass.id,
          classes: classFields(school, homework),
          subHomework: homework.parts,
        }
      },

      'GET /teacher/homework/getStudentList': ({ user, query }): TeacherData<'getStudentList'> => {
        const homework = find(user, query.homework_id)
        const rows = homework.works.map((work) => {
          const { id: student_id, name: nickname } = work.student
          return { ...figuresOf(homework, work), id: work.id, student_id, nickname }
        })
        return { list: pageOf(rows, query) }
      },

      'POST /teacher/homework/save': ({ user, body }) => {
        const payload = checkBody<AddTaskPayload>(body, {
          title: 'text',
          target_student: 'record',
          start_time: 'text',
          end_time: 'text',
          ruls: 'text',
          arrange_week: 'list',
          selected_task_list: 'tasks',
        })
        const { title, start_time, end_time, selected_task_list } = payload
        const target = checkBody<AddTaskPayload['target_student']>(payload.target_student, {
          classId: 'id',
          student: 'list',
        })
        const schoolClass = findClass(school, user, target.classId)
        const students = findStudents([schoolClass], target.student)
        if (selected_task_list.length === 0) refuse('请先添加作业')
        if (!isPeriod(start_time, end_time)) refuse('作业时间有误')
        publish(school, schoolClass, {
          title,
          students,
          start: start_time,
          end: end_time,
          tasks: selected_task_list,
        })
      },

      'POST /teacher/homework/cancel': ({ user, body }) => {
        const homework = find(user, Object(body).id)
        school.homework.splice(school.homework.indexOf(homework), 1)
      },

      /** Gives the same questions once more, from today on and for as long as the first time. */
      'POST /teacher/homework/redoHomework': ({ user, body }) => {
        const homework = find(user, Object(body).id)
        const { title, parts, works } = homework
        const schoolClass = findClass(school, user, homework.schoolClass.id)
        const students = works
          .map(({ student }) => student)
          .filter((student) => schoolClass.students.includes(student))
        if (students.length === 0) refuse('班级中已没有这些学生')
        publish(school, schoolClass, {
          title,
          students,
          ...fromToday(homework, clockText(school.now())),
          tasks: parts.map((part) => part.homework_content),
        })
      },
    },
  }
}
