import type { Given } from '../../sandbox/contest/record'
import { answerRecords, type AnswerRecord } from '../../sandbox/control/answers'
import type { World } from '../../sandbox/world'
import type { Id } from '../../src/api/competition/types'

const HOUR = 3_600_000

/** An answer that a child has confirmed. */
interface Confirmation {
  questionId: Id
  player: Id
  /** Empty in a training. */
  scheduleId: Id
  text: string
  /** By the tablet's clock, in milliseconds. */
  at: number
  /** Of a training that was interrupted: it counts, or it doesn't. */
  isOptional?: boolean
  /** The tablet died in the moment of the answer: it is there, or its question is asked again. */
  isDoubtful?: boolean
}

/** Answers carry the local time of the tablet. */
const millisecondsOf = (text: string) => Date.parse(`${text.replace(' ', 'T')}+08:00`)

/** What differs between a confirmed answer and the service's record of its question. */
function faultOf(given: Confirmation, record?: AnswerRecord): string | undefined {
  const { player, scheduleId, text, at, isOptional } = given
  if (!record?.arrivals.length) return isOptional ? undefined : 'never arrived'
  if (record.player !== player) return `arrived under the player ${record.player}`
  if (record.scheduleId !== scheduleId) return `arrived under the schedule ${record.scheduleId}`

  const [{ answer, start, end }] = record.arrivals
  const duration = millisecondsOf(end) - millisecondsOf(start)
  // The clock may have been wrong by an hour when the question came, or now.
  const isTimed = (millisecondsOf(end) - at) % HOUR === 0 && duration >= 0 && duration < HOUR / 2
  const isSame = !record.isChanged && answer === text && isTimed
  return isSame ? undefined : `arrived as ${JSON.stringify(record.arrivals)}`
}

/** The answers that were confirmed, to be compared with those that arrived. */
export function createLedger({ contests }: World) {
  let confirmed: Confirmation[] = []

  const isAbout = (questions: readonly Given[]) => {
    const ids = new Set(questions.map(({ row }) => row.questionId))
    return ({ questionId }: Confirmation) => ids.has(questionId)
  }
  const recordsById = () =>
    new Map(answerRecords(contests).map((record) => [record.questionId, record]))

  return {
    get count() {
      return confirmed.length
    },
    add: (confirmation: Confirmation) => void confirmed.push(confirmation),
    isAnswered: (question: Given) => confirmed.some(isAbout([question])),
    doubtLast() {
      confirmed[confirmed.length - 1].isDoubtful = true
    },
    isDoubtful: (question: Given) => Boolean(confirmed.find(isAbout([question]))?.isDoubtful),
    /** A training has been left before its end. */
    interrupt(questions: readonly Given[]) {
      for (const one of confirmed.filter(isAbout(questions))) one.isOptional = true
    },
    /** These questions are asked once more. */
    forget(questions: readonly Given[]) {
      const isForgotten = isAbout(questions)
      confirmed = confirmed.filter((one) => !isForgotten(one))
    },
    /** Whether answers are still on the tablet. */
    isWaiting(player?: Id) {
      const records = recordsById()
      return confirmed.some(
        (one) =>
          !one.isOptional &&
          (player === undefined || one.player === player) &&
          !records.get(one.questionId)?.arrivals.length,
      )
    },
    /** All that went wrong with the answers. */
    reckon(): string[] {
      const records = recordsById()
      const faults = confirmed.flatMap((given) => {
        const fault = faultOf(given, records.get(given.questionId))
        records.delete(given.questionId)
        return fault ? `"${given.text}", the answer to ${given.questionId}, ${fault}` : []
      })
      const invented = [...records.values()].flatMap(({ questionId, arrivals: [first] }) =>
        first ? `"${first.answer}" arrived for ${questionId}, and nobody gave it` : [],
      )
      return [...faults, ...invented]
    },
  }
}

export type Ledger = ReturnType<typeof createLedger>
