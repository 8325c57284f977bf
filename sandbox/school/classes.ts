/*
 * Lets a signed-in teacher list, add, rename and remove classes, and put students in or take them
 * out. Calls on an existing class or student look it up with `findClass` or `findStudents` among
 * what `classesOf` yields, so a class of another teacher is refused just like an unknown one.
 * Changes are made in place on the `School` that `classCalls` was given, so the next call already
 * works with them.
 */
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import type { TeacherData } from './clientTypes'
import { pageOf } from './pages'
import type { Account, School, SchoolClass } from './school'
import { checkBody, refuse } from './checkBody'

/**
 * Compares the account objects themselves, so `teacher` must be the object that the class holds; a
 * copy with the same id finds nothing.
 */
export const classesOf = ({ classes }: School, teacher: Account) =>
  classes.filter((one) => one.teacher === teacher)

/** A class of the teacher's own. */
export const findClass = (school: School, teacher: Account, id: unknown): SchoolClass =>
  classesOf(school, teacher).find((one) => sameId(one.id, id)) ?? refuse('班级不存在')

/** The students with these ids; others than those of the classes are refused. */
export function findStudents(classes: readonly SchoolClass[], ids: readonly unknown[]): Account[] {
  // Without this check an empty list would map to an empty result and pass for a success. One
  // unknown id refuses the whole list, as `refuse` throws inside the `map`.
  if (ids.length === 0) refuse('请选择学生')
  const students = classes.flatMap((one) => one.students)
  return ids.map((id) => students.find((one) => sameId(one.id, id)) ?? refuse('学生不在班级中'))
}

const onlyId = (body: unknown) => checkBody<{ id: unknown[] }>(body, { id: 'list' }).id[0]

/** A teacher's classes, and who is in them. */
export const classCalls = (school: School): GroupCalls => ({
  signedIn: {
    'GET /teacher/classes/index': ({ user, query }): TeacherData<'getClassLists'> => {
      const rows = classesOf(school, user).map(({ id, name, students }) => ({
        id,
        name,
        studentCount: students.length,
      }))
      return { lists: pageOf(rows, query) }
    },

    'GET /teacher/classes/detail': ({ user, query }): TeacherData<'classDetail'> => {
      const { students } = findClass(school, user, query.id)
      return {
        info: {
          student: students.map(({ id, account, name, avatar }) => ({
            id,
            account,
            nickname: name,
            avatar,
          })),
        },
      }
    },

    'POST /teacher/classes/save': ({ user, body }) => {
      const { name } = checkBody<{ name: string }>(body, { name: 'text' })
      // The newest class goes to the front and so heads the first page of the list.
      school.classes.unshift({ id: school.nextId(), name, teacher: user, students: [] })
    },

    'PUT /teacher/classes/update': ({ user, body }) => {
      const { id, name } = checkBody<{ id: string; name: string }>(body, {
        id: 'idText',
        name: 'text',
      })
      findClass(school, user, id).name = name
    },

    'DELETE /teacher/classes/delete': ({ user, body }) => {
      const one = findClass(school, user, onlyId(body))
      school.classes.splice(school.classes.indexOf(one), 1)
    },

    'POST /teacher/student/save': ({ user, body }) => {
      const form = checkBody<{ account: string; classes_id: string }>(body, {
        account: 'text',
        classes_id: 'idText',
      })
      const { students } = findClass(school, user, form.classes_id)
      // Looks through the accounts of the whole school, as a student to be added is not in the
      // teacher's classes yet.
      const student = school.students.accounts.find(({ account }) => account === form.account)
      if (!student) return refuse('学生账号不存在')
      // Checks the classes of all teachers, so this call never puts a student into a second class.
      if (school.classes.some((one) => one.students.includes(student))) refuse('该学生已在班级中')
      students.push(student)
    },

    'PUT /teacher/student/update': ({ user, body }) => {
      const form = checkBody<{ id: string; nickname: string }>(body, {
        id: 'idText',
        nickname: 'text',
      })
      const [student] = findStudents(classesOf(school, user), [form.id])
      // Classes hold the account object itself, so the new name shows wherever that account is
      // read.
      student.name = form.nickname
    },

    'POST /teacher/student/delete': ({ user, body }) => {
      const [student] = findStudents(classesOf(school, user), [onlyId(body)])
      // Only the membership ends. The account stays in `school.students`, so the student can be
      // added to a class again.
      for (const { students } of classesOf(school, user)) {
        if (students.includes(student)) students.splice(students.indexOf(student), 1)
      }
    },
  },
})
