import { classroom } from './classroom'
import { competition } from './competition'
import { shared } from './shared'

export const pictures = [...shared, ...competition, ...classroom]
