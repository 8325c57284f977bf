/*
 * Puts a saved record into local storage, lets `persist` lay it over a fresh one, and compares the
 * field with the first value plus what should have changed.
 */
import { expect, it } from 'vitest'
import { ref } from 'vue'
import { createPersistence } from './persistence'

const first = { id: '', flag: true, list: [] as unknown[], deep: { list: [1], more: { count: 1 } } }

it.each([
  [{ id: 12 }, { id: 12 }],
  [{ id: null, flag: null, list: null, deep: null }, { id: null }],
  [{ id: {}, flag: 'true', list: {}, deep: [] }, {}],
  [
    { deep: { list: 'x', more: { count: '2', unknown: 3 } } },
    { deep: { list: [1], more: { count: '2', unknown: 3 } } },
  ],
  [{ deep: { more: [] }, list: [{ any: 'thing' }] }, { list: [{ any: 'thing' }] }],
])('lays %j over a fresh record as deep as it fits', (saved, expected) => {
  localStorage.setItem('test', JSON.stringify({ record: saved }))
  // `first` stays intact from row to row, since `persist` puts a newly built record into the ref.
  const record = ref(first)
  createPersistence('test').persist({ systemLocalStore: ref(true), record })
  expect(record.value).toEqual({ ...first, ...expected })
})
