/*
 * Plays poll records, server replies and passing time against the screen on which a player waits,
 * and checks the page shown, the seconds left, the record and the route. A test enters the screen,
 * feeds it records with `hear` and moves time with `pass`; replies come from the mocked API and
 * have to be set before the step that asks for them. What is needed during entering itself goes
 * into `prepare`. The groups follow the player's way: sound test, countdown, download of the
 * speech, missing information and trainings.
 */
import { promiseTimeout } from '@vueuse/core'
import { describe, expect, it, vi } from 'vitest'
import type { PlayerQuestions, RecycleInfo } from '@/api/competition/types'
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
  trainings,
} from '@/testing/infoScreen'
import { leave } from '@/testing/homeKey'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'

vi.mock('@/api/competition')
vi.mock('@/utils/toast')

prepareInfo()

describe('the sound test', () => {
  it('sounds once a visit, and ends although the server is out of reach', async () => {
    const { screen, store, hear } = await enter()
    const sound = vi.spyOn(store.AC, 'sound').mockResolvedValue(true)
    const untested = poll('CHECKING', { playerInfo: { soundTestState: 'UNTESTED' } })
    await hear(untested)
    await pass(2)
    // A copy has the same content but is a new object, so it also counts as a new record where
    // records are compared by reference. The sound must still not play twice.
    await hear({ ...untested })
    await pass(2)
    expect(sound.mock.calls).toEqual([['test']])
    expect(screen.page).toBe('testSound')

    // The report of the test is lost, so the polls go on saying UNTESTED. The player is let
    // through all the same and is not sent back by the next record.
    mocked.soundTested.mockRejectedValue(noReply)
    await screen.soundTestHandle()
    expect(screen.page).toBe('main')
    await hear({ ...untested })
    expect(screen.page).toBe('main')

    // Once the server takes the report, its word counts again: if it still says UNTESTED after
    // that, the test page returns.
    mocked.soundTested.mockResolvedValue(reply(undefined))
    await hear({ ...untested })
    await hear({ ...untested })
    expect(screen.page).toBe('testSound')
  })

  it('does not cover the results of a day that is over', async () => {
    mocked.eventsForToday.mockResolvedValue(reply([]))
    // An ended day without a schedule id is what makes the whole day count as over. The untested
    // sound in the record must not replace that page.
    const over = contest({ scheduleId: undefined, ended: true })
    const { screen, hear } = await enter({ info: over })
    await hear(poll('END', { playerInfo: { soundTestState: 'UNTESTED' } }))
    expect(screen.page).toBe('over')
  })
})

