/*
 * Keeps the certificates a teacher designs and gives them to students. A design lives in
 * school.rewards, and awarding it copies its texts into one diploma per student, so deleting the
 * design later leaves the diplomas as they are. New entries go to the front of both lists.
 */
import { pick } from 'es-toolkit'
import type { Id } from '../../src/api/schoolTypes'
import type { RewardTexts } from '../../src/api/teacher/types'
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import { classesOf, findStudents } from './classes'
import type { TeacherData } from './clientTypes'
import { clockText } from './dates'
import { pageOf } from './pages'
import type { Account, School } from './school'
import { checkBody, refuse } from './checkBody'

/** The fields of a certificate, with their greatest lengths. */
const LONGEST = { title: 6, description: 12, conclusion: 8 }
/**
 * The literal names let TypeScript check both pick and the lookup in LONGEST.
 */
const TEXTS = ['title', 'description', 'conclusion'] as const

export const rewardCalls = (school: School): GroupCalls => {
  // Another teacher's design is refused just like an id that does not exist.
  const find = (teacher: Account, id: unknown) =>
    school.rewards.find((reward) => reward.teacher === teacher && sameId(reward.id, id)) ??
    refuse('奖状不存在')

  return {
    signedIn: {
      'GET /teacher/user/getRewardList': ({ user, query }): TeacherData<'getRewardList'> => {
        const rewards = school.rewards.filter(({ teacher }) => teacher === user)
        // Picking the fields leaves out teacher, which is a whole account with its password.
        const rows = rewards.map((reward) => pick(reward, ['id', 'create_time', ...TEXTS]))
        return { list: pageOf(rows, query) }
      },

      'POST /teacher/user/createReward': ({ user, body }) => {
        const fields = { title: 'text', description: 'text', conclusion: 'text' } as const
        const texts = pick(checkBody<RewardTexts>(body, fields), TEXTS)
        // A limit is itself allowed: a title of 6 passes, one of 7 is refused.
        if (TEXTS.some((name) => texts[name].length > LONGEST[name])) refuse('奖状文字过长')
        const create_time = clockText(school.now())
        school.rewards.unshift({ ...texts, id: school.nextId(), teacher: user, create_time })
      },

      'DELETE /teacher/user/deleteReward': ({ user, body }) => {
        // Object turns a null body into an empty object, so reading id gives undefined where it
        // would otherwise throw.
        const reward = find(user, Object(body).id)
        school.rewards.splice(school.rewards.indexOf(reward), 1)
      },

      'POST /teacher/student/awards': ({ user, body }) => {
        const { student_ids, reward_id } = checkBody<{ student_ids: unknown[]; reward_id: Id }>(
          body,
          { student_ids: 'list', reward_id: 'id' },
        )
        // The design and the students are looked up before the loop, so a refusal here leaves no
        // diploma behind.
        const reward = find(user, reward_id)
        const students = findStudents(classesOf(school, user), student_ids)
        const create_time = clockText(school.now())
        for (const student of students) {
          const id = school.nextId()
          // Only the texts are taken from the design; the diploma has its own id and time. As each
          // goes to the front, the last student's ends up first.
          school.diplomas.unshift({ ...pick(reward, TEXTS), id, student, create_time })
        }
      },
    },
  }
}
