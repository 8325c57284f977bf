import { classroom } from './classroom'
import { competition } from './competition'
import { shared } from './shared'
import { student } from './student'

export const pictures = [...shared, ...competition, ...classroom, ...student]
