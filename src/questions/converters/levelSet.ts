import { newQaInfo, syParams, type Operator } from '../types/qaInfo'
import { toText, type Cell, type ItemConverter } from './item'
import { answerMeant, exactValue, read } from './operation'

/** A question of the level-set service. */
export interface LevelSetQuestion {
  outputs: {
    /** Rows that begin with their operator; before the first number it means nothing. */
    expressionDisplay?: string[] | null
    result?: Cell | false
    /** The operators (`s`) of the rows. */
    expressionData?: { s?: string }[] | null
  }
}

const isOperator = (sign?: string): sign is Operator =>
  sign !== undefined && Object.hasOwn(syParams, sign)

/** The service rounds products and quotients to two decimals, if it rounds them at all. */
const PLACES = 2

function answerTo(rows: string[], result: Cell): Cell {
  const exact = exactValue(rows)
  const isRounded = exact && read(result).decimalPlaces() <= PLACES
  return isRounded ? answerMeant(result, exact, PLACES) : result
}

/** The service leaves out the result of what is no question. */
export const convertQALeveldrillV2: ItemConverter<LevelSetQuestion> = ({ outputs }) => {
  const { expressionDisplay: rows, result } = outputs
  if (!rows || !result) return []
  const question = rows.map((row, index) => (index > 0 ? row : row.replace(/^[x÷]/, '')))

  const operators = (outputs.expressionData ?? []).map(({ s }) => s)
  const line = question.map((row, index) => {
    const operator = operators[index] ?? (/^[-x÷]/.test(row) ? row[0] : '+')
    return (index > 0 ? operator : '') + row.replace(/[-+x÷]/g, '')
  })
  const answer = toText(answerTo(question, result))
  const info = newQaInfo(operators.slice(1).find(isOperator) ?? '+')
  return [{ question, answer, info: { ...info, format: `${line.join('')}=` } }]
}
