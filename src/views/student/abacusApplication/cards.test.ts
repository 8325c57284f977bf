import { expect, it } from 'vitest'
import { studentRoutes } from '@/frontEnds/student/routes'
import { practiceCards } from './cards'

const pictures = Object.keys(import.meta.glob('/src/scenes/student/AbacusApplication/*.png'))
const screens = studentRoutes.flatMap(({ children = [] }) => children.map(({ name }) => name))

it.each(practiceCards)('the card $label has its picture and its screen', ({ type }) => {
  expect(pictures).toContain(`/src/scenes/student/AbacusApplication/${type}.png`)
  expect(screens).toContain(type)
})
