/*
 * Answers the calls of students and teachers from one table, keyed by method and path. Each
 * group's signed-in calls look their token up among that group's own tokens, so a student's token
 * doesn't open a teacher's call. Uploads and pictures branch off by path first; the rest goes
 * through `takeCall` to `reply`, which wraps the result in an envelope.
 */
import { join } from 'node:path'
import type { Control } from '../control/control'
import { takeCall } from '../control/takeCall'
import { projectRoot } from '../settings'
import { folder } from '../web/folder'
import { Refusal, refusalFor, type Handler, type Reply } from '../web/http'
import type { World } from '../world'
import { accountCalls } from './accounts'
import type { GroupCalls, SchoolCall } from './calls'
import { classCalls } from './classes'
import { courseCalls } from './course'
import { moduleCalls } from './modules'
import type { Group } from './school'
import { personalPageCalls } from './personalPage'
import { questionCalls } from './questions'
import { reportCalls } from './reports'
import { rewardCalls } from './rewards'
import { savedTaskCalls } from './savedTasks'
import { settingCalls } from './settings'
import { studentHomeworkCalls } from './studentHomework'
import { teacherHomeworkCalls } from './teacherHomework'
import { uploadCalls, uploads, UPLOADS } from './uploads'

const pictures = folder(join(projectRoot, 'sandbox'))

/** The calls of a group, of which all but the open ones ask who calls. */
const checked = ({ tokens }: Group, subjects: GroupCalls[]) =>
  subjects.flatMap(({ open = {}, signedIn = {} }) => [
    ...Object.entries(open),
    ...Object.entries(signedIn).map(([address, answer]) => {
      const answerUser = (call: SchoolCall) => {
        // `tokens` is that of the group the table was built for, and it is asked on every call.
        const user = tokens.get(call.token)
        if (!user) throw new Refusal('401', '登录已失效，请重新登录', 401)
        return answer({ ...call, user })
      }
      return [address, answerUser] as const
    }),
  ])

/** The server that students and teachers share. */
export function schoolApi({ school }: World, control: Control): Handler {
  const { students, teachers } = school
  // Addresses are matched whole, without named parts, and a later entry would replace an earlier
  // one of the same address. The classroom and topic logins share the teachers' accounts and
  // tokens, so a token from one teacher login also works for the others.
  const answers = new Map([
    ...checked(students, [
      accountCalls(students, '/student', 'Student-Token'),
      settingCalls(school, '/student'),
      studentHomeworkCalls(school),
      courseCalls(school),
      personalPageCalls(school),
      uploadCalls(school),
      questionCalls('/student'),
      moduleCalls,
    ]),
    ...checked(teachers, [
      accountCalls(teachers, '/teacher', 'Teacher-Token'),
      settingCalls(school, '/teacher'),
      classCalls(school),
      teacherHomeworkCalls(school),
      reportCalls(school),
      rewardCalls(school),
      savedTaskCalls(school),
      // Teachers use the classroom and the question-setting app too.
      accountCalls(teachers, '/classroom', 'token', 'POST'),
      accountCalls(teachers, '/topic', undefined, 'POST'),
      questionCalls('/classroomv2'),
    ]),
  ])

  function reply(address: string, call: SchoolCall): Reply {
    try {
      const answer = answers.get(address)
      if (!answer) throw new Refusal('404', '该接口尚未开放', 404)
      // The result isn't awaited, so these functions must answer synchronously: a promise would
      // land in `data` as it is, and its rejection would miss the `catch`. Functions that return
      // nothing give null.
      return { status: 200, body: { code: 0, data: answer(call) ?? null, msg: '操作成功' } }
    } catch (error) {
      const { status, code, message } = refusalFor(error)
      // Refusals carry their code as text, while this envelope uses numbers: '401' goes out as
      // 401, beside the 0 of success.
      return { status, body: { code: Number(code), data: null, msg: message } }
    }
  }

  const uploaded = uploads(school)

  return (exchange) => {
    // Uploads and pictures are answered before `takeCall`, so neither `control` nor the envelope
    // applies to them.
    if (exchange.path.startsWith(UPLOADS)) return uploaded(exchange)
    if (exchange.path.startsWith('/files/')) return pictures(exchange)
    const sendToken = (token: string) =>
      void exchange.response.setHeader('Authorization', `Bearer ${token}`)
    return takeCall(
      control,
      exchange,
      ({ method, path, ...call }) => reply(`${method} ${path}`, { ...call, sendToken }),
      (token) => (students.tokens.get(token) ?? teachers.tokens.get(token))?.account,
    )
  }
}
