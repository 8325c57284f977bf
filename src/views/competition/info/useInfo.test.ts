import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import * as api from '@/api/competition'
import type { CompetitionInfo, PlayerQuestions, RecycleInfo } from '@/api/competition/types'
import type { useCompetitionStore } from '@/store/competition'
import type { CompetitionStatus } from '@/store/competition/status'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { useInfo } from './useInfo'

vi.mock('@/api/competition')
vi.mock('@/utils/toast')

type Store = ReturnType<typeof useCompetitionStore>

const mocked = vi.mocked(api)
const reply = <Body>(body: Body) => ({ code: '0', body })
const noReply = new ServerFailure('', { isLost: true })

const contest = (payload: CompetitionInfo['payload'] = {}): CompetitionInfo => ({
  type: 2,
  payload: { scheduleId: 88, eventMode: 2, ...payload },
})
const trainings: CompetitionInfo = {
  type: 1,
  payload: { events: [{ id: 5, name: '限时训练', simpleName: '限时', duration: 2, pattern: 1 }] },
}
const timer = { exerciseMode: 'basic', calcType: 'timer' } as const
const paper: PlayerQuestions = {
  questions: [1, 2, 3].map((questionId) => ({
    questionId,
    content: { number: 7 },
    metadata: { data: timer },
  })),
  duration: 10,
  pattern: 2,
}

const listening: PlayerQuestions = {
  ...paper,
  questions: [
    {
      questionId: 1,
      content: { list: [1, 2] },
      metadata: { data: { exerciseMode: 'plminus', calcType: 'listenheartcal' } },
    },
  ],
}

const poll = (stage = 'MONITORING', record: RecycleInfo = {}): RecycleInfo => ({
  scheduleIds: [88],
  competitionStarted: true,
  consoleInfo: { stage, description: { id: 88 } },
  playerInfo: { soundTestState: 'TESTED' },
  ...record,
})
const inRound = (currentRound: number, roundOut = false) =>
  poll('MONITORING', { roundInfo: { currentRound }, playerInfo: { roundOut } })

interface Visit {
  info?: CompetitionInfo
  record?: Partial<CompetitionStatus>
  prepare?(store: Store): unknown
}

/** Enters the information screen, where the server tells what `info` says. */
async function enter({ info = contest(), record = {}, prepare }: Visit = {}) {
  mocked.getCompetitionInfo.mockResolvedValue(reply(info))
  const app = runInApp(useInfo, {
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ id: 1 })
      store.SET_CACHEAUDIOSCHEDULEIDS([88])
      store.SET_AREACONFIG({ id: 9, soundPlatform: 'p', soundRole: 'r' })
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
    async hear(record: RecycleInfo) {
      app.store.recycleInfo = record
      await settle()
    },
  }
}

async function settle() {
  await flushPromises()
  await vi.advanceTimersByTimeAsync(0)
}
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  for (const call of Object.values(mocked)) call.mockResolvedValue(reply(undefined) as never)
  mocked.getPlayerQuestions.mockResolvedValue(reply(paper))
  mocked.getAudiosInfo.mockResolvedValue(reply({ events: [] }))
  mocked.getCosCredentials.mockResolvedValue(reply({ bucket: 'b', region: 'r' } as never))
  mocked.getCompetitionArea.mockResolvedValue(reply({ id: 9, soundPlatform: 'p', soundRole: 'r' }))
})
afterEach(() => vi.useRealTimers())

describe('the sound test', () => {
  it('sounds once a visit, and ends although the server is out of reach', async () => {
    const { screen, store, hear } = await enter()
    const sound = vi.spyOn(store.AC, 'sound').mockResolvedValue(true)
    const untested = poll('CHECKING', { playerInfo: { soundTestState: 'UNTESTED' } })
    await hear(untested)
    await pass(2)
    await hear({ ...untested })
    await pass(2)
    expect(sound.mock.calls).toEqual([['test']])
    expect(screen.page).toBe('testSound')

    mocked.soundTested.mockRejectedValue(noReply)
    await screen.soundTestHandle()
    expect(screen.page).toBe('main')
  })
})

