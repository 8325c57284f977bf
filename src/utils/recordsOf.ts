import { isNotNil } from 'es-toolkit'

/** The rows of a server's list that are there: a lost one comes as null, and must not hide the others. */
export const recordsOf = <Row>(list: readonly Row[]): Row[] => list.filter(isNotNil)
