import type { Given, Schedule } from '../../sandbox/contest/record'
import { answerRecords, type AnswerRecord } from '../../sandbox/control/answers'
import type { World } from '../../sandbox/world'
import type { Id } from '../../src/api/competition/types'
import type { Span } from './stopwatch'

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
  /** What it must have taken. */
  span: Span
  /** Of a training that was interrupted: it counts, or it doesn't. */
  isOptional?: boolean
  /** The tablet died in the moment of the answer: it is there, or its question is asked again. */
  isDoubtful?: boolean
}

/** Answers carry the local time of the tablet. */
const millisecondsOf = (text: string) => Date.parse(`${text.replace(' ', 'T')}+08:00`)

/** What differs between a confirmed answer and the service's record of its question. */
function faultOf(given: Confirmation, record?: AnswerRecord): string | undefined {
  const { player, scheduleId, text, at, span, isOptional } = given
  if (!record?.arrivals.length) return isOptional ? undefined : 'never arrived'
  if (record.player !== player) return `arrived under the player ${record.player}`
  if (record.scheduleId !== scheduleId) return `arrived under the schedule ${record.scheduleId}`

  const [{ answer, start, end }] = record.arrivals
  // The clock may have been wrong by an hour when the question came, or now.
  const isTimely = (millisecondsOf(end) - at) % HOUR === 0
  const isSame = !record.isChanged && answer === text && isTimely
  if (!isSame) return `arrived as ${JSON.stringify(record.arrivals)}`

  const duration = millisecondsOf(end) - millisecondsOf(start)
  const isFair = span.least <= duration && duration <= span.most
  return isFair ? undefined : `took ${duration} ms, and not ${span.least} to ${span.most}`
}

/** What the child has done, to be compared with what the service knows of it. */
export function createLedger({ contests }: World) {
  let confirmed: Confirmation[] = []
  /** Schedules that were played to their end. */
  const ended: Schedule[] = []
  const unreported = () => ended.filter(({ finishedAt }) => finishedAt === undefined)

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
    addEnd: (schedule: Schedule) => void ended.push(schedule),
    textOf: (question: Given) => confirmed.find(isAbout([question]))?.text,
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
    /** Whether answers, or the end of a schedule, are still on the tablet. */
    isWaiting(player?: Id) {
      const records = recordsById()
      const isOwn = (one: { player: Id }) => player === undefined || one.player === player
      const isUnsent = ({ questionId, isOptional }: Confirmation) =>
        !isOptional && !records.get(questionId)?.arrivals.length
      return unreported().some(isOwn) || confirmed.filter(isOwn).some(isUnsent)
    },
    /** All that went wrong with the answers, and with the ends of the papers. */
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
      const ends = unreported().map(
        ({ id, event }) => `The end of ${event.name}, ${id}, was never reported`,
      )
      return [...faults, ...invented, ...ends]
    },
  }
}

export type Ledger = ReturnType<typeof createLedger>
