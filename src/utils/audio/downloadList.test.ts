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
  ['abcdefghijkl', '', 'abcdefghijkl', [1, 2, 3, 4, 5, 5, 6, 7, 8, 9, 10, 10, 11, 12, 12]],
  [
    'abcdefghijkl',
    'h',
    'abcdefghijklfghij',
    [1, 2, 3, 4, 5, 5, 5, 6, 7, 7, 7, 8, 9, 10, 11, 12, 12, 12],
  ],
  // Real lists repeat names. What is left counts each of them once.
  ['aabcdaef', '', 'aabcdef', [3, 3, 4, 5, 6, 6, 7, 8, 8]],
])('loads %s, "%s" failing, window by window', async (names, failures, loads, reports) => {
  expect(await run(names, failures)).toEqual({ loads, reports, outcome: undefined })
})

it('gives up after three passes, and keeps what the other windows loaded', async () => {
  expect(await run('abcdef', 'bbb')).toEqual({
    loads: 'abcdefabcdeabcde',
    reports: [0, 1, 1, 1, 1, 1, 1],
    outcome: '列表未全部缓存成功',
  })
})
