/*
 * Turns generated multiplication items into questions of two operands with one answer. The answer
 * is first measured against the exact product, then `operation` builds the question and its
 * record. For drills, the kind named by `calsName` changes that finished object in place; level
 * papers skip this step.
 */
import { decimal } from '@/utils/decimal'
import { ownEntry } from '@/utils/ownEntry'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { isPresent, toText, type Cell, type ItemConverter } from './item'
import { answerMeant, leaveBlank, operation, type Operation } from './operation'

interface ProductItem {
  /** The value to leave blank is empty; `answer` holds it. */
  multiplier: Cell
  multiplicand: Cell
  product: Cell
  answer: Cell
  /** Rows of the written working. */
  topic?: Cell[] | null
  thisNumber?: Cell
  behindNumber?: Cell
}

type Kind = (made: Operation, item: ProductItem, config: ExerciseConfig) => void

/** What the kinds of drill add to a plain product. */
const kinds: Record<string, Kind> = {
  // Acts only with `isFill` set and an empty field. The question is rebuilt at the end because
  // `operation` made it with the empty operand: '' x 1200 = 9600 with answer 8 becomes 8, x1200
  // under the format "( )x1,200=9,600".
  九九口诀(made, _, { params }) {
    const { fillCol } = made.info
    const blank = (['o', 't', 'tt'] as const).find((key) => fillCol[key] === '')
    if (!params?.apiParams?.isFill || !blank) return
    leaveBlank(made.info, blank)
    fillCol[blank] = made.answer
    made.question = [fillCol.o, `x${fillCol.t}`]
  },
  错位相加({ info }, { topic }) {
    info.isDislocation = true
    info.disCol = (topic ?? []).map(toText)
  },
  本个后进({ info }, { thisNumber, behindNumber }) {
    if (!isPresent(thisNumber) || !isPresent(behindNumber)) return
    info.isAnsCol = true
    info.ansCol = [toText(thisNumber), toText(behindNumber)]
  },
}

function productOf(one: Cell, other: Cell, product: Cell, answer: Cell, places = 0) {
  const exact = decimal(toText(one)).times(decimal(toText(other)))
  return operation('x', one, other, product, answerMeant(answer, exact, places))
}

export const convertQAMultidrillV2: ItemConverter<ProductItem> = (item, config) => {
  const { multiplier, multiplicand, product, answer } = item
  // A missing count gives NaN, which fails the `places > 0` test in `answerMeant`, so the answer
  // is compared with the unrounded product.
  const places = Number(config.params?.apiParams?.answerDecimalCount)
  const made = productOf(multiplier, multiplicand, product, answer, places)
  ownEntry(kinds, config.params?.calsName)?.(made, item, config)
  return [made]
}

/** The products of a contest's level papers. */
export const convertQARide: ItemConverter<{ list: Cell[]; product: Cell; answer: Cell }> = ({
  list: [one, other],
  product,
  answer,
}) => [productOf(one, other, product, answer)]
