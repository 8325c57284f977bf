import { join } from 'node:path'
import type { Control } from '../control/control'
import { takeCall } from '../control/takeCall'
import { projectRoot } from '../settings'
import { folder } from '../web/folder'
import { Refusal, refusalFor, type Handler, type Reply } from '../web/http'
import type { World } from '../world'
import { accountCalls, type GroupCalls, type SchoolCall } from './accounts'
import type { Group } from './people'
import { questionCalls } from './questions'

const pictures = folder(join(projectRoot, 'sandbox'))

/** The server that students and teachers share. */
export function schoolApi({ school }: World, control: Control): Handler {
  const { students, teachers, institution } = school
  const ofStudents = accountCalls(students, '/student', 'Student-Token')
  const ofTeachers = accountCalls(teachers, '/teacher', 'Teacher-Token')
  ofStudents.signedIn['GET /student/setting/getPersonal'] = () => institution
  Object.assign(ofStudents.signedIn, questionCalls('/student'))
  Object.assign(ofTeachers.signedIn, questionCalls('/classroomv2'))

  /** The calls of a group, of which all but the sign-in ask who calls. */
  const checked = ({ tokens }: Group, { open, signedIn }: GroupCalls) => [
    ...Object.entries(open),
    ...Object.entries(signedIn).map(([address, answer]) => {
      const answerUser = (call: SchoolCall) => {
        const user = tokens.get(call.token)
        if (!user) throw new Refusal('401', '登录已失效，请重新登录', 401)
        return answer({ ...call, user })
      }
      return [address, answerUser] as const
    }),
  ]
  const answers = new Map([...checked(students, ofStudents), ...checked(teachers, ofTeachers)])

  function reply(address: string, call: SchoolCall): Reply {
    try {
      const answer = answers.get(address)
      if (!answer) throw new Refusal('404', '该接口尚未开放', 404)
      return { status: 200, body: { code: 0, data: answer(call) ?? null, msg: '操作成功' } }
    } catch (error) {
      const { status, code, message } = refusalFor(error)
      return { status, body: { code: Number(code), data: null, msg: message } }
    }
  }

  return (exchange) => {
    if (exchange.path.startsWith('/files/')) return pictures(exchange)
    return takeCall(
      control,
      exchange,
      ({ method, path, ...call }) => reply(`${method} ${path}`, call),
      (token) => (students.tokens.get(token) ?? teachers.tokens.get(token))?.account,
    )
  }
}
