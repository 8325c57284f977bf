/*
 * Polls one paper twice to check that rows without a question are flagged where they stand and
 * reported once, then that a paper with no usable row comes back empty.
 */
import { expect, it, vi } from 'vitest'
import { readRows } from './readRows'

const metadata = { data: { exerciseMode: 'basic', calcType: 'timer' } }
const row = (questionId: number, number?: number) => ({ questionId, content: { number }, metadata })

it('marks what is broken in its place, and tells of it once', () => {
  const tell = vi.spyOn(console, 'error').mockImplementation(() => {})
  const paper = [row(1, 5), row(2), null, { content: { number: 5 }, metadata }, row(5, 5)]
  for (let poll = 0; poll < 2; poll++) {
    const rows = readRows(paper as ReturnType<typeof row>[])
    expect(rows.map(({ isBroken }) => isBroken ?? false)).toEqual([false, true, true, true, false])
    expect([rows[0], rows[4]]).toEqual([paper[0], paper[4]])
  }
  readRows([row(5, 5), row(6)])
  // Neither of the two rows without an id is known yet when the first poll filters, so 2 and two
  // blanks join to "2,,"; the second poll adds nothing.
  expect(tell.mock.calls.map(([, ids]) => ids)).toEqual(['2,,', '6'])
})

it('finds no paper where nothing can be asked', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  for (const rows of [[row(1), row(2)], [], null, undefined]) expect(readRows(rows)).toEqual([])
})