describe('the countdown', () => {
  it('leads into the paper, signed in or not', async () => {
    const { screen, record, hear, path } = await enter()
    await hear(poll())
    expect([screen.page, screen.left, record.status]).toEqual(['sign', 60, 1])
    await pass(30)
    await hear(poll())
    expect(screen.left).toBe(30)
    await pass(30)
    expect([path(), record.status]).toEqual(['/competition/play', 3])
  })

  it.each([
    ['there are no questions', []],
    ['no question can be asked', paper.questions.map((row) => ({ ...row, content: null }))],
  ])('begins again after a while when %s', async (_, questions) => {
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, questions }))
    const { screen, record, hear, path } = await enter()
    await hear(poll())
    await pass(60)
    expect(toast).toHaveBeenCalledWith('error', '题目未下载成功')
    expect([record.status, screen.left]).toEqual([2, 0])
    await hear(poll())
    expect(screen.left).toBe(0)
    await pass(5)
    await hear(poll())
    expect([record.status, screen.left, path()]).toEqual([2, 60, '/'])
  })

  it('does not begin a paper of a contest that is over, nor after the screen is left', async () => {
    const over = await enter()
    await over.hear(poll())
    await over.hear(poll('GROUPING'))
    await pass(60)
    expect([over.record.status, over.path(), over.screen.page]).toEqual([8, '/', 'main'])

    const left = await enter()
    await left.hear(poll())
    left.wrapper.unmount()
    await pass(60)
    expect([left.record.status, left.path()]).toEqual([1, '/'])
  })

  it('gives way to the trainings when the contest is called off', async () => {
    const { screen, hear } = await enter()
    await hear(poll())
    mocked.getCompetitionInfo.mockResolvedValue(reply(trainings))
    await hear({ scheduleIds: [] })
    expect(screen.page).toBe('main')
    await pass(60)
    expect(toast).not.toHaveBeenCalled()
  })

  it('asks for a sign-in to every schedule', async () => {
    const { screen, hear } = await enter()
    await hear(poll())
    await screen.signInHandle()
    expect(screen.hasSignedIn).toBe(true)
    await pass(65)
    await hear(
      poll('MONITORING', { consoleInfo: { stage: 'MONITORING', description: { id: 89 } } }),
    )
    expect([screen.left, screen.hasSignedIn]).toEqual([60, false])
  })
})

describe('the speech of the day', () => {
  const speech = (count: number) =>
    Array.from({ length: count }, (_, index) => ({
      text: `${index}`,
      options: { speed: 1 },
      key: `${index}.mp3`,
    }))

  /** Enters with nothing downloaded, before a paper that is heard. */
  async function enterFresh(count: number, questions: PlayerQuestions = listening) {
    mocked.getAudiosInfo.mockResolvedValue(reply({ events: [{ ttsList: speech(count) }] }))
    mocked.getPlayerQuestions.mockResolvedValue(reply(questions))
    const app = await enter({ prepare: (store) => store.SET_CACHEAUDIOSCHEDULEIDS([]) })
    return { ...app, load: vi.spyOn(app.store.AC, 'importCosAudioRes') }
  }

  it('holds the countdown back until it is there', async () => {
    const { screen, store, hear, load } = await enterFresh(12)
    let finish = () => {}
    load.mockImplementation((_, report) => {
      report(5, 12)
      return new Promise((resolve) => (finish = resolve))
    })
    await hear(poll())
    expect(load.mock.calls[0][0]).toContainEqual({ name: '3:1', src: '3.mp3' })
    expect([screen.page, screen.progress, screen.nodownloadCount]).toEqual(['downloading', 42, 7])

    finish()
    await settle()
    expect(store.cacheAudioScheduleIds).toEqual([88])
    expect(mocked.soundDownloaded).toHaveBeenCalledOnce()
    await hear(poll())
    await pass(3)
    expect([screen.page, screen.left]).toEqual(['sign', 57])
  })

  it('takes an event without a list for one without speech', async () => {
    const { screen, store, hear, load } = await enterFresh(0)
    mocked.getAudiosInfo.mockResolvedValue(reply({ events: [{ ttsList: null }, {}] }))
    await hear(poll())
    expect([load.mock.calls.length, screen.downloadfail]).toEqual([0, false])
    expect(store.cacheAudioScheduleIds).toEqual([88])
  })

  it('holds back no written paper, and nothing once no more of it comes', async () => {
    const written = await enterFresh(1, paper)
    written.load.mockReturnValue(new Promise(() => {}))
    await written.hear(poll())
    expect(written.screen.page).toBe('sign')

    const { screen, hear, load, wrapper } = await enterFresh(3)
    load.mockImplementation((_, report) => {
      setTimeout(report, 9000, 1, 3)
      return new Promise(() => {})
    })
    await hear(poll())
    await pass(18)
    await hear(poll())
    expect(screen.page).toBe('downloading')
    await pass(1)
    await hear(poll())
    expect(screen.page).toBe('sign')

    wrapper.unmount()
    expect(load.mock.lastCall?.[2]?.aborted).toBe(true)
  })

  it('is tried twice, then at a tap, and the contest goes on without it', async () => {
    const { screen, store, hear, load, path } = await enterFresh(1)
    load.mockRejectedValue(new Error('列表未全部缓存成功'))
    await hear(poll())
    expect([screen.page, screen.showsFailure]).toEqual(['main', false])
    for (let count = 0; count < 3; count++) await hear(poll())
    expect(load).toHaveBeenCalledTimes(2)
    expect([screen.page, screen.showsFailure, screen.nodownloadCount]).toEqual(['sign', true, 1])

    screen.continueHandle()
    expect([path(), screen.showsFailure]).toEqual(['/', false])
    screen.redoDownloadHandle()
    await settle()
    expect([load.mock.calls.length, screen.showsFailure]).toEqual([3, true])

    load.mockResolvedValue()
    screen.redoDownloadHandle()
    await settle()
    expect([screen.showsFailure, store.cacheAudioScheduleIds]).toEqual([false, [88]])
    await pass(60)
    expect(path()).toBe('/competition/play')
  })
})

