/*
 * Plays contest situations through the information screen against mocked server calls and checks
 * where the player ends up. A case first sets the replies, then enters with given contest
 * information and a given device record, and mostly goes on by passing in poll records.
 * useProgressControl watches those records and moves the route, the page and the stored status,
 * which the expectations read. Replies to the opening requests must be set before entering,
 * because mounting the screen already asks the server.
 */
import { promiseTimeout } from '@vueuse/core'
import { describe, expect, it, vi } from 'vitest'
import {
  contest,
  enter,
  listening,
  mocked,
  noReply,
  paper,
  pass,
  poll,
  prepareInfo,
  reply,
  settle,
} from '@/testing/infoScreen'
import { ServerFailure } from '@/utils/serverFailure'

// Vitest hoists this call above the imports, so the screen's own modules receive the mocked
// functions too.
vi.mock('@/api/competition')
vi.mock('@/utils/toast')

prepareInfo()

/**
 * The round becomes part of the paper key, so a higher number makes another paper current.
 */
const inRound = (currentRound: number, roundOut = false) =>
  poll('MONITORING', { roundInfo: { currentRound }, playerInfo: { roundOut } })

describe('a paper that the server holds as begun', () => {
  const begun = contest({ paperState: 'ANSWERING' })

  it('is not begun anew by a device that knows nothing of it, though the server refuses', async () => {
    // Only the first request is refused. The poll after it must bring the server's position, index
    // 1, into the record; a fresh start would lose it.
    mocked.getPlayerQuestions.mockRejectedValueOnce(new ServerFailure('忙', { code: '500' }))
    const { record, hear, path } = await enter({ info: begun })
    expect(path()).toBe('/')
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, lastAnsweredIndex: 1 }))
    await hear(poll())
    expect([path(), record.lastAnsweredIndex]).toEqual(['/competition/play', 1])
  })

  // The failures are functions so that each mock is set up when its case runs, not when the table
  // is built.
  it.each([
    ['no reply comes', () => mocked.getPlayerQuestions.mockRejectedValueOnce(noReply)],
    [
      'the server has no questions yet',
      () => mocked.getPlayerQuestions.mockResolvedValueOnce(reply({ ...paper, questions: [] })),
    ],
  ])('goes on from the server’s reply, not from older data while %s', async (_, fail) => {
    fail()
    mocked.getCompetitionArea.mockRejectedValue(noReply)
    // The device holds status 3 and the questions, enough to open the paper by itself, yet the
    // path must stay at the start until the server has replied.
    const { record, hear, path } = await enter({
      info: begun,
      record: { status: 3, questions: { '88-': paper.questions } },
    })
    expect(path()).toBe('/')

    // The paper lasts 600 seconds; 150 of them are used, so 450 seconds or 7.5 minutes must
    // remain.
    const current = { ...paper, pattern: 1 as const, answerDuration: 150, lastAnsweredIndex: 1 }
    mocked.getPlayerQuestions.mockResolvedValue(reply(current))
    await hear(poll())
    expect(path()).toBe('/competition/play')
    expect(record).toMatchObject({ remainDuration: 7.5, lastAnsweredIndex: 1, status: 3 })
  })

  it.each([
    ['of more than the server', 'ANSWERING', { lastAnsweredIndex: 1 }],
    ['alone that it has begun', 'NOT_START', {}],
  ])('gives no time back to a device that knows %s', async (_, paperState, answered) => {
    // The server counts 150 seconds used and the device 240. The device's count must win: 600 -
    // 240 = 360 seconds, which is 6 minutes.
    const current = { ...paper, pattern: 1 as const, answerDuration: 150, ...answered }
    mocked.getPlayerQuestions.mockResolvedValue(reply(current))
    const info = contest({ paperState })
    const { record, hear, path } = await enter({ info, record: { status: 3, gameTime: 240 } })
    await hear(poll())
    expect(path()).toBe('/competition/play')
    expect(record).toMatchObject({ remainDuration: 6, gameTime: 240 })
  })

  it('is taken up without recordings that do not come', async () => {
    mocked.getPlayerQuestions.mockResolvedValue(reply(listening))
    // This promise never settles, so only a time limit can let the paper open. It is still closed
    // after nine seconds and open after ten.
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
      // Here the end is already in the store instead of arriving through a poll. The watcher on
      // poll records is not immediate and would not react to a record that was there before it.
      prepare: (store) => {
        store.recycleInfo = poll('END')
      },
    })
    expect(late.path()).toBe('/')
  })

  it('waits for the information before it opens what the device remembers', async () => {
    // Holds back the contest information until the test calls answer. Until then play() returns
    // early even though the questions are there, and the next poll opens the paper.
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

  // Three separate reasons to end a paper that the server still holds as being answered. Index 2
  // is the last question, whereas index 1 in the cases above still goes on.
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
  // The finished state does not decide alone. An answered index of 1 leads to waiting, while null
  // and -1 leave the way to signing in open.
  it.each([
    ['is not played again', 1, ['/', 'waiting']],
    ['leaves the next round open', null, ['/', 'sign']],
    ['leaves open what was never begun', -1, ['/', 'sign']],
  ])('%s', async (_, lastAnsweredIndex, outcome) => {
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, lastAnsweredIndex }))
    const app = await enter({ info: contest({ paperState: 'FINISHED' }) })
    await app.hear(poll())
    expect([app.path(), app.screen.page]).toEqual(outcome)
  })
})

