import dayjs from 'dayjs'
import type { Given } from '../contest/record'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import { textsOf } from './call'

/** A time as answers carry it. */
export const answerTime = (time = Date.now()) => dayjs(time).format('YYYY-MM-DD HH:mm:ss.SSS')

const TIME = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3}$/

/** Checks an answer to one of the questions. What it returns writes the answer down. */
export function readAnswer(questions: readonly Given[], record: unknown) {
  const fields = textsOf(record, 'questionId', 'answer', 'start', 'end', 'scheduleId')
  const { questionId, answer, start, end } = fields
  if (!TIME.test(start) || !TIME.test(end)) throw new Refusal('400', '答题时间格式有误', 400)
  const question = questions.find(({ row }) => sameId(row.questionId, questionId))
  if (!question) throw new Refusal('100503', '题目不存在')
  return () => void question.arrivals.push({ answer, start, end, at: answerTime() })
}
