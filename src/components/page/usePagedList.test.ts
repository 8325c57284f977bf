/*
 * Drives `usePagedList` against a small server in memory: `load` cuts a page out of `items` and
 * answers with `total` and `per_page`, or hands back `fault` as it is. Tests change `items`,
 * `perPage` or `fault` between loads and then compare rows, page number, page count and the two
 * sentences, `missing` and `none`. The last two tests bring their own `load`, to decide when
 * replies arrive.
 */
import { delay } from 'es-toolkit'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Page } from '@/api/schoolTypes'
import { runInApp } from '@/testing/mountApp'
import { toast } from '@/utils/toast'
import { STILL_WAITING } from './useBusyOverlay'
import { usePagedList } from './usePagedList'

vi.mock('@/utils/toast')

/** What the server holds; `fault` breaks its replies. */
let items: number[]
let perPage: number
let fault: unknown
let asked: number[]

beforeEach(() => {
  vi.mocked(toast).mockReset()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  items = [1, 2, 3, 4, 5, 6, 7]
  perPage = 3
  fault = undefined
  asked = []
})

const load = async ({ page }: { page: number }) => {
  asked.push(page)
  await Promise.resolve()
  // A `fault` without an array in `data` makes the list throw, and so the load fails; one with an
  // array passes as a reply.
  if (fault) return fault as Page<number>
  const data = items.slice((page - 1) * perPage, page * perPage)
  return { data, total: items.length, per_page: perPage }
}

const listOf = (options: { ownPlaces?: number; noneText?: string; filter?: () => object } = {}) =>
  runInApp(() => usePagedList({ limit: 3, load, failText: '获取失败', ...options })).result

it('counts pages by the size that the server uses', async () => {
  perPage = 2
  const list = listOf()
  // Seven items in pages of two make four pages, and the last holds only 7; the `limit` of 3 would
  // give three pages.
  expect(await list.turnTo(4)).toBe(true)
  expect([list.rows.value, list.page.value, list.pages.value]).toEqual([[7], 4, 4])
  items = []
  // Page 4 comes back empty with a total of 0, so the list asks once more, for page 1, the lowest
  // that there can be.
  await list.reload()
  expect([list.rows.value, list.page.value, list.pages.value]).toEqual([[], 1, 1])
  expect(list.missing.value).toBe('')
})

it('says that there is nothing only once that is known', async () => {
  const list = listOf({ noneText: '还没有作业' })
  expect(list.none.value).toBe('')
  await list.turnTo(1)
  const before = list.none.value
  items = []
  // `begin` has emptied the rows by the time it returns, but the reply is still awaited, so `none`
  // stays blank.
  const emptied = list.begin()
  expect([before, list.none.value]).toEqual(['', ''])
  await emptied
  expect([list.none.value, list.missing.value]).toEqual(['还没有作业', ''])
  fault = {}
  await list.reload()
  expect([list.none.value, list.missing.value]).toEqual(['', '获取失败'])
})

it('shows the other rows beside a broken one', async () => {
  fault = { data: [null, 2], total: 2 }
  const list = listOf()
  await list.turnTo(1)
  expect(list.rows.value).toEqual([2])
})

it('keeps rows and number until the next page is there, and asks for it again at the next tap', async () => {
  const list = listOf()
  await list.turnTo(1)
  fault = { total: 7 }
  const turning = list.turnTo(2)
  // Page 2 still holds the lock, so this wish is dropped without a request, as `asked` shows at
  // the end.
  expect(await list.turnTo(3)).toBe(false)
  expect(await turning).toBe(false)
  expect([list.rows.value, list.page.value, list.missing.value]).toEqual([[1, 2, 3], 1, ''])
  expect(vi.mocked(toast).mock.calls.map(([, text]) => text)).toEqual(['获取失败'])

  fault = undefined
  await list.turnTo(2)
  expect([list.rows.value, list.page.value]).toEqual([[4, 5, 6], 2])
  expect(asked).toEqual([1, 2, 2])
})

it('shows no row of the former list for one that could not be had', async () => {
  const list = listOf()
  await list.turnTo(3)
  fault = {}
  await list.begin()
  expect([list.rows.value, list.page.value, list.pages.value]).toEqual([[], 1, 1])
  expect(list.missing.value).toBe('获取失败')
})

it('shows the last page when the one shown is gone, unless the screen itself has a place there', async () => {
  const list = listOf()
  const classes = listOf({ ownPlaces: 1 })
  await list.turnTo(3)
  await classes.turnTo(3)
  // Six items are left. Without places of its own the list has ceil(6 / 3) = 2 pages and goes back
  // to page 2; with one it has ceil(7 / 3) = 3, and the empty page 3 stays.
  items.pop()
  await list.reload()
  await classes.reload()
  expect([list.rows.value, list.page.value, list.pages.value]).toEqual([[4, 5, 6], 2, 2])
  expect([classes.rows.value, classes.page.value, classes.pages.value]).toEqual([[], 3, 3])
})

it('shows the page that was wanted last, however late the one before', async () => {
  vi.useFakeTimers()
  const slow = { 1: 12_000, 2: 1000 }
  const { result: list } = runInApp(() =>
    usePagedList({
      limit: 3,
      async load({ page }) {
        await delay(slow[page as 1 | 2])
        return { data: [page], total: 7, per_page: 3 }
      },
      failText: '获取失败',
    }),
  )
  const first = list.turnTo(1)
  await vi.advanceTimersByTimeAsync(10_000)
  // Nothing is there, which does not mean that there is nothing.
  expect([list.lockUp.value, list.missing.value]).toEqual([false, STILL_WAITING])
  // Asked for at 10 s, page 2 is there at 11 s; page 1 follows at 12 s and is dropped, for it is
  // no longer the latest wish.
  const second = list.turnTo(2)
  await vi.advanceTimersByTimeAsync(2000)
  expect(await Promise.all([first, second])).toEqual([false, true])
  expect([list.rows.value, list.page.value, list.missing.value]).toEqual([[2], 2, ''])
  vi.useRealTimers()
})

it('shows no reply that is older than the one shown', async () => {
  const replies: ((rows: string[]) => void)[] = []
  const load = async () => {
    const data = await new Promise<string[]>((reply) => replies.push(reply))
    return { data, total: 1 }
  }
  const { result: list } = runInApp(() => usePagedList({ limit: 3, load, failText: '获取失败' }))
  void list.turnTo(1)
  replies[0](['未完成'])
  // `repeat` does nothing while the lock is held, so the first load has to end before.
  await delay(0)
  const repeats = [list.repeat(), list.repeat()]
  // `replies` are in the order of asking: the third request is answered before the second, whose
  // older rows must then not show.
  replies[2](['已完成'])
  await repeats[1]
  replies[1](['未完成'])
  await repeats[0]
  expect(list.rows.value).toEqual(['已完成'])
})
