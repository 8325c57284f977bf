/*
 * Mounts the display abacus and checks three things from outside: the numbers it emits with the
 * rods it keeps, the pictures of its counting beads, and that each selectable icon has a picture.
 */
import { expect, it } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import { classroomPicture } from '@/utils/scenes'
import Abacus from './Abacus.vue'
import { iconOptions } from './iconOptions'

const mountAbacus = (props: Record<string, unknown>) => mountApp(Abacus, { props }).wrapper

it('tells each number it draws, and keeps the last one when there is none', async () => {
  const abacus = mountAbacus({ value: '1,234' })
  await abacus.setProps({ value: 1234 })
  await abacus.setProps({ value: 'none' })
  expect(abacus.findAll('.abacusContent')).toHaveLength(4)
  await abacus.setProps({ value: -50 })
  expect(abacus.findAll('.abacusContent')).toHaveLength(2)
  // The same number is told again when the text changes to a number, 'none' adds no event, and -50
  // is told without its sign.
  expect(abacus.emitted('input')).toEqual([[1234], [1234], [50]])
})

it('draws the beads that count, and marks the first lower one of a rod with a dot', () => {
  const icons = ['zhuzi/grape', 'zhuzi/peach']
  const [beadIcon, activeBeadIcon] = icons
  // 67 has two rods; the second is the units rod, which carries the dot.
  const [, units] = mountAbacus({ value: 67, beadIcon, activeBeadIcon }).findAll('.abacusContent')
  const beads = units.findAll('.beadIcon:not(.isHide)')
  // 7 is the upper bead, worth 5, and two lower ones, of which the first has the active picture.
  expect(beads.map((bead) => bead.attributes('src'))).toEqual(
    [beadIcon, activeBeadIcon, beadIcon].map(classroomPicture),
  )
})

it('has a picture for every bead that an exercise can choose', () => {
  expect(iconOptions.filter(({ icon }) => !classroomPicture(icon))).toEqual([])
})
