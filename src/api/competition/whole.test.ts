/*
 * Feeds damaged reply bodies to `whole` and expects nulls dropped, fields converted to their
 * types, and the default list where none came.
 */
import { expect, it } from 'vitest'
import { whole } from './whole'

it.each([
  ['a missing body', null, []],
  ['a missing list', { events: null }, []],
  [
    'lost records',
    { events: [null, { ttsList: [null, { key: 'a', text: null }] }, null] },
    [{ ttsList: [{ key: 'a' }] }],
  ],
  [
    'another kind of field',
    { events: [{ ttsList: {}, pattern: '1' }] },
    [{ ttsList: [], pattern: 1 }],
  ],
  [
    'a list of something else',
    { events: [{ items: [{ id: 1 }] }, { items: '加减' }] },
    [{ items: [] }, { items: ['加减'] }],
  ],
])('reads %s as its type has it', async (_, body, events) => {
  const reply = Promise.resolve({ code: '0', body: body as object })
  // The default is made anew for each case, since `whole` writes the fields into it.
  expect(await whole(reply, { events: [] })).toEqual({ code: '0', body: { events } })
})
