import type { Journal } from './journal'

/** Milliseconds of its own time that a restart may cost the tablet. */
const CRASH = 1000

/** The seconds on a paper's clock: 1'5" are 65. */
const secondsOf = (reading: string) =>
  reading.split("'").reduce((sum, part) => sum * 60 + Number.parseInt(part), 0)

/** How long an answer must, and may, have taken, in milliseconds. */
export interface Span {
  least: number
  most: number
}

/** Seconds that a paper's clock may lag behind: it leaves out the first, and shows whole ones. */
const LAG = 2

/** Measures what the questions of a paper take. No restart of the tablet may give that back. */
export function createStopwatch(journal: Journal) {
  /** Time in which the question was seen, as far as the tablet has to know of it. */
  let open = 0
  let paper: string | undefined
  /** For how long the open questions of other papers may have been seen. */
  const others = new Map<string | undefined, number>()
  /** When this question, and the one before, can have begun. */
  let [begun, before] = [0, 0]
  /** Milliseconds in which questions of the paper were seen. */
  let seen = 0
  let crashes = 0
  /** The paper's clock as it was read first and last, in seconds that are used. */
  let first: { used: number; at: number } | undefined
  let last = { used: 0, crashes }

  /** The tablet can know nothing of the time before. */
  function forget() {
    open = seen = crashes = 0
    first = undefined
  }

  return {
    /** Another paper may be open now. What passes meanwhile costs this one nothing. */
    turnTo(name?: string) {
      if (name === paper) return
      others.set(paper, journal.passed - begun)
      begun = before = journal.passed - (others.get(name) ?? 0)
      paper = name
      forget()
    },
    /** The question stays open for this time. */
    pass(milliseconds: number) {
      open += milliseconds
      seen += milliseconds
    },
    crash(hasForgotten: boolean) {
      if (hasForgotten) return forget()
      open = Math.max(0, open - CRASH)
      crashes += 1
    },
    /** A training that is interrupted begins anew, and its time with it. */
    span: (): Span => ({ least: paper ? open : 0, most: journal.passed - begun }),
    /** The next question comes. */
    next() {
      before = begun
      begun = journal.passed
      open = 0
    },
    /** The question that was over may be asked once more. */
    doubt() {
      begun = before
    },
    /** Reads the clock of a paper, which must follow the time. With a limit it counts down. */
    read(reading: string, limit?: number) {
      const seconds = secondsOf(reading)
      const used = limit === undefined ? seconds : limit - seconds
      if (!first) {
        first = { used, at: journal.passed }
        last = { used, crashes }
      }
      const covered = limit === undefined ? 0 : first.used + seen / 1000 - crashes - LAG
      const least = Math.max(covered, last.used - (crashes - last.crashes))
      const most = first.used + (journal.passed - first.at) / 1000 + 1
      if (used < least || used > most) {
        const limits = `${least} to ${most}`
        journal.fail(`The paper's clock goes from ${last.used} to ${used}, and not to ${limits}`)
        // Once is enough.
        first = undefined
        seen = 0
      }
      last = { used, crashes }
    },
  }
}

export type Stopwatch = ReturnType<typeof createStopwatch>
