/*
 * Checks how `listCalls` treats null in a reply: it gives way to the empty value where a list or
 * page is expected, and stays everywhere else. A stub stands in for the call and answers with the
 * data of the test, whatever the path.
 */
import { expect, it } from 'vitest'
import { listCalls } from './lists'

const read = async (data: unknown) => {
  const { lists } = listCalls((() => Promise.resolve({ code: 0, data })) as never)
  // The nested list shows that the filling goes down into objects. `id` is not named here, so it
  // comes through unchanged.
  const empty = { students: [], info: { groups: [] } }
  return (await lists<typeof empty>('/', empty)).data as unknown
}

it.each([
  ['a list that is null', { students: null, info: { id: 1, groups: null } }],
  ['an empty list', { students: [], info: { id: 1, groups: [] } }],
])('reads %s as one without rows', async (_, data) => {
  expect(await read(data)).toEqual({ students: [], info: { id: 1, groups: [] } })
})

// `info` is expected to be an object, not a list, so its null stays. In `{}` nothing is added,
// since just the fields that the reply has are visited.
it.each([[null], [{}], [{ info: null }]])('makes up no list for a reply with %o', async (data) => {
  expect(await read(data)).toEqual(data)
})

it('reads a page that is null as one without rows', async () => {
  const { pages } = listCalls((() => Promise.resolve({ code: 0, data: { list: null } })) as never)
  expect((await pages('/')).data.list).toEqual({ data: [], total: 0 })
})
