import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { RecycleInfo } from '@/api/competition/types'
import { runInApp } from '@/testing/mountApp'
import { useWayToPaper } from './useWayToPaper'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

const poll = (stage: string, currentRound = 1): RecycleInfo => ({
  consoleInfo: { stage, description: { id: 88 } },
  roundInfo: { currentRound },
})

/** Opens the settings while the polls say this. */
function open(first?: RecycleInfo) {
  const { store, router } = runInApp(useWayToPaper, {
    prepare(store) {
      store.SET_SCHEDULEID(88)
      store.recycleInfo = first
    },
  })
  return {
    store,
    hasLeft: () => router.currentRoute.value.path === '/competition/info',
    async hear(record: RecycleInfo) {
      store.recycleInfo = record
      await pass(0)
    },
  }
}

async function pass(seconds: number) {
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  await nextTick()
}

it('leads to a paper or a round that begins', async () => {
  const first = open(poll('CHECKING'))
  await first.hear(poll('CHECKING'))
  expect(first.hasLeft()).toBe(false)
  await first.hear(poll('MONITORING'))
  expect(first.hasLeft()).toBe(true)

  const second = open(poll('MONITORING'))
  await second.hear(poll('MONITORING', 2))
  expect(second.hasLeft()).toBe(true)
})

it.each([
  ['as the polls say', poll('MONITORING')],
  ['as the first poll after a restart says', undefined],
])('leads to a paper in progress, %s, 30 s after the last touch', async (_, before) => {
  const { hasLeft, hear } = open(before)
  await hear(poll('MONITORING'))
  await pass(20)
  window.dispatchEvent(new Event('touchstart'))
  await pass(29)
  expect(hasLeft()).toBe(false)
  await pass(1)
  expect(hasLeft()).toBe(true)
})

it('stays once the paper is finished', async () => {
  const { store, hasLeft, hear } = open()
  store.SET_COMPETITION_CURRENTROUND(1)
  store.END_PAPER()
  await hear(poll('MONITORING'))
  await pass(60)
  expect(hasLeft()).toBe(false)
})
