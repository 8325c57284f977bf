/*
 * Runs `useInfo` in a test app against a mocked server, with sample replies for contests,
 * trainings, papers and polls. A test file calls `prepareInfo` once for its hooks, then `enter` in
 * each test, and moves on with `hear`, `pass` and `settle`. The fake timers from `prepareInfo`
 * must be on, since `settle` and `pass` advance them.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, vi } from 'vitest'
import { reactive } from 'vue'
import * as api from '@/api/competition'
import type { CompetitionInfo, PlayerQuestions, RecycleInfo } from '@/api/competition/types'
import type { useCompetitionStore } from '@/store/competition'
import type { CompetitionStatus } from '@/store/competition/status'
import { ServerFailure } from '@/utils/serverFailure'
import { useInfo } from '@/views/competition/info/useInfo'
import { runInApp } from './mountApp'

/* The information screen of the contest client, for tests that mock `@/api/competition`. */

type Store = ReturnType<typeof useCompetitionStore>

/**
 * This only changes the type; the mocking itself is up to the test file.
 */
export const mocked = vi.mocked(api)
export const reply = <Body>(body: Body) => ({ code: '0', body })
/**
 * For a mocked call to reject with, as when no answer came back.
 */
export const noReply = new ServerFailure('', { isLost: true })

export const contest = (payload: CompetitionInfo['payload'] = {}): CompetitionInfo => ({
  type: 2,
  payload: { scheduleId: 88, eventMode: 2, ...payload },
})
export const trainings: CompetitionInfo = {
  type: 1,
  payload: { events: [{ id: 5, name: '限时训练', simpleName: '限时', duration: 2, pattern: 1 }] },
}
const timer = { exerciseMode: 'basic', calcType: 'timer' } as const
export const paper: PlayerQuestions = {
  questions: [1, 2, 3].map((questionId) => ({
    questionId,
    content: { number: 7 },
    metadata: { data: timer },
  })),
  duration: 10,
  pattern: 2,
}

export const listening: PlayerQuestions = {
  ...paper,
  questions: [
    {
      questionId: 1,
      content: { list: [1, 2] },
      metadata: { data: { exerciseMode: 'plminus', calcType: 'listenheartcal' } },
    },
  ],
}

/**
 * Fields of `record` replace whole defaults: a `consoleInfo` given there also discards `stage` and
 * the schedule id.
 */
export const poll = (stage = 'MONITORING', record: RecycleInfo = {}): RecycleInfo => ({
  scheduleIds: [88],
  competitionStarted: true,
  consoleInfo: { stage, description: { id: 88 } },
  playerInfo: { soundTestState: 'TESTED' },
  ...record,
})

interface Visit {
  info?: CompetitionInfo
  record?: Partial<CompetitionStatus>
  prepare?(store: Store): unknown
}

/** Enters the information screen, where the server tells what `info` says. */
export async function enter({ info = contest(), record = {}, prepare }: Visit = {}) {
  // Has to be set before the app runs, as the screen may ask while it is being set up.
  mocked.getCompetitionInfo.mockResolvedValue(reply(info))
  const app = runInApp(useInfo, {
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ id: 1 })
      store.SET_CACHEAUDIOSCHEDULEIDS([88])
      store.SET_AREACONFIG({ id: 9, soundPlatform: 'p', soundRole: 'r' })
      // Later sources win, so `record` can override the schedule that matches `contest` and
      // `poll`; `prepare` runs last and can change anything set here.
      Object.assign(store.competitionStatus, { scheduleId: 88, currentRound: '' }, record)
      prepare?.(store)
    },
  })
  await settle()
  return {
    ...app,
    screen: reactive(app.result),
    record: app.store.competitionStatus,
    path: () => app.router.currentRoute.value.path,
    // Puts a poll result straight into the store, without a request, and lets the screen react to
    // it.
    async hear(record: RecycleInfo) {
      app.store.recycleInfo = record
      await settle()
    },
  }
}

/**
 * Besides pending promises, this runs timers that are due now, without moving the clock.
 */
export async function settle() {
  await flushPromises()
  await vi.advanceTimersByTimeAsync(0)
}
export const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

/** A server that answers every call, and a clock that the test moves. */
export function prepareInfo() {
  beforeEach(() => {
    vi.useFakeTimers()
    // Clears the answers of the test before, so it must precede the ones set below.
    vi.resetAllMocks()
    vi.spyOn(console, 'error').mockImplementation(() => {})
    // An empty body for each call first; the calls after it replace that where a test needs
    // content.
    for (const call of Object.values(mocked)) call.mockResolvedValue(reply(undefined) as never)
    mocked.getPlayerQuestions.mockResolvedValue(reply(paper))
    mocked.getAudiosInfo.mockResolvedValue(reply({ events: [] }))
    mocked.getCosCredentials.mockResolvedValue(reply({ bucket: 'b', region: 'r' } as never))
    mocked.getCompetitionArea.mockResolvedValue(
      reply({ id: 9, soundPlatform: 'p', soundRole: 'r' }),
    )
  })
  afterEach(async () => {
    vi.useRealTimers()
    // The screen fetches practice modes ahead.
    await vi.dynamicImportSettled()
  })
}
