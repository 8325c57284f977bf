/*
 * Turns generated division items into questions of a dividend and a divisor. `operation` builds
 * the plain quotient, and for drills the kind named by `calsName` then changes its answer and
 * record in place. The kinds differ mainly in what counts as the answer: the quotient, the
 * remainder, both, or a value left blank.
 */
import { decimal } from '@/utils/decimal'
import { ownEntry } from '@/utils/ownEntry'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { isPresent, toText, type Cell, type ItemConverter } from './item'
import { answerMeant, BLANK, leaveBlank, operation, type Operation } from './operation'

interface QuotientItem {
  dividend: Cell
  divisor: Cell
  quotient: Cell
  remainder?: Cell
  /** The value to leave blank: "bcs" the dividend, "cs" the divisor, "s" the quotient. */
  type?: string
  /** Rows of the written working. */
  lines?: Cell[] | null
  answer_str?: Cell
}

type Kind = (made: Operation, item: QuotientItem, config: ExerciseConfig) => void

const blanks = { bcs: 'o', cs: 't', s: 'tt' } as const

/**
 * `leaveBlank` hides a value in the format but keeps it in `fillCol`, so the answer can be taken
 * from there: 59÷7=8 with "cs" shows "59÷( )=8" and expects 7.
 */
const fillIn: Kind = (made, { type, remainder }) => {
  const blank = ownEntry(blanks, type)
  if (blank) {
    leaveBlank(made.info, blank)
    made.answer = made.info.fillCol[blank]
  }
  made.info.fillCol.f = toText(remainder)
}

/** What the kinds of drill add to a plain quotient. */
const kinds: Record<string, Kind> = {
  九九填空: fillIn,
  有余填空(made, item, config) {
    fillIn(made, item, config)
    const { info } = made
    // For a missing quotient `leaveBlank` stops at "59÷7=", so the blank is added here, before the
    // remainder: "59÷7=( )......3".
    if (info.fillCol.key === 'tt') {
      info.fillCol.fs = BLANK
      info.format += BLANK
    }
    if (isPresent(item.remainder)) info.format += `......${info.fillCol.f}`
  },
  错位相减(made, { lines, remainder }) {
    made.info.isDislocation = true
    made.info.disCol = (lines ?? []).map(toText)
    // With a remainder the working ends in it, so 59÷7 expects 3; without one the quotient stays
    // the answer.
    if (!isPresent(remainder)) return
    made.info.fillCol.f = toText(remainder)
    made.answer = toText(remainder)
  },
  有余除算(made, { remainder }) {
    if (!isPresent(remainder)) return
    made.info.isRemainderBtn = true
    made.info.fillCol.f = toText(remainder)
    // A remainder of 0 is present and gives "8......0".
    made.answer += `......${toText(remainder)}`
  },
  除算综合(made, { dividend, divisor, answer_str }, { params }) {
    if (isPresent(answer_str)) made.answer = toText(answer_str)
    const places = Number(params?.apiParams?.answer_decimal)
    // Written this way round, the test also stops at NaN, which a missing setting gives.
    if (!(places > 0)) return
    const exact = decimal(toText(dividend)).dividedBy(decimal(toText(divisor)))
    made.answer = toText(answerMeant(made.answer, exact, places))
  },
}

export const convertQADividerdrillV2: ItemConverter<QuotientItem> = (item, config) => {
  const made = operation('÷', item.dividend, item.divisor, item.quotient)
  ownEntry(kinds, config.params?.calsName)?.(made, item, config)
  return [made]
}

/** The quotients of a contest's level papers. */
export const convertQADivision: ItemConverter<{ list: Cell[]; answer: Cell }> = ({
  list: [dividend, divisor],
  answer,
}) => [operation('÷', dividend, divisor, answer)]