describe('a paper that the server holds as begun', () => {
  const begun = contest({ paperState: 'ANSWERING' })

  it('is not begun anew by a device that knows nothing of it, though the server refuses', async () => {
    mocked.getPlayerQuestions.mockRejectedValueOnce(new ServerFailure('忙', { code: '500' }))
    const { record, hear, path } = await enter({ info: begun })
    expect(path()).toBe('/')
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, lastAnsweredIndex: 1 }))
    await hear(poll())
    expect([path(), record.lastAnsweredIndex]).toEqual(['/competition/play', 1])
  })

  it.each([
    ['no reply comes', () => mocked.getPlayerQuestions.mockRejectedValueOnce(noReply)],
    [
      'the server has no questions yet',
      () => mocked.getPlayerQuestions.mockResolvedValueOnce(reply({ ...paper, questions: [] })),
    ],
  ])('goes on from the server’s reply, not from older data while %s', async (_, fail) => {
    fail()
    mocked.getCompetitionArea.mockRejectedValue(noReply)
    const { record, hear, path } = await enter({
      info: begun,
      record: { status: 3, questions: { '88-': paper.questions } },
    })
    expect(path()).toBe('/')

    const current = { ...paper, pattern: 1 as const, answerDuration: 150, lastAnsweredIndex: 1 }
    mocked.getPlayerQuestions.mockResolvedValue(reply(current))
    await hear(poll())
    expect(path()).toBe('/competition/play')
    expect(record).toMatchObject({ remainDuration: 7.5, lastAnsweredIndex: 1, status: 3 })
  })

  it('gives no time back to a device that knows of more than the server', async () => {
    const current = { ...paper, pattern: 1 as const, answerDuration: 150, lastAnsweredIndex: 1 }
    mocked.getPlayerQuestions.mockResolvedValue(reply(current))
    const { record } = await enter({ info: begun, record: { gameTime: 240 } })
    expect(record).toMatchObject({ remainDuration: 6, gameTime: 240 })
  })

  it('is taken up without recordings that do not come', async () => {
    mocked.getPlayerQuestions.mockResolvedValue(reply(listening))
    mocked.getAudiosInfo.mockReturnValue(new Promise(() => {}))
    const { path } = await enter({ info: begun })
    await pass(9)
    expect(path()).toBe('/')
    await pass(1)
    expect(path()).toBe('/competition/play')
  })

  it('is not taken up once the contest has ended, whatever the server holds', async () => {
    mocked.getPlayerQuestions.mockRejectedValueOnce(noReply)
    const inVain = await enter({ info: begun })
    await inVain.hear(poll('END'))
    expect([inVain.path(), inVain.record.status]).toEqual(['/', 8])

    const late = await enter({
      info: begun,
      prepare: (store) => {
        store.recycleInfo = poll('END')
      },
    })
    expect(late.path()).toBe('/')
  })

  it('waits for the information before it opens what the device remembers', async () => {
    let answer = () => {}
    const { hear, path } = await enter({
      record: { status: 3, questions: { '88-': paper.questions } },
      prepare: () =>
        mocked.getCompetitionInfo.mockReturnValue(
          new Promise((resolve) => (answer = () => resolve(reply(contest())))),
        ),
    })
    await hear(poll())
    expect(path()).toBe('/')
    answer()
    await settle()
    await hear(poll())
    expect(path()).toBe('/competition/play')
  })

  it.each([
    ['ended on this device', { endedPaper: '88-', status: 4 as const }, paper],
    ['answered to its last question', {}, { ...paper, lastAnsweredIndex: 2 }],
    ['out of time', {}, { ...paper, pattern: 1 as const, answerDuration: 600 }],
  ])('is ended, not played again, when it is %s', async (_, record, questions) => {
    mocked.getPlayerQuestions.mockResolvedValue(reply(questions))
    const app = await enter({ info: begun, record })
    await app.hear(poll())
    expect(mocked.finishAnswering).toHaveBeenCalledWith({ scheduleId: 88 })
    expect([app.path(), app.screen.page]).toEqual(['/', 'waiting'])
  })
})

