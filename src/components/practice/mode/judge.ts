import { answerParser1, answerParser2 } from '@/utils/answerText'
import { decimal } from '@/utils/decimal'

const plain = (answer: string | number) => String(answer).replaceAll(',', '')

/** Judges an answer in any of the forms in which answers are stored. */
export function isCorrect(given: string | null | undefined, expected: string | number): boolean {
  if (given == null) return false
  const [answer, right] = [plain(given), plain(expected)]
  const parsed = answerParser1(answer) ?? answerParser2(answer, right)
  return parsed ? parsed.status === 1 : answer === right
}

/**
 * Whether an answer costs a life. It never does where nobody knows the right one. Plain numbers
 * compare by their value, an empty answer being 0.
 */
export function isWrong(given: string, expected?: string | number | null): boolean {
  if (expected == null || expected === '') return false
  const [answer, right] = [decimal(plain(given) || '0'), decimal(plain(expected))]
  return answer.isNaN() || right.isNaN() ? !isCorrect(given, expected) : !answer.equals(right)
}
