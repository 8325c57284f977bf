import { isPlainObject, mapValues } from 'es-toolkit'
import type { ApiReply } from '@/utils/request'
import type { CallOptions, callsTo } from './accountCalls'
import type { Page } from './schoolTypes'

/** A page of a list without rows. */
export const NO_ROWS = { data: [], total: 0 }

/** The lists of a reply. */
type Lists<Data> = { [Name in keyof Data]?: Partial<Data[Name]> }

type Fields = Record<string, unknown>

function filled(value: unknown, empty: unknown): unknown {
  if (value === null) return Array.isArray(empty) || empty === NO_ROWS ? empty : value
  if (!isPlainObject(value) || !isPlainObject(empty)) return value
  return mapValues(value as Fields, (field, name) => filled(field, (empty as Fields)[name]))
}

/**
 * Makes the calls of one app that ask for lists. For a list without rows, or for its page, a server may
 * write null: the reply then holds what `empty` does. A list that is missing stays so, since such a reply
 * is broken.
 */
export function listCalls(call: ReturnType<typeof callsTo>) {
  async function lists<Data>(
    path: string,
    empty: Lists<Data>,
    query?: object,
    options?: CallOptions,
  ): Promise<ApiReply<Data>> {
    const { data, ...envelope } = await call<Data>('GET', path, query, options)
    return { ...envelope, data: filled(data, empty) as Data }
  }

  /** What comes page by page. */
  const pages = <Row>(path: string, query?: object, options?: CallOptions) =>
    lists<{ list: Page<Row> }>(path, { list: NO_ROWS }, query, options)

  return { lists, pages }
}
