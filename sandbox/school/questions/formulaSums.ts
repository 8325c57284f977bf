/*
 * Turns the chosen bead formulas into sums that practise them. The codes of the request become
 * choices, inTurns deals these out over the questions, and draw makes the rows of one question. A
 * choice with a move gets its rows from directRows, which draws blindly and may come back empty;
 * the others go to the engine by their place in the teaching order. With type 2 the rows take
 * their lengths from `several`, otherwise from the digits and strokes that hold for the whole
 * question.
 */
import { maxBy } from 'es-toolkit'
import { genQA } from '../../../src/questions/formulas/genQA'
import { NewFormulas } from '../../../src/questions/formulas/newFormulas'
import { lengthsOf } from '../../../src/questions/formulas/rowLengths'
import { formulasOrder } from '../../../src/questions/formulas/teachingOrders'
import type { genFormulasParams } from '../../../src/questions/requests/formulasV2'
import type { BodyOf } from './bodyOf'
import { directRows } from './directRows'
import { inOrder } from './drawnRows'
import { inTurns, refuse } from './inTurns'

type Body = BodyOf<typeof genFormulasParams, 'few_bi'>

/** A formula by its group's code and its own. */
interface Choice {
  group: string
  label: string
  /** A direct move from 6 on: the engine knows these only together. */
  move?: number
}

const directMoves: Readonly<Record<string, string>> = { '0-4': '04b', '1-5': '15b' }
const twoRods: Readonly<Record<string, string>> = {
  '40_50': '4050p',
  '50_40': '4050m',
  '90_100': '90100p',
  '100_90': '90100m',
}

const complements = (codes: readonly string[], group: string) =>
  codes.map((code): Choice => {
    // In group 5 the code -4 becomes 5m with -4, and 1 becomes 5p with +1.
    const isTaken = code.startsWith('-')
    return { group: group + (isTaken ? 'm' : 'p'), label: isTaken ? code : `+${code}` }
  })

const choicesOf = (body: Body): Choice[] => [
  ...body.straight.map((code) => {
    const label = directMoves[code]
    // A code outside the table is the move itself: -9 gives the label 69b with the move -9.
    return label ? { group: '09b', label } : { group: '09b', label: '69b', move: Number(code) }
  }),
  ...complements(body.full_break_five, '5'),
  ...complements(body.advance_retreat, '10'),
  ...complements(body.combination, '69'),
  ...body.twice_digit.flatMap((code) => {
    const group = twoRods[code]
    // One code makes two choices, so 40_50 gets a turn with 10p and another with 69p.
    return (group.endsWith('p') ? ['10p', '69p'] : ['10m', '69m']).map((label) => ({
      group,
      label,
    }))
  }),
]

/** "口诀训练". */
export function formulaSums(body: Body) {
  const { order, type, few_wei: digits, few_bi: strokes, sort, basic_advanced } = body
  // The position in this list, counted from 1, is the id by which the engine knows a formula. An
  // unknown order leaves the list empty, and draw then refuses.
  const places = (formulasOrder[order] ?? []).flatMap(({ label: [group], formulas }) =>
    formulas.map(({ label }) => `${group} ${label}`),
  )
  const lengths = lengthsOf(body.several)
  if (type === 2 && lengths.length < 2) throw refuse('请至少设置2笔')

  function drawCounted(formulasTestId: number, deadline: number) {
    const engine = new NewFormulas(order, formulasTestId, { type: 3, param2: lengths })
    if (sort > 1) {
      for (const [index, length] of inOrder(lengths, sort).entries()) {
        // The lengths have to be in place before getQA runs; with sort 1 the engine's own settings
        // stay.
        engine.strokeSettings[index].digitsQuantity = length
      }
    }
    engine.getQA(deadline)
    return { rows: engine.strokeResult.map(({ num }) => num), uses: engine.displayCount }
  }

  function drawRows(formulasTestId: number, deadline: number): number[] {
    // With rows of one length the same setting repeats a digit in every row.
    const sameNum = basic_advanced ? 1 : 0
    if (type === 1) {
      return genQA({ order, formulasTestId, digits, strokes, sameNum }, deadline).questions
    }
    const drawn = [drawCounted(formulasTestId, deadline)]
    // Advanced questions need the formula more often.
    while (basic_advanced && drawn[0].rows.length > 0 && drawn.length < 5) {
      drawn.push(drawCounted(formulasTestId, deadline))
    }
    // An empty draw counts as -1, so it loses even to rows with 0 uses.
    return maxBy(drawn, ({ uses, rows }) => (rows.length > 0 ? uses : -1))?.rows ?? []
  }

  function drawDirect(move: number): number[] {
    if (type === 2) return directRows(inOrder(lengths, sort), move)
    const rowsOf = (length: number) => directRows(Array<number>(strokes).fill(length), move)
    if (!basic_advanced) return rowsOf(digits)
    // With 3 digits a row 7 becomes 777: all rods show the same digit and make the same direct
    // move, so nothing carries.
    return rowsOf(1).map((row) => row * Number('1'.repeat(digits)))
  }

  function draw({ group, label, move }: Choice, deadline: number) {
    const place = places.indexOf(`${group} ${label}`) + 1
    if (place === 0) throw refuse('找不到所选口诀')
    // The engine has searched by itself when it gives nothing.
    for (let left = move === undefined ? 1 : 500; left > 0; left -= 1) {
      // directRows gives nothing when the move never came up or the sum ends at 0, hence the 500
      // tries. As inTurns allows 5 draws in a row, a direct move gets up to 2500 before it drops
      // out.
      const rows = move === undefined ? drawRows(place, deadline) : drawDirect(move)
      if (rows.length > 0) return { list: rows.map(String) }
    }
    return undefined
  }

  // The same question comes twice when it is to be compared.
  const times = body.contrast ? 2 : 1
  const sentence = '按现在的位数和笔数出不了所选口诀的题，请调整设置'
  // For 7 questions to compare, 4 are drawn and doubled to 8, and the cut leaves the last one
  // single.
  return inTurns(Math.ceil(body.number / times), choicesOf(body), draw, sentence, 5)
    .flatMap((item) => Array.from({ length: times }, () => item))
    .slice(0, body.number)
}
