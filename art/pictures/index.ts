import { classroom } from './classroom'
import { competition } from './competition'
import { homework } from './homework'
import { shared } from './shared'
import { student } from './student'
import { teacher } from './teacher'

export const pictures = [
  ...shared,
  ...competition,
  ...classroom,
  ...student,
  ...teacher,
  ...homework,
]