describe('a paper that was handed in, and not on this device,', () => {
  it.each([
    ['is not played again', 1, ['/', 'waiting']],
    ['leaves the next round open', null, ['/', 'sign']],
  ])('%s', async (_, lastAnsweredIndex, outcome) => {
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, lastAnsweredIndex }))
    const app = await enter({ info: contest({ paperState: 'FINISHED' }) })
    await app.hear(poll())
    expect([app.path(), app.screen.page]).toEqual(outcome)
  })
})

describe('while the polls name one schedule and the information another', () => {
  const ofNext = contest({ scheduleId: 89, paperState: 'NOT_START' })
  const nextPrepared = poll('CHECKING', {
    scheduleIds: [88, 89],
    competitionStarted: false,
    consoleInfo: { stage: 'CHECKING', description: { id: 89 } },
  })
  const begun = { status: 3 as const, questions: { '88-': paper.questions } }

  it.each([
    ['polls', ofNext, poll()],
    ['information', contest({ paperState: 'NOT_START' }), nextPrepared],
    ['device', ofNext, nextPrepared],
  ])('an open paper goes on that only the %s knows of', async (_, info, record) => {
    const { hear, path, ...app } = await enter({ info, record: begun })
    await hear(record)
    expect([path(), app.record.scheduleId]).toEqual(['/competition/play', 88])
  })

  it('another device goes on where the first one has stopped', async () => {
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, lastAnsweredIndex: 1 }))
    const { record, hear, path } = await enter({ info: ofNext, record: { scheduleId: '' } })
    await hear(poll())
    expect(path()).toBe('/competition/play')
    expect(record).toMatchObject({ scheduleId: 88, status: 3, lastAnsweredIndex: 1 })
  })

  it('a paper that nobody has begun is counted down to', async () => {
    const { screen, hear } = await enter({ info: ofNext, record: { scheduleId: '' } })
    await hear(poll())
    expect(screen.left).toBe(60)
    expect(mocked.getPlayerQuestions.mock.calls).toEqual([[88, '', true]])
  })

  it('a paper that is over stays over', async () => {
    const ended = { status: 4 as const, endedPaper: '88-' }
    const { screen, hear, path } = await enter({ info: ofNext, record: ended })
    for (let minute = 0; minute < 3; minute++) {
      await hear(poll())
      await pass(60)
    }
    expect([path(), screen.page]).toEqual(['/', 'waiting'])
  })

  it('the state of one paper neither opens nor ends another', async () => {
    const info = contest({ scheduleId: 89, paperState: 'FINISHED' })
    const { record, screen, hear } = await enter({ info })
    await hear(poll())
    expect([screen.page, record.scheduleId]).toEqual(['sign', 88])
    expect(mocked.finishAnswering).not.toHaveBeenCalled()
  })
})

describe('between two rounds', () => {
  const rounds = contest({ eventMode: 3 })
  const firstRoundEnded = { status: 4 as const, currentRound: 1, endedPaper: '88-1' }

  it.each([
    ['a qualified player goes on', inRound(2), ['/competition/play', 3]],
    ['the others wait', inRound(1), ['/', 4]],
    ['a player who is out is told', inRound(2, true), ['/', 7]],
  ])('%s', async (_, record, outcome) => {
    const app = await enter({ info: rounds, record: firstRoundEnded })
    await app.hear(record)
    expect([app.path(), app.record.status]).toEqual(outcome)
  })
})

it('shows the result that comes with the end, and none that comes later', async () => {
  const result = { scheduleName: '定题赛' }
  mocked.eventResult.mockResolvedValue(reply(result))
  const published = poll('END')
  published.consoleInfo!.resultPublished = true

  const late = await enter()
  await late.hear(poll('END'))
  await late.hear(published)
  expect([late.screen.page, late.record.status]).toEqual(['main', 8])

  const { screen, record, hear } = await enter()
  await hear(published)
  expect([screen.page, record.status, screen.eventResultData]).toEqual(['reportCard', 9, result])
  screen.reportCardBackHandle()
  expect(screen.page).toBe('main')
})

