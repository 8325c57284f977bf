import { isEqual } from 'es-toolkit'
import { fit, type StepRules } from '@/components/controls/inputNumber/steps'
import type { Field, NumberField, Row } from './field'
import { offeredTicks } from './ticks'
import { given, setValueAt, shownFields, valueAt } from './values'

/** The rules of the stepper that shows a number. */
export const stepRules = <Record extends object, Around>(
  { min = -Infinity, max = Infinity, step = 1 }: NumberField<Record, Around>,
  record: Record,
  around: Around,
): StepRules => ({
  step,
  stepStrictly: true,
  min: given(min, record, around),
  max: given(max, record, around),
})

/** The number as its stepper would have it. What is no number becomes the least. */
function within(value: unknown, rules: StepRules) {
  const number = Number(value)
  return fit(Number.isFinite(number) ? number : Math.max(rules.min, 0), rules)
}

/** The value that a field can hold in place of this one, if it is a number. */
export const fitNumber = <Record extends object, Around>(
  field: Field<Record, Around>,
  value: unknown,
  record: Record,
  around: Around,
) => (field.type === 'number' ? within(value, stepRules(field, record, around)) : value)

/** The same for any field. The first choice takes the place of what is not on offer. */
function fitValue<Record extends object, Around>(
  field: Field<Record, Around>,
  value: unknown,
  record: Record,
  around: Around,
) {
  if (field.type === 'mark' || !('options' in field)) {
    return fitNumber(field, value, record, around)
  }
  const options = given(field.options, record, around)
  if (field.type === 'ticks') return offeredTicks(value, options, field)
  const isOffered = options.length === 0 || options.some((option) => option.value === value)
  return isOffered ? value : options[0].value
}

/** Stores what the user has set in a field. Everything else is the matter of its `changed`. */
export function store<Record extends object, Around>(
  field: Field<Record, Around>,
  value: unknown,
  record: Record,
  around: Around,
) {
  if (!('at' in field)) return
  const path = given(field.at as string, record, around)
  value = fitNumber(field, value, record, around)
  if (field.type === 'text' && field.parse) value = field.parse(String(value))
  setValueAt(record, path, value)
}

interface Rules<Record extends object, Around> {
  rows: readonly Row<Record, Around>[]
  settle?(record: Record, around: Around): void
}

/** Limits depend on each other in chains shorter than this. */
const MOST_ROUNDS = 50

/** Applies the rule of the rows and brings everything in sight within what its field allows. */
export function settle<Record extends object, Around>(
  rules: Rules<Record, Around>,
  record: Record,
  around: Around,
  fitting: typeof fitNumber = fitValue,
) {
  function fitValues() {
    let hasMoved = false
    for (const field of shownFields(rules.rows, record, around)) {
      if (!('at' in field)) continue
      const path = given(field.at as string, record, around)
      const value = valueAt(record, path)
      const next = fitting(field, value, record, around)
      if (isEqual(value, next)) continue
      setValueAt(record, path, next)
      hasMoved = true
    }
    return hasMoved
  }

  for (let round = 0; round < MOST_ROUNDS; round++) {
    rules.settle?.(record, around)
    if (!fitValues()) return
  }
  console.error('The limits of a form contradict each other')
}
