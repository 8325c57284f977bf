/*
 * Runs `downloadList` on one-letter items against a loader that fails on request, and checks the
 * order of loading, the counts reported, and how it ends after repeated failures or an abort.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { downloadList } from './downloadList'

const items = (names: string) => Array.from(names, (name) => ({ name }))

/** Loads a list; the letters of `failures` fail, each as often as it stands there. */
async function run(names: string, failures = '') {
  const toFail = [...failures]
  const loads: string[] = []
  const reports: number[] = []
  const outcome = await downloadList(
    items(names),
    async ({ name }) => {
      loads.push(name)
      // Each failure is used up as it is thrown. With 'bbf' the first pass tries a to g, the
      // second b and f, the third b alone.
      const place = toFail.indexOf(name)
      if (place >= 0) throw new Error(toFail.splice(place, 1)[0])
    },
    (done, total) => {
      expect(total).toBe(names.length)
      reports.push(done)
    },
  ).catch((error: Error) => error.message)
  return { loads: loads.join(''), reports, outcome }
}

beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue())

it.each([
  ['', '', '', []],
  ['abcdefg', '', 'abcdefg', [1, 2, 3, 4, 5, 6, 7]],
  ['abcdefg', 'bbf', 'abcdefgbfb', [1, 2, 3, 4, 5, 6, 7]],
  // Real lists repeat names. What is left counts each of them once.
  ['aabcdaef', '', 'abcdef', [3, 4, 5, 6, 7, 8]],
])(
  'loads %s, "%s" failing, and again only what has failed',
  async (names, failures, loads, reports) => {
    expect(await run(names, failures)).toEqual({ loads, reports, outcome: undefined })
  },
)

it('gives up after three passes, with all that could be loaded', async () => {
  expect(await run('abcdef', 'bbb')).toEqual({
    loads: 'abcdefbb',
    reports: [1, 2, 3, 4, 5],
    outcome: '列表未全部缓存成功',
  })
})

it('begins no further window once it is no longer wanted', async () => {
  // All five loads of the first window begin before the signal is looked at again; the two items
  // left over make the call reject.
  const leaving = new AbortController()
  const load = vi.fn(async () => leaving.abort())
  await expect(downloadList(items('abcdefg'), load, () => {}, leaving.signal)).rejects.toThrow()
  expect(load).toHaveBeenCalledTimes(5)
})
