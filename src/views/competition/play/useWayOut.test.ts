/*
 * Checks which polls from the organisers take a player off the paper. Each case names the recorded
 * schedule, with an empty string for a training, and one poll; the route then shows whether the
 * screen was left. The decision comes from isPast, which the composable's watcher asks when the
 * poll changes.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { RecycleInfo } from '@/api/competition/types'
import { runInApp } from '@/testing/mountApp'
import { useWayOut } from './useWayOut'

/**
 * The changes are spread last, so notStarted overrides the default of a competition that has
 * started.
 */
const poll = (id: number | undefined, stage: string, changes?: RecycleInfo): RecycleInfo => ({
  competitionStarted: true,
  consoleInfo: { stage, description: { id }, resultPublished: true },
  ...changes,
})
const notStarted = { competitionStarted: false }

it.each<[string, number | '', RecycleInfo, boolean]>([
  ['stays while the next schedule is prepared', 88, poll(89, 'CHECKING', notStarted), false],
  ['stays while an earlier result is published', 88, poll(87, 'PUBLISH_RESULT'), false],
  [
    'stays while it is answered, though another one is to start',
    88,
    poll(88, 'MONITORING', notStarted),
    false,
  ],
  ['stays when the polls name no schedule', 88, poll(undefined, 'CHECKING', notStarted), false],
  ['is left for a schedule that is to be answered', 88, poll(89, 'MONITORING'), true],
  ['is left when its result is published', 88, poll(88, 'PUBLISH_RESULT'), true],
  ['is left when its schedule is to be run anew', 88, poll(88, 'CHECKING', notStarted), true],
  ['is left at once if it is a training', '', poll(89, 'CHECKING'), true],
])('a paper %s', async (_, scheduleId, record, hasLeft) => {
  const { store, router } = runInApp(useWayOut, {
    prepare(store) {
      store.SET_SCHEDULEID(scheduleId)
      if (scheduleId) store.SET_COMPETITION_STATUS(3)
    },
  })
  // Assigned after the composable is set up, since its watcher reacts to changes only; the flush
  // lets the watcher and the navigation finish before the path is read.
  store.recycleInfo = record
  await flushPromises()
  expect(router.currentRoute.value.path === '/competition/info').toBe(hasLeft)
})
