import { isPlainObject } from 'es-toolkit'
import type { SelectedTaskRow } from '../../src/api/schoolTypes'
import { Refusal } from '../web/http'

export const refuse = (message: string): never => {
  throw new Refusal('1', message)
}

const isCount = (value: unknown) => Number.isInteger(value) && Number(value) >= 0
/** A question without an answer may have come as null. */
const isAnswerList = (value: unknown) =>
  Array.isArray(value) && value.every((answer) => answer === null || typeof answer === 'string')

/** A task can be played, or says what to do. */
function isTask(value: unknown): boolean {
  const { title, mode, data, exercise } = Object(value) as Partial<SelectedTaskRow>
  if (typeof title !== 'string' || typeof mode !== 'string') return false
  const content = mode === 'kszy' ? data?.options?.text : exercise?.questions?.length
  return Boolean(content)
}

/** What a field of a body may hold. */
const kinds = {
  id: (value: unknown) => Number.isInteger(value) || /^\d{17,}$/.test(String(value)),
  count: isCount,
  text: (value: unknown) => typeof value === 'string' && value.trim() !== '',
  idText: (value: unknown) => typeof value === 'string' && /^\d+$/.test(value),
  seconds: (value: unknown) => Number.isFinite(value) && Number(value) >= 0,
  list: Array.isArray,
  record: isPlainObject,
  answers: (value: unknown) => {
    const { userAnswers, userAnswers1 } = Object(value)
    return isAnswerList(userAnswers) && isAnswerList(userAnswers1)
  },
  answersList: (value: unknown): boolean => Array.isArray(value) && value.every(kinds.answers),
  task: isTask,
  tasks: (value: unknown) => Array.isArray(value) && value.every(isTask),
} satisfies Record<string, (value: unknown) => boolean>

/**
 * A body as the client's types have it. Numbers sent as texts, or the other way round, are refused,
 * but for ids that a number can't hold: the real server does not take them either.
 */
export function checkBody<Body extends object>(
  body: unknown,
  fields: Record<keyof Body, keyof typeof kinds>,
): Body {
  for (const [name, kind] of Object.entries(fields) as [string, keyof typeof kinds][]) {
    if (!kinds[kind](Object(body)[name])) {
      throw new Refusal('400', `请求的参数有误：${name}`, 400)
    }
  }
  return body as Body
}
