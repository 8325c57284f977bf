import { expect, it } from 'vitest'
import { withWholeParts } from './homeworkParts'

it('opens a homework whose teacher has withdrawn it meanwhile', async () => {
  const data = { homework: null as never, subHomework: [], studentSubHomework: undefined }
  const reply = await withWholeParts(Promise.resolve({ code: 0, data }))
  expect(reply.data).toEqual({ homework: {}, subHomework: [], studentSubHomework: [] })
})
