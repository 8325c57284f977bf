import { productPatterns } from './productPatterns'
import { quotientPatterns } from './quotientPatterns'

/** The first number, then every operator with its number: 12, +34, -5. */
export const operationsOf = (expression: string) => expression.split(/(?=[-+x÷])/)

/** Products and quotients, too, are worked as a sum. */
export function sumOf(expression: string, multiOrder: string): string[] {
  const [first, second] = expression.split(/[x÷]/)
  if (expression.includes('x')) return productPatterns(first, second, multiOrder)
  if (expression.includes('÷')) return quotientPatterns(first, second) ?? []
  return operationsOf(expression)
}
