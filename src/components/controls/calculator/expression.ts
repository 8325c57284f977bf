/** The keys in the order of the grid. A key without an action of its own types its label. */
export const btnList = [
  { type: 'seven', label: '7' },
  { type: 'eight', label: '8' },
  { type: 'nine', label: '9' },
  { type: 'plus', label: '+' },
  { type: 'revocation', label: '撤回' },
  { type: 'four', label: '4' },
  { type: 'five', label: '5' },
  { type: 'six', label: '6' },
  { type: 'minus', label: '-' },
  { type: 'empty', label: '清空' },
  { type: 'one', label: '1' },
  { type: 'two', label: '2' },
  { type: 'three', label: '3' },
  { type: 'times', label: 'x' },
  { type: 'confirm', label: '确定' },
  { type: 'zero', label: '0' },
  { type: 'doubleZero', label: '00' },
  { type: 'dot', label: '.' },
  { type: 'devide', label: '÷' },
] as const

export type CalcKey = (typeof btnList)[number]

const WHOLE_DIGITS = 7
const DECIMALS = 2

/** Whether the expression can be worked out: it ends with a digit. */
export const isComplete = (text: string) => /\d$/.test(text)

/** Sums take any count of terms; a product or a quotient has two numbers and nothing else. */
function addOperator(text: string, operator: string): string | undefined {
  if (!text || text.endsWith('.')) return undefined
  if (/[+-]/.test(text)) {
    return /[+-]/.test(operator) ? text.replace(/[+-]$/, '') + operator : undefined
  }
  return /[x÷]/.test(text) ? undefined : text + operator
}

/** Drops what a number has no room for, a second dot included. */
function trimNumber(number: string): string {
  const [whole, decimals] = number.split('.')
  const value = String(Number(whole.slice(0, WHOLE_DIGITS)))
  return decimals === undefined ? value : `${value}.${decimals.slice(0, DECIMALS)}`
}

/** The expression after a key; nothing when the key is refused, as "confirm" always is. */
export function applyKey(text: string, { type, label }: CalcKey): string | undefined {
  if (type === 'confirm') return undefined
  if (type === 'empty') return ''
  if (type === 'revocation') return text.slice(0, -1)
  if (/[-+x÷]/.test(label)) return addOperator(text, label)
  if (type === 'dot' && !isComplete(text)) return undefined
  return (text + label).replace(/[\d.]+$/, trimNumber)
}
