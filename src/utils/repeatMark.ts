type Shown = string | string[]

const numID = 'different'

const mark = (value: string) => `${value}_${numID}_${Date.now()}`

function unmark(value: string): string {
  const pieces = value.split('_')
  return pieces.length === 3 && value.includes(numID) ? pieces[0] : value
}

/**
 * Marks a value that equals the one shown before it, so that the display takes it for a new one.
 * The display removes the mark before drawing.
 */
export function numAddID(perVal: Shown, newVal: Shown): Shown {
  if (typeof newVal === 'string') return perVal === newVal ? mark(newVal) : newVal
  const isRepeated =
    Array.isArray(perVal) &&
    perVal.length === newVal.length &&
    perVal.every((entry, index) => entry === newVal[index])
  return isRepeated ? newVal.map(mark) : newVal
}

export const numRemoveID = (val: Shown): Shown =>
  typeof val === 'string' ? unmark(val) : val.map(unmark)