describe('without information', () => {
  const enterInVain = (failure: ServerFailure) =>
    enter({ prepare: () => mocked.getCompetitionInfo.mockRejectedValue(failure) })

  it.each([
    ['refuses', new ServerFailure('系统繁忙', { code: '500' })],
    ['gives no answer', noReply],
  ])('asks again after growing pauses while the server %s', async (_, failure) => {
    const { store, screen, hear, showLogin } = await enterInVain(failure)
    const calls: number[] = []
    for (let second = 0; second < 30; second++) {
      await hear({ scheduleIds: [] })
      calls.push(mocked.getCompetitionInfo.mock.calls.length)
      await pass(1)
    }
    const asked = calls.flatMap((count, second) => (count > calls[second - 1] ? second : []))
    expect(asked).toEqual([1, 3, 7, 15, 25])
    expect([store.token, showLogin.mock.calls.length, screen.isHeldUp]).toEqual(['token', 0, true])

    mocked.getCompetitionInfo.mockResolvedValue(reply(trainings))
    await pass(10)
    expect([screen.info, screen.isHeldUp]).toEqual([trainings, false])
  })

  it('asks at once when the polls get through again', async () => {
    const { store, screen } = await enterInVain(noReply)
    store.hasContact = false
    await pass(8)
    mocked.getCompetitionInfo.mockResolvedValue(reply(contest()))
    store.hasContact = true
    await settle()
    expect([screen.isContestDay, screen.isHeldUp]).toEqual([true, false])
  })

  it('asks no more for a player who is known, or who has been signed out', async () => {
    const known = await enterInVain(new ServerFailure('', { code: '100405' }))
    expect([known.screen.isInformed, known.screen.isHeldUp]).toEqual([true, false])
    const signedOut = enter({
      prepare: (store) =>
        mocked.getCompetitionInfo.mockImplementation(() => {
          store.LOGOUT()
          return Promise.reject(new ServerFailure('', { told: true }))
        }),
    })
    expect((await signedOut).screen.isHeldUp).toBe(false)
    mocked.getCompetitionInfo.mockClear()
    await pass(60)
    expect(mocked.getCompetitionInfo).not.toHaveBeenCalled()
  })
})

describe('a training', () => {
  it('starts with its questions, also where nothing is read aloud', async () => {
    mocked.getTrainQuestions.mockResolvedValue(reply([{ questionId: 9 }, ...paper.questions]))
    mocked.getTrainAudios.mockResolvedValue(reply({ ttsList: null }))
    const { screen, store, record, path } = await enter({ info: trainings })
    void screen.clickHandle(trainings.payload.events![0])
    await pass(0.1)
    expect(path()).toBe('/competition/play')
    expect(record).toMatchObject({ competitionName: '限时', remainDuration: 2, pattern: 1 })
    expect(store.trainStatus).toMatchObject({ questions: paper.questions, trainCacheTts: [] })
  })

  it('finds out that the recordings on the device are in an old voice', async () => {
    const { screen, store } = await enter({ info: trainings })
    const start = () => screen.clickHandle(trainings.payload.events![0])
    await start()
    expect(store.cacheAudioScheduleIds).toEqual([88])
    const newVoice = { id: 9, soundPlatform: 'p', soundRole: 'another' }
    mocked.getCompetitionArea.mockResolvedValue(reply(newVoice))
    await start()
    expect(store.cacheAudioScheduleIds).toEqual([])
  })

  it('gives way to a contest that begins while it is fetched', async () => {
    mocked.getTrainQuestions.mockResolvedValue(reply(paper.questions))
    mocked.getTrainAudios.mockResolvedValue(reply({ ttsList: [] }))
    const { screen, hear, path } = await enter({ info: trainings })
    void screen.clickHandle(trainings.payload.events![0])
    await hear(poll())
    await pass(1)
    expect([path(), screen.page]).toEqual(['/', 'sign'])
  })

  it('does not start without questions', async () => {
    mocked.getTrainQuestions.mockResolvedValue(reply([]))
    const { screen, store, path } = await enter({ info: trainings })
    void screen.clickHandle(trainings.payload.events![0])
    await pass(1)
    expect(toast).toHaveBeenCalledWith('warning', '该项目没有设置题目')
    expect([path(), store.isLoading]).toEqual(['/', false])
  })
})
