/**
 * Looks up a name that comes from outside. Only the table's own rows count, so that a name such as
 * "constructor" finds nothing.
 */
export const ownEntry = <Row>(
  table: Readonly<Record<string, Row>>,
  name: unknown,
): Row | undefined =>
  typeof name === 'string' && Object.hasOwn(table, name) ? table[name] : undefined
