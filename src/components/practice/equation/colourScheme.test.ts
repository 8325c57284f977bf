/*
 * Pins the scheme chosen for a list of route names: the first known name decides, and unknown ones
 * are skipped.
 */
import { expect, it } from 'vitest'
import { styleTypes } from './colourScheme'

it.each([
  [['login', 'competition'], 'default'],
  [['index', 'student'], 'default'],
  [['classroomIndex', 'student'], 'auto'],
  [['teacher', 'testpaperIndex'], 'default'],
  [['testpaperIndex'], 'auto'],
])('the routes %j: %s', (routeNames, scheme) => {
  expect(styleTypes(routeNames)).toBe(scheme)
})
