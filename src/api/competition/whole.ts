import { isNil, isPlainObject, isString, mapValues, omitBy } from 'es-toolkit'
import { ownEntry } from '@/utils/ownEntry'
import { recordsOf } from '@/utils/recordsOf'
import type { CompetitionReply } from './types'

type Reply<Body> = Promise<CompetitionReply<Body>>

/** Servers write these in more than one way. */
const readers: Record<string, (field: unknown) => unknown> = {
  eventMode: Number,
  knockoutRule: Number,
  pattern: Number,
  previewContent: String,
  items: (field) => [field].flat().filter(isString),
  ttsList: (field) => (Array.isArray(field) ? field : []),
}

const readFields = (record: object) =>
  mapValues(record, (field: unknown, name) =>
    isNil(field) ? field : (ownEntry(readers, name)?.(field) ?? field),
  )

/** `empty` stands for a body that is missing, and for what a body does not name. */
export async function withBody<Body extends object>(reply: Reply<Body>, empty: Body): Reply<Body> {
  const { body, ...envelope } = await reply
  return { ...envelope, body: Object.assign(empty, readFields({ ...body })) }
}

/** At any depth: a field that is absent comes as null too, and so does a lost record of a list. */
function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return recordsOf(value).map(withoutNulls)
  return isPlainObject(value) ? readFields(mapValues(omitBy(value, isNil), withoutNulls)) : value
}

/**
 * A reply as its type promises. Not for questions: their rows are counted, and one that has lost a
 * number would become another.
 */
export const whole = <Body extends object>(reply: Reply<Body>, empty: Body): Reply<Body> =>
  withBody(
    reply.then(({ body, ...envelope }) => ({ ...envelope, body: withoutNulls(body) as Body })),
    empty,
  )
