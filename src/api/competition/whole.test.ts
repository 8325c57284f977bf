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
])('reads %s as if nothing were there', async (_, body, events) => {
  const reply = Promise.resolve({ code: '0', body: body as object })
  expect(await whole(reply, { events: [] })).toEqual({ code: '0', body: { events } })
})
