import { expect, it } from 'vitest'
import { studentRoutes } from '@/frontEnds/student/routes'
import { practiceCards } from './cards'

const pictures = import.meta.glob('/src/scenes/student/AbacusApplication/*.png')
const routes = studentRoutes.flatMap(({ children = [] }) => children.map(({ name }) => name))

it.each(practiceCards)('the card $label has a picture and opens a screen', ({ type }) => {
  const picture = `/src/scenes/student/AbacusApplication/${type}.png`
  expect(picture in pictures, `${picture} is there`).toBe(true)
  expect(routes.includes(type), `a route is named ${type}`).toBe(true)
})