describe('while the polls name one schedule and the information another', () => {
  const ofNext = contest({ scheduleId: 89, paperState: 'NOT_START' })
  // Names both schedules but describes 89 as the one being prepared, so it could draw the player
  // away from an open paper of 88.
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
    // With the schedule id emptied, the device knows no paper. The poll supplies 88, and since the
    // information speaks of 89, the questions are looked up through the resume.
    const { record, hear, path } = await enter({ info: ofNext, record: { scheduleId: '' } })
    await hear(poll())
    expect(path()).toBe('/competition/play')
    expect(record).toMatchObject({ scheduleId: 88, status: 3, lastAnsweredIndex: 1 })
  })

  it('a paper that nobody has begun is counted down to, however late the server says so', async () => {
    // The reply takes five seconds, but the minute counts from the poll that ordered it, so 55
    // seconds are left and not 60. The single call shows that the looked-up questions are used
    // without asking again.
    mocked.getPlayerQuestions.mockImplementation(async () => {
      await promiseTimeout(5000)
      return reply(paper)
    })
    const { screen, hear } = await enter({ info: ofNext, record: { scheduleId: '' } })
    await hear(poll())
    await pass(5)
    expect(screen.left).toBe(55)
    expect(mocked.getPlayerQuestions.mock.calls).toEqual([[88, '', true]])
  })

  it('a paper that is over stays over', async () => {
    const ended = { status: 4 as const, endedPaper: '88-' }
    const { screen, hear, path } = await enter({ info: ofNext, record: ended })
    // Repeats the poll for three minutes, longer than the last minute before a paper, so that a
    // countdown begun by mistake would have run out.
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
  // The ended paper is keyed by schedule and round. Round 2 makes the key 88-2, which is still
  // open, while round 1 keeps matching 88-1 and the player waits.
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

  // The end arrives without a result, which settles status 8. The published record that follows
  // must change neither page nor status.
  const late = await enter()
  await late.hear(poll('END'))
  await late.hear(published)
  expect([late.screen.page, late.record.status]).toEqual(['main', 8])

  const { screen, record, hear } = await enter()
  // Here the first record brings both the end and the result, so the report card opens and the
  // status moves on to 9. Going back leads to the main page because the schedule is not marked as
  // over.
  await hear(published)
  expect([screen.page, record.status, screen.eventResultData]).toEqual(['reportCard', 9, result])
  screen.reportCardBackHandle()
  expect(screen.page).toBe('main')
})
