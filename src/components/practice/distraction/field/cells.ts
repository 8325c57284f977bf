import { sample } from 'es-toolkit'
import type { FieldLayout } from '../disturb'

/** A digit of the field. */
export interface DisturbCell {
  text: string
  color: string
  /** Place in the sizes that the field knows. */
  fontSize: number
  opacity: number
}

const COLORS = [
  'rgb(146,57,66)',
  'rgb(142,82,54)',
  'rgb(142,100,47)',
  'rgb(93,120,87)',
  'rgb(54,109,110)',
  'rgb(63,84,103)',
]

/** As `randomNumBoth` draws, which would bring exact arithmetic into the worker. */
const upTo = (most: number) => Math.round(Math.random() * most)

const anyDigit = () => String(upTo(9))
const anyColor = () => `#${upTo(0xffffff).toString(16).padStart(6, '0')}`

/** The field at first: colourful under a number, calm under a strip. */
export const newCell: Record<FieldLayout, () => DisturbCell> = {
  number: () => ({
    text: anyDigit(),
    color: anyColor(),
    fontSize: upTo(2),
    opacity: upTo(10) / 10,
  }),
  barrier: () => ({ text: anyDigit(), color: '#585151', fontSize: 2, opacity: 1 }),
}

const changes: readonly (() => Partial<DisturbCell>)[] = [
  () => ({ text: anyDigit() }),
  () => ({ color: sample(COLORS) }),
  () => ({ fontSize: upTo(2) }),
  () => ({ opacity: (2 + upTo(8)) / 10 }),
]

/** What changes of a cell from one moment to the next: one thing, under a strip only its digit. */
export const changeCell = (cell: DisturbCell, layout: FieldLayout) =>
  Object.assign(cell, layout === 'barrier' ? changes[0]() : sample(changes)())
