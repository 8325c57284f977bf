/*
 * Checks expressions against the exact words of their refusal, and that those the abacus can show
 * get no words at all.
 */
import { expect, it } from 'vitest'
import { checkExpression } from './checkExpression'

const refusals = {
  '数据异常，请正确输入': [
    ...['', '12+', '+5+3', '5++3', '1 + 2', '2*3', '012', '1.', '.5'],
    ...['5÷0', '5÷0.00', '5÷0+3'],
  ],
  运算过程中存在结果小于0: ['3-5', '5-8+10'],
  乘算超过了算盘运算范围: [
    ...['123456x78901', '12345678.9x9.9', '1234567x1234'],
    ...['1.50000x2.00000', '0.9765625x10.24', '1234567.89x0.12'],
  ],
  该题超出算盘范围无法演示: [
    ...['1234567890', '999999999+0.5+0.5', '999999999+1-2'],
    // What the abacus cuts leaves too little, or too much.
    ...['0.006+0.006-0.011', '999999999.99-0.009-0.009+0.02'],
    ...['2x3x4', '8÷2÷2', '2x3+4', '2+3x4'],
    ...['10000000÷50', '123456789.5÷0.5', '1234567÷1.2', '1234567.89÷5'],
  ],
}

it.each(Object.entries(refusals))('%s', (words, expressions) => {
  for (const expression of expressions) expect(checkExpression(expression), expression).toBe(words)
})

it('lets pass what the abacus can show', () => {
  // 12000000÷1.2 passes because 12 divides its digits without a rest. 1234567÷1.2 above leaves 7,
  // and the product for its units digit would end beyond the last rod.
  const expressions = [
    ...['5', '0.3-0.1-0.2', '999999999.99', '0.1x0.2', '12345x6789', '1234.5x67.8'],
    ...['1234567.8x9.1', '123456x7890', '5÷0.05', '0÷5', '123456789÷3', '12000000÷1.2'],
  ]
  // The check returns words only for a refusal, so the filter keeps the refused expressions and a
  // failure names them.
  expect(expressions.filter(checkExpression)).toEqual([])
})
