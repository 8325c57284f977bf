/** A state in parts: JSON texts by field, those of a record by "field/member". */
export type Parts = ReadonlyMap<string, string>

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Records are taken apart: the count of a clock must not carry all questions along. */
export function partsOf(state: Record<string, unknown>): Map<string, string> {
  const parts = new Map<string, string>()
  const add = (name: string, value: unknown) => {
    const text = JSON.stringify(value) as string | undefined
    if (text !== undefined) parts.set(name, text)
  }
  for (const [field, value] of Object.entries(state)) {
    const members = isRecord(value) ? Object.entries(value) : []
    if (members.length === 0) add(field, value)
    for (const [member, item] of members) add(`${field}/${member}`, item)
  }
  return parts
}

/** The JSON text of the whole state. */
export function joinParts(parts: Parts): string {
  const fields = new Map<string, string>()
  for (const [name, text] of parts) {
    const slash = name.indexOf('/')
    if (slash < 0) {
      fields.set(name, text)
      continue
    }
    const field = name.slice(0, slash)
    const others = fields.get(field)
    const member = `${JSON.stringify(name.slice(slash + 1))}:${text}`
    fields.set(field, others ? `${others},${member}` : member)
  }
  const entries = [...fields].map(([field, text]) =>
    parts.has(field) ? `"${field}":${text}` : `"${field}":{${text}}`,
  )
  return `{${entries.join()}}`
}