describe('the countdown', () => {
  it('leads into the paper, signed in or not', async () => {
    const { screen, record, hear, path } = await enter()
    await hear(poll())
    // The countdown starts with the first record, without a tap on sign-in. Later records only
    // find it running: after 30 s it stands at 30, not at 60 again.
    expect([screen.page, screen.left, record.status]).toEqual(['sign', 60, 1])
    await pass(30)
    await hear(poll())
    expect(screen.left).toBe(30)
    await pass(30)
    expect([path(), record.status]).toEqual(['/competition/play', 3])
  })

  // A list whose rows all lack content is as useless as an empty one, so both have to fail in the
  // same way.
  it.each([
    ['there are no questions', []],
    ['no question can be asked', paper.questions.map((row) => ({ ...row, content: null }))],
  ])('begins again after a while when %s', async (_, questions) => {
    mocked.getPlayerQuestions.mockResolvedValue(reply({ ...paper, questions }))
    const { screen, record, hear, path } = await enter()
    await hear(poll())
    await pass(60)
    expect(toast).toHaveBeenCalledWith('error', '题目未下载成功')
    // The status falls back to 2, from which the countdown can still begin. The very next record
    // does not start it, which spares the player a loop of failures; after 5 s a record starts a
    // full 60 s.
    expect([record.status, screen.left]).toEqual([2, 0])
    await hear(poll())
    expect(screen.left).toBe(0)
    await pass(5)
    await hear(poll())
    expect([record.status, screen.left, path()]).toEqual([2, 60, '/'])
  })

  it('counts from its order, though the first request for the questions is lost', async () => {
    // Only the first request stays without a reply for good. Later ones get the usual questions,
    // so the paper can start on time, 60 s after the first record.
    mocked.getPlayerQuestions.mockReturnValueOnce(new Promise(() => {}))
    const { screen, hear, path } = await enter()
    await hear(poll())
    expect([screen.page, screen.left]).toEqual(['sign', 60])
    await pass(20)
    await hear(poll())
    expect(screen.left).toBe(40)
    await pass(40)
    expect(path()).toBe('/competition/play')
  })

  const inRound = (currentRound: number) => poll('MONITORING', { roundInfo: { currentRound } })

  // Each row gives the seconds since a countdown of 20 s began, the record heard and the seconds
  // expected. After 5 s, 15 are left. A start in the future, or 9000 s ago, can only come from a
  // wrong clock, and the full 20 s are given.
  it.each<[string, number, RecycleInfo, number]>([
    ['goes on after a restart', 5, poll(), 15],
    ['gains nothing by a clock that is put back', -30, poll(), 20],
    ['loses nothing by a clock that was wrong', 9000, poll(), 20],
    ['goes on when its round is named late', 5, inRound(1), 15],
  ])('%s', async (_, seconds, record, left) => {
    const countdown = { status: 1 as const, timeToStart: 20_000 }
    const countedDownAt = Date.now() - seconds * 1000
    const { screen, hear, path } = await enter({ record: { ...countdown, countedDownAt } })
    await hear(record)
    expect(screen.left).toBe(left)
    // Stops a tenth of a second short of the end, to show that the paper starts neither early nor
    // late.
    await pass(left - 0.1)
    expect(path()).toBe('/')
    await pass(0.1)
    expect(path()).toBe('/competition/play')
  })

  it('is one for each round', async () => {
    const countdown = { status: 1 as const, timeToStart: 20_000, countedDownAt: Date.now() }
    // This countdown belongs to round 1. The record names round 2, which gets its own 60 s instead
    // of the 20 s that were under way.
    const { screen, hear } = await enter({ record: { ...countdown, currentRound: 1 } })
    await hear(inRound(2))
    expect(screen.left).toBe(60)
  })

  it('goes on while the device sleeps', async () => {
    const { screen, hear, path } = await enter()
    await hear(poll())
    // The seconds left follow the clock, not the number of ticks: 45 s away leave 15 of 60. The
    // second absence runs past the end, and the paper opens on return.
    await leave(45, true)
    await pass(0)
    expect(screen.left).toBe(15)
    await leave(45, true)
    await pass(0)
    expect(path()).toBe('/competition/play')
  })

  it.each([
    ['counts for whoever comes late', true, 36],
    ['does not count for whoever waits for a server', false, 0],
  ])('is followed by time that %s', async (_, hasServer, gameTime) => {
    const countdown = { status: 1 as const, timeToStart: 20_000 }
    // The countdown of 20 s began 60 s ago, so it ran out 40 s before the player came. That
    // lateness is charged to the playing time unless the absence is excused.
    const countedDownAt = Date.now() - 60_000
    const { store, record, hear, path } = await enter({ record: { ...countdown, countedDownAt } })
    if (!hasServer) store.excuseAbsence()
    await hear(poll())
    await pass(0.01)
    expect(path()).toBe('/competition/play')
    // The play screen gives a second for getting ready.
    await pass(1)
    store.endAbsence()
    expect(record.gameTime).toBe(gameTime)
  })

  it('does not begin a paper of a contest that is over, nor after the screen is left', async () => {
    const over = await enter()
    await over.hear(poll())
    // The closing stage arrives during the countdown. The 60 s that follow would have opened the
    // paper, had the countdown not been dropped.
    await over.hear(poll('GROUPING'))
    await pass(60)
    expect([over.record.status, over.path(), over.screen.page]).toEqual([8, '/', 'main'])

    const left = await enter()
    await left.hear(poll())
    // Leaving the screen ends its countdown too, but the record keeps status 1, so that a later
    // visit can take it up.
    left.wrapper.unmount()
    await pass(60)
    expect([left.record.status, left.path()]).toEqual([1, '/'])
  })

  it('gives way to the trainings when the contest is called off', async () => {
    const { screen, hear } = await enter()
    await hear(poll())
    mocked.getCompetitionInfo.mockResolvedValue(reply(trainings))
    // `gateOf` answers a record without schedule ids with 'reload', and the information fetched
    // then lists trainings. The toast checked below would appear if the old countdown ran on and
    // found no questions.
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
    // Goes 5 s past the first countdown. The next record names schedule 89, which starts at 60 s
    // and must not inherit the sign-in to the one before.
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
    // The schedule is otherwise marked as having its speech on the device, and nothing would be
    // downloaded.
    const app = await enter({ prepare: (store) => store.SET_CACHEAUDIOSCHEDULEIDS([]) })
    // The spy exists only after entering and calls the real download until it is told otherwise. A
    // test therefore sets its behaviour before the first record is heard.
    return { ...app, load: vi.spyOn(app.store.AC, 'importCosAudioRes') }
  }

  it('holds the countdown back until it is there', async () => {
    const { screen, store, hear, load } = await enterFresh(12)
    let finish = () => {}
    // Reports 5 of 12 recordings, then stays open until `finish` is called. That makes 42 per
    // cent, rounded from 41.7, with 7 to go.
    load.mockImplementation((_, report) => {
      report(5, 12)
      return new Promise((resolve) => (finish = resolve))
    })
    await hear(poll())
    // A recording is filed under its text and its speed, here text 3 at speed 1.
    expect(load.mock.calls[0][0]).toContainEqual({ name: '3:1', src: '3.mp3' })
    expect([screen.page, screen.progress, screen.nodownloadCount]).toEqual(['downloading', 42, 7])

    finish()
    await settle()
    expect(store.cacheAudioScheduleIds).toEqual([88])
    expect(mocked.soundDownloaded).toHaveBeenCalledOnce()
    // The countdown begins with this record, not with the one that started the download, so 3 s
    // later 57 are left.
    await hear(poll())
    await pass(3)
    expect([screen.page, screen.left]).toEqual(['sign', 57])
  })

  it('takes an event without a list for one without speech', async () => {
    const { screen, store, hear, load } = await enterFresh(0)
    // The event has no list at all, rather than an empty one. Nothing is loaded, yet the schedule
    // is marked as complete, so that it cannot hold the countdown back.
    mocked.getAudiosInfo.mockResolvedValue(reply({ events: [{}] }))
    await hear(poll())
    expect([load.mock.calls.length, screen.downloadfail]).toEqual([0, false])
    expect(store.cacheAudioScheduleIds).toEqual([88])
  })

  it('holds back no written paper, and nothing once no more of it comes', async () => {
    const written = await enterFresh(1, paper)
    // This download never ends. A written paper does not need it, so the sign-in page appears at
    // once.
    written.load.mockReturnValue(new Promise(() => {}))
    await written.hear(poll())
    expect(written.screen.page).toBe('sign')

    const { screen, hear, load, wrapper } = await enterFresh(3)
    // One recording of three arrives after 9 s, then no more. The wait counts from the last
    // progress: at 18 s the screen still waits, and at 19 s it lets the player go on.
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
    // The third argument of the download is its abort signal. Leaving the screen has to stop a
    // download that would otherwise run on.
    expect(load.mock.lastCall?.[2]?.aborted).toBe(true)
  })

  // The questions take 5 s. Until they arrive the screen cannot tell whether the paper is heard. A
  // written one has then used 5 of its 60 s; one that is heard goes on waiting for its recordings.
  it.each([
    ['goes on while they come, for it is written', paper, ['sign', 55]],
    ['waits for the recordings', listening, ['downloading', 0]],
  ])('comes before late questions, whose last minute %s', async (_, questions, outcome) => {
    const { screen, hear, load } = await enterFresh(1)
    load.mockReturnValue(new Promise(() => {}))
    mocked.getPlayerQuestions.mockImplementation(async () => {
      await promiseTimeout(5000)
      return reply(questions)
    })
    await hear(poll())
    await pass(5)
    expect([screen.page, screen.left]).toEqual(outcome)
  })

  it('is tried twice, then at a tap, and the contest goes on without it', async () => {
    const { screen, store, hear, load, path } = await enterFresh(1)
    load.mockRejectedValue(new Error('列表未全部缓存成功'))
    await hear(poll())
    expect(screen.showsFailure).toBe(false)
    // Four records are heard in all, but only the first two start a download. After that the
    // failure is shown and only a tap tries again, while the countdown is already running.
    for (let count = 0; count < 3; count++) await hear(poll())
    expect(load).toHaveBeenCalledTimes(2)
    expect([screen.page, screen.showsFailure, screen.nodownloadCount]).toEqual(['sign', true, 1])

    // Going on merely hides the message; it does not open the paper early.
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

describe('without information', () => {
  // The failure is set while the app is prepared, because the screen asks for its information as
  // soon as it is entered.
  const enterInVain = (failure: ServerFailure) =>
    enter({ prepare: () => mocked.getCompetitionInfo.mockRejectedValue(failure) })

  it.each([
    ['refuses', new ServerFailure('系统繁忙', { code: '500' })],
    ['gives no answer', noReply],
  ])('asks again after growing pauses while the server %s', async (_, failure) => {
    const { store, screen, hear, showLogin } = await enterInVain(failure)
    const calls: number[] = []
    // A record that calls for a reload is heard every second, yet must not shorten the pauses.
    for (let second = 0; second < 30; second++) {
      await hear({ scheduleIds: [] })
      calls.push(mocked.getCompetitionInfo.mock.calls.length)
      await pass(1)
    }
    // Lists the seconds at which a new request had gone out. The first entry has none before it,
    // and a comparison with undefined is false, so second 0 is left out. The pauses are 1, 2, 4
    // and 8 s, then 10 s, the longest allowed.
    const asked = calls.flatMap((count, second) => (count > calls[second - 1] ? second : []))
    expect(asked).toEqual([1, 3, 7, 15, 25])
    expect([store.token, showLogin.mock.calls.length, screen.isHeldUp]).toEqual(['token', 0, true])

    mocked.getCompetitionInfo.mockResolvedValue(reply(trainings))
    // The last request went out at second 25 and the loop ended at 30, so the next one, at 35,
    // falls within these 10 s.
    await pass(10)
    expect([screen.info, screen.isHeldUp]).toEqual([trainings, false])
  })

  it('asks at once when the polls get through again', async () => {
    const { store, screen } = await enterInVain(noReply)
    // Restored contact triggers a request by itself. No time passes between the change and the
    // check, so the pause cannot simply have run out.
    store.hasContact = false
    await pass(8)
    mocked.getCompetitionInfo.mockResolvedValue(reply(contest()))
    store.hasContact = true
    await settle()
    expect([screen.isContestDay, screen.isHeldUp]).toEqual([true, false])
  })

  it('asks no more for a player who is known, or who has been signed out', async () => {
    // With this code the server knows the player but has no information. That counts as an answer,
    // so no further request is planned.
    const known = await enterInVain(new ServerFailure('', { code: '100405' }))
    expect([known.screen.isInformed, known.screen.isHeldUp]).toEqual([true, false])
    const signedOut = enter({
      prepare: (store) =>
        mocked.getCompetitionInfo.mockImplementation(() => {
          // The token has to be gone before the rejection is handled, since that is where the
          // screen decides whether to ask again.
          store.LOGOUT()
          return Promise.reject(new ServerFailure('', { told: true }))
        }),
    })
    expect((await signedOut).screen.isHeldUp).toBe(false)
    // Forgets the calls so far but keeps the failing reply, so a single further request within the
    // minute would show.
    mocked.getCompetitionInfo.mockClear()
    await pass(60)
    expect(mocked.getCompetitionInfo).not.toHaveBeenCalled()
  })
})

describe('a training', () => {
  it('starts with its questions, also where nothing is read aloud', async () => {
    // The first row has no content and cannot be asked; it must be missing from the questions that
    // are stored.
    mocked.getTrainQuestions.mockResolvedValue(reply([{ questionId: 9 }, ...paper.questions]))
    mocked.getTrainAudios.mockResolvedValue(reply({ ttsList: [] }))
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
    // The first start finds the voice unchanged and keeps the list of schedules whose speech is on
    // the device. The second finds another role, which makes those recordings useless.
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
    // The contest's record arrives while the training is still being fetched. The training must
    // neither open the play screen nor cover the sign-in page.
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
    // The loading state has to end here as well, or the player could not choose another training.
    expect([path(), store.isLoading]).toEqual(['/', false])
  })

  it('holds nobody before a slow server, and starts once what was chosen last', async () => {
    mocked.isSlow.mockReturnValue(false)
    // Each request leaves its resolver here, so the test decides which reply comes when.
    const replies: (() => void)[] = []
    mocked.getTrainQuestions.mockImplementation(
      () => new Promise((resolve) => replies.push(() => resolve(reply(paper.questions)))),
    )
    mocked.getTrainAudios.mockResolvedValue(reply({ ttsList: [] }))
    const { screen, store, record, path } = await enter({ info: trainings })
    const [event] = trainings.payload.events!
    void screen.clickHandle(event)
    await pass(10)
    // After 10 s the screen is released, though the request stays open and may still lead to a
    // start.
    expect([store.isLoading, screen.isStarting]).toEqual([false, false])
    expect(toast).toHaveBeenCalledWith('info', '网络有点慢，还在等服务器回答')

    await pass(1)
    void screen.clickHandle(event)
    await settle()
    // A second tap on the same training waits for the open request instead of sending another.
    expect([replies.length, screen.isStarting]).toEqual([1, true])
    await pass(10)

    void screen.clickHandle({ ...event, id: 6, simpleName: '另一个' })
    await settle()
    // This answers the training chosen first, which another choice has replaced, so nothing may
    // start. Only the reply to the latest choice opens the play screen.
    replies[0]()
    await pass(1)
    expect(path()).toBe('/')
    replies[1]()
    await pass(1)
    expect([path(), record.competitionName]).toEqual(['/competition/play', '另一个'])
  })
})
