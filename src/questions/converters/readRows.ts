import { questionCovert, type QuestionRow } from './questionCovert'

/** A paper that can't be played is asked for at every poll. What is wrong with it is told once. */
const told = new Set<string>()

function tell(broken: readonly QuestionRow[]) {
  const news = broken.map(({ questionId }) => String(questionId)).filter((id) => !told.has(id))
  if (news.length > 0) console.error('No question can be made of these rows:', news.join())
  for (const id of news) told.add(id)
}

/**
 * The rows of questions as they come from a server. A row that gives no question is marked and keeps
 * its place, for the server counts it. When none gives any, there is no paper.
 */
export function readRows<Row extends QuestionRow>(
  rows?: readonly (Row | null)[] | null,
): (Row & { isBroken?: boolean })[] {
  const all = (rows ?? []).map((row) => ({ ...row, questionId: row?.questionId ?? '' }) as Row)
  const { obj } = questionCovert(all)
  const isAsked = ({ questionId }: Row) => obj.has(String(questionId))
  tell(all.filter((row) => !isAsked(row)))
  return obj.size > 0 ? all.map((row) => (isAsked(row) ? row : { ...row, isBroken: true })) : []
}
