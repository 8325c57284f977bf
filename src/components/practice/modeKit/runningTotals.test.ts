import { expect, it } from 'vitest'
import { runningTotals } from './runningTotals'

it.each([
  [['1.5', '-0.25', '+2'], undefined, ['1.5', '1.25', '3.25']],
  [['10', '÷3', 'x3'], undefined, ['10', '3.3', '9.9']],
  [['1', '÷8'], undefined, ['1', '0.1']],
  [['1', '÷40'], undefined, ['1', '0.03']],
  [['0.50', 'x3'], undefined, ['0.50', '1.5']],
  [['10', '÷3'], 2, ['10', '3.33']],
  [['35'], undefined, ['35']],
])('the totals of %j with %s decimals', (rows, places, totals) => {
  expect(runningTotals(rows, places)).toEqual(totals)
})
