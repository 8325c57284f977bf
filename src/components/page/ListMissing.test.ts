/*
 * Joins `ListMissing` to a real `usePagedList`, whose loads fail while `isDown` is set, and checks
 * when a failed load is asked for again. `open` hands over a list whose page 2 has just failed;
 * fake time and network events then drive the repeats, and `calls` records the requests. The last
 * test passes a bare `repeat` instead of a list.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, ref, type Ref } from 'vue'
import type { CallOptions } from '@/api/accountCalls'
import { mountApp } from '@/testing/mountApp'
import ListMissing from './ListMissing.vue'
import { usePagedList, type PagedList } from './usePagedList'

vi.mock('@/utils/toast')

const calls: string[] = []
let isDown: boolean

beforeEach(() => {
  vi.useFakeTimers()
  calls.length = 0
  isDown = true
})
afterEach(() => vi.useRealTimers())

/** A list whose filter is the text in a field. */
async function open(field: Ref<string>) {
  let list!: PagedList<string>
  const { wrapper } = mountApp({
    setup() {
      list = usePagedList({
        limit: 1,
        filter: () => ({ key: field.value }),
        async load({ page, key }, call?: CallOptions) {
          calls.push(`${key}${page}${call?.isQuiet ? ' quietly' : ''}`)
          if (isDown) throw new Error('没有网络')
          return { data: [key], total: 3 }
        },
        failText: '获取失败',
      })
      return () => h(ListMissing, { text: list.missing.value, repeat: list.repeat })
    },
  })
  await list.turnTo(2)
  return { wrapper, list }
}

it('asks for the wanted page until it is there, and at once when the network is back', async () => {
  const field = ref('三班')
  const { wrapper, list } = await open(field)
  expect(wrapper.text()).toBe('获取失败')
  // The query was built when page 2 was asked for, so the repeats still carry 三班 and not the new
  // text 三.
  field.value = '三'
  await vi.advanceTimersByTimeAsync(3000)
  expect(calls).toEqual(['三班2', '三班2 quietly', '三班2 quietly'])

  isDown = false
  // The clock stands still from here to the check of the rows, so the fourth call comes from the
  // events and not from a repeat that falls due.
  window.dispatchEvent(new Event('offline'))
  await vi.advanceTimersByTimeAsync(0)
  window.dispatchEvent(new Event('online'))
  await vi.advanceTimersByTimeAsync(0)
  expect([wrapper.text(), list.rows.value, list.page.value]).toEqual(['', ['三班'], 2])
  await vi.advanceTimersByTimeAsync(100_000)
  expect(calls).toHaveLength(4)
})

it('asks no more once the user wants something else, or has left', async () => {
  const { wrapper, list } = await open(ref('三班'))
  isDown = false
  await list.turnTo(1)
  await vi.advanceTimersByTimeAsync(100_000)
  isDown = true
  // `begin` empties the rows and then fails, so the sentence is showing when the screen goes.
  await list.begin()
  wrapper.unmount()
  await vi.advanceTimersByTimeAsync(100_000)
  expect(calls).toEqual(['三班2', '三班1', '三班1'])
})

it('asks anew while a silent server keeps it waiting', async () => {
  // This promise never settles: three calls within 21 seconds mean that a repeat does not wait for
  // the one before.
  const repeat = vi.fn().mockReturnValue(new Promise(() => {}))
  mountApp(ListMissing, { props: { text: '获取失败', repeat } })
  await vi.advanceTimersByTimeAsync(21_000)
  expect(repeat).toHaveBeenCalledTimes(3)
})
