import type { Page } from '../../src/api/schoolTypes'

const numberOf = (text: string | undefined, other: number) =>
  text && /^[1-9]\d*$/.test(text) ? Number(text) : other

/** The page of a list that a call asks for. Without a limit it is the whole list. */
export function pageOf<Row>(rows: Row[], query: Record<string, string>) {
  const size = numberOf(query.limit, Math.max(rows.length, 1))
  const page = numberOf(query.page, 1)
  return {
    data: rows.slice((page - 1) * size, page * size),
    total: rows.length,
    per_page: size,
    current_page: page,
    last_page: Math.max(Math.ceil(rows.length / size), 1),
  } satisfies Page<Row>
}
