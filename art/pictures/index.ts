/*
 * Joins the lists of all areas into the one array that the renderer filters and draws in order.
 */
import { classroom } from './classroom'
import { competition } from './competition'
import { finger } from './finger'
import { homework } from './homework'
import { shared } from './shared'
import { student } from './student'
import { teacher } from './teacher'

export const pictures = [
  ...shared,
  ...competition,
  ...classroom,
  ...finger,
  ...student,
  ...teacher,
  ...homework,
]
