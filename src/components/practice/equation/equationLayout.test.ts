/*
 * Checks which written layout a question gets from its rows and the exercise's settings, where
 * undefined leaves it to another display. The table uses a mode without a running total, so there
 * the rows and flags alone decide.
 */
import { expect, it } from 'vitest'
import { equationLayout } from './equationLayout'

const product = ['12', 'x3']
const quotient = ['144', '÷12']
const sum = ['12', '-5']
const columns = { options: { columnRow: 'column' } }
const row = { options: { columnRow: 'row' } }

it.each([
  [sum, columns, undefined],
  [['12', 'x3', 'x4'], columns, undefined],
  [product, columns, 'MultiCol'],
  [product, row, 'MultiRow'],
  [quotient, columns, 'DivisCol'],
  [quotient, row, 'DivisRow'],
  [['12', 'x3', 'x4'], { ...columns, isRepeatMulti: true }, 'MultiRow'],
  [sum, { ...columns, isColumnRow: true }, 'MultiCol'],
  [['÷12'], { ...columns, isColumnRow: true }, 'MultiCol'],
])('%j with %j', (question, settings, layout) => {
  expect(equationLayout(question, { calcType: 'marathon', ...settings })).toBe(layout)
})

it('leaves a pair to the modes that show the running total', () => {
  const options = { columnRow: 'column', showImage: true }
  const layout = (calcType: 'lightningcal' | 'listenheartcal' | 'watchheartcal') =>
    equationLayout(product, { calcType, options })
  expect(layout('lightningcal')).toBeUndefined()
  expect(layout('listenheartcal')).toBeUndefined()
  expect(layout('watchheartcal')).toBe('MultiCol')
  // With isColumnRow set, neither the running total nor the pair check can turn the question away,
  // so the same mode now gets a layout.
  expect(equationLayout(product, { calcType: 'lightningcal', isColumnRow: true, options })).toBe(
    'MultiCol',
  )
})
