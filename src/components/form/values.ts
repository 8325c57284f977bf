import type { Field, Given, Row } from './field'

/** What a property holds for a record: its constant, or what it makes of the record. */
export function given<Value, Record, Around>(
  value: Given<Value, Record, Around>,
  record: Record,
  around: Around,
): Value {
  return typeof value === 'function'
    ? (value as (record: Record, around: Around) => Value)(record, around)
    : value
}

const branch = (record: object, path: readonly string[]): unknown =>
  path.reduce<unknown>(
    (part, key) =>
      typeof part === 'object' && part !== null && Object.hasOwn(part, key)
        ? (part as Record<string, unknown>)[key]
        : undefined,
    record,
  )

export const valueAt = (record: object, path: string) => branch(record, path.split('.'))

/** Sets a value on a path that exists. */
export function setValueAt(record: object, path: string, value: unknown) {
  const keys = path.split('.')
  const parent = branch(record, keys.slice(0, -1))
  const key = keys.at(-1)
  if (key && typeof parent === 'object' && parent !== null) Object.assign(parent, { [key]: value })
}

export const isShown = <Record extends object, Around>(
  part: Row<Record, Around> | Field<Record, Around>,
  record: Record,
  around: Around,
) => given(part.show ?? true, record, around)

/** The fields that can be seen. */
export const shownFields = <Record extends object, Around>(
  rows: readonly Row<Record, Around>[],
  record: Record,
  around: Around,
) =>
  rows
    .filter((row) => isShown(row, record, around))
    .flatMap(({ fields }) => fields.filter((field) => isShown(field, record, around)))
