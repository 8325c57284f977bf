import { decimal, formatDecimal } from '@/utils/decimal'
import { quotientPatterns } from './quotientPatterns'
import { operationsOf } from './sumOf'

const NUMBER = String.raw`(0|[1-9]\d*)(\.\d+)?`
const EXPRESSION = new RegExp(`^${NUMBER}([-+x÷]${NUMBER})*$`)

/** The abacus has nine rods for integers and eleven in all. */
const TOO_LARGE = 1e9
const RODS = 11

const INVALID = '数据异常，请正确输入'
const NEGATIVE = '运算过程中存在结果小于0'
const PRODUCT_TOO_LONG = '乘算超过了算盘运算范围'
const OUT_OF_RANGE = '该题超出算盘范围无法演示'

/** The values that the operations lead through, from left to right. */
function runningValues([first, ...operations]: string[]) {
  let value = decimal(first)
  const after = operations.map((operation) => {
    const operand = decimal(operation.slice(1))
    if (operation[0] === '+') value = value.plus(operand)
    else if (operation[0] === '-') value = value.minus(operand)
    else if (operation[0] === 'x') value = value.times(operand)
    else value = value.div(operand)
    return value
  })
  return [decimal(first), ...after]
}

const shown = (operation: string) =>
  operation.replace(/[\d.]+/, (number) => formatDecimal(number, 2))

function checkSum(operations: string[]) {
  // The abacus cuts every operand, so it may have less to take from than the exact sum.
  const values = [...runningValues(operations), ...runningValues(operations.map(shown))]
  return values.some((value) => value.lt(0) || value.gte(TOO_LARGE)) ? OUT_OF_RANGE : undefined
}

function checkProduct(factors: string[]) {
  const product = runningValues(factors)[1].toString()
  const digits = factors.join('').replace(/\D/g, '')
  const isTooLong = product.length > (product.includes('.') ? 11 : 9) || digits.length > RODS
  return isTooLong ? PRODUCT_TOO_LONG : undefined
}

/** Why the abacus can't demonstrate an expression, in words for the user; nothing if it can. */
export function checkExpression(expression: string): string | undefined {
  if (!EXPRESSION.test(expression) || /÷0(\.0+)?(?![.\d])/.test(expression)) return INVALID

  const operations = operationsOf(expression)
  if (runningValues(operations).some((value) => value.lt(0))) return NEGATIVE
  if (!/[x÷]/.test(expression)) return checkSum(operations)
  if (operations.length > 2) return OUT_OF_RANGE
  if (expression.includes('x')) return checkProduct(operations)
  const [dividend, divisor] = expression.split('÷')
  return quotientPatterns(dividend, divisor) ? undefined : OUT_OF_RANGE
}
