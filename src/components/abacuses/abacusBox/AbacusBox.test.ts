/*
 * Taps beads of a mounted AbacusBox and checks the readings it emits, then that disabling it
 * silences taps and that a new number of rods empties it.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import AbacusBox from './AbacusBox.vue'

it('tells the readings after each tap, until it is disabled or rebuilt', async () => {
  const abacus = mount(AbacusBox, { props: { columnNum: 4, singleDigitActive: true } })
  const tap = (rod: number, bead: number) =>
    abacus.findAll('.abacusContent')[rod].findAll('.beadIcon')[bead].trigger('pointerup')

  await tap(3, 0)
  await tap(3, 2)
  await tap(0, 1)
  // The digits go 0005, 0007, 1007; with dots on rods 0 and 3, the last reads as 1.007 or 1007.
  expect(abacus.emitted('input')).toEqual([[[0.005, 5]], [[0.007, 7]], [[1.007, 1007]]])

  await abacus.setProps({ disabled: true })
  await tap(0, 4)
  await abacus.setProps({ columnNum: 5 })
  expect(abacus.emitted('input')).toHaveLength(3)
  expect(abacus.vm.getConversionNumber()).toEqual([0])
})
