/*
 * Puts the competition store through sequences of mutations and mocked server replies, and checks
 * the state that comes out and what reaches `localStorage`. A restart is a second call of
 * `start()`: the new store can know only what the first one left under `KEY`. Most tests about
 * time freeze or advance the clock themselves, so that the expected seconds are exact. The later
 * groups follow one paper through sign-outs, other players and slow servers, because the record
 * has to stay with its player and its clock has to go on fairly.
 */
import { createPinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import { settings } from '@/config/settings'
import { crypto } from '@/utils/crypto'
import { ServerFailure } from '@/utils/serverFailure'
import { useCompetitionStore } from '.'

vi.mock('@/api/competition')

/**
 * Has to be the key that the store itself uses, since tests both seed this entry before a start
 * and read it afterwards.
 */
const KEY = 'korvani-competition'
/**
 * Pinia keeps one store per instance, so only a fresh instance makes the setup run again and read
 * the storage.
 */
const start = () => useCompetitionStore(createPinia())
const saved = () => JSON.parse(localStorage.getItem(KEY) ?? '{}') as Record<string, unknown>
/**
 * Belongs to question 7 of schedule `s1`; tests that clear one schedule tell it from a copy under
 * `s2`.
 */
const answer = { answer: '1', start: '', end: '', questionId: '7', scheduleId: 's1' }

beforeEach(() => {
  localStorage.clear()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

describe('what survives a restart', () => {
  it('is there again after every mutation, and nothing else', () => {
    const store = start()
    store.SET_TOKEN('t')
    store.SET_SCHEDULEID('s1')
    store.SET_QUESTIONS({ scheduleId: 's1', round: '', questions: [{ questionId: 1 }] })
    store.SET_TRAIN_ANSWERS([answer])
    store.SET_KEYBOARDHEIGHT(300)

    const again = start()
    expect(again.token).toBe('t')
    // Questions are filed under schedule and round, joined by a hyphen. With an empty round the
    // key of `s1` is therefore `s1-`.
    expect(again.competitionStatus.questions).toEqual({ 's1-': [{ questionId: 1 }] })
    expect(again.trainAnswers).toEqual([answer])
    // 300 was set before the restart, but the height is not among the kept fields and begins at 0
    // again.
    expect(again.keyboardHeight).toBe(0)
    expect(saved()).not.toHaveProperty('AC')
  })

  it('keeps the first value of a field that an older version did not know', () => {
    // The stored part is laid over the initial state: `status` stays 3, the fields it lacks get
    // their first values, and a 7 where a list belongs gives way to an empty list.
    localStorage.setItem(KEY, JSON.stringify({ competitionStatus: { status: 3 }, accountList: 7 }))
    const { competitionStatus, accountList } = start()
    expect(competitionStatus).toMatchObject({ status: 3, lastAnsweredIndex: -1, questions: {} })
    expect(accountList).toEqual([])
  })

  it('passes over what is broken among the remembered accounts', () => {
    const account = { value: crypto.encrypt('a', crypto.key), password: '' }
    // Of these five entries only `account` is an object with a `value`. The others must be gone
    // before the next mutation works on the list, which then holds the kept account and the new
    // one.
    const accountList = [null, 'a', { password: '' }, account, {}]
    localStorage.setItem(KEY, JSON.stringify({ accountList }))
    const store = start()
    expect(store.accountList).toEqual([account])
    store.SET_ACCOUNTLIST({ account: crypto.encrypt('b', crypto.key), password: '' })
    expect(store.accountList).toHaveLength(2)
  })

  it('goes on with a contest although other parts of its record no longer fit', async () => {
    const questions = { '12-2': [{ questionId: 1 }] }
    // The first line holds what is needed to go on, the second what has the wrong type. The
    // questions are found only if schedule 12 and round '2' both survive, as they form the key
    // `12-2`.
    const competitionStatus = {
      ...{ scheduleId: 12, currentRound: '2', status: 3, lastAnsweredIndex: 4, questions },
      ...{ testSoundStatus: 'yes', gameTime: [90], competitionName: null },
    }
    const record = { competitionStatus, lastPlayerId: 7, token: 't', userInfo: [], locale: null }
    localStorage.setItem(KEY, JSON.stringify(record))
    const store = start()
    // The same id as `lastPlayerId`, so this sign-in counts as the return of the player to whom
    // the paper belongs.
    vi.mocked(api.getUserInfo).mockResolvedValue({ code: '0', body: { id: 7 } })
    vi.mocked(api.getFile).mockResolvedValue({ code: '0', body: [] })
    await store.getUserInfo()

    // Only these two go back to their first values. The `competitionName` of null is expected to
    // stay as it was stored.
    const mended = { testSoundStatus: false, gameTime: 0 }
    expect(store.competitionStatus).toMatchObject({ ...competitionStatus, ...mended })
    expect(store.paperRows()).toEqual([{ questionId: 1 }])
    expect(store.locale).toBe('zh_CN')
  })

  it('has no server that this build does not offer, and no token in the clear', () => {
    const [, hall] = settings.servers
    localStorage.setItem(
      KEY,
      JSON.stringify({ domain: `${hall.domain}/`, token: 'of an older version' }),
    )
    const store = start()
    expect(store.domain).toBe(hall.domain)
    expect(store.token).toBe('of an older version')
    // This address is not in `settings.servers`, so the next start falls back to the configured
    // one. The mutation also writes the entry anew, and from then on the token that was read as
    // plain text no longer appears in it.
    store.SET_DOMAIN('http://gone')
    expect(localStorage.getItem(KEY)).not.toContain(store.token)
    expect(start().domain).toBe(settings.competitionDomain)
  })

  it('starts afresh from a torn entry, and works on when the storage is full', () => {
    localStorage.setItem(KEY, '{"token":"t')
    const store = start()
    expect(store.token).toBe('')
    // `setItem` lives on the prototype, so it is replaced there. The mutation must still change
    // the state in memory when the write throws.
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError')
    })
    store.SET_TOKEN('held')
    expect(store.token).toBe('held')
  })
})

describe('the contest record', () => {
  it('takes a resume point for the round that it was stored for', () => {
    const store = start()
    store.SET_COMPETITION_CURRENTROUND(1)
    store.SET_COMPETITION_LASTANSWEREDINDEX(4)
    store.KEEP_TIME({ gameTime: 90, questionTime: 7 })
    // The number 1 and the text '1' name the same round, so the resume point stays. Round 2 is
    // another one and resets it to -1, with both times at 0.
    store.SET_COMPETITION_CURRENTROUND('1')
    expect(store.competitionStatus).toMatchObject({ lastAnsweredIndex: 4, gameTime: 90 })
    store.SET_COMPETITION_CURRENTROUND(2)
    const fresh = { lastAnsweredIndex: -1, gameTime: 0, questionTime: 0 }
    expect(store.competitionStatus).toMatchObject(fresh)
  })

  // The columns are the seconds between the last sight and the restart, then the expected times.
  // Closed while hidden, 30 seconds are added to both: 90 + 30 = 120 and 7 + 30 = 37. A gap of
  // 5000 seconds is taken for a corrected clock and adds nothing, and neither does time after the
  // app was last in view.
  it.each([
    ['closed in the background', 30, 120, 37],
    ['closed so long ago that its clock must have been put right', 5000, 90, 7],
    ['closed while it was seen', undefined, 90, 7],
  ])('of an app that was %s', (_, hidden, gameTime, questionTime) => {
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
    const store = start()
    store.SET_REMAIN_DURATION(10)
    store.KEEP_TIME({ gameTime: 60, questionTime: 0 })
    store.NOTE_SIGHT(true)
    // It has run on unseen for a while.
    store.KEEP_TIME({ gameTime: 90, questionTime: 7 })
    if (hidden === undefined) store.NOTE_SIGHT(false)
    clock.mockReturnValue(Date.now() + (hidden ?? 30) * 1000)
    const { competitionStatus } = start()
    expect(competitionStatus).toMatchObject({ gameTime, questionTime, awaySince: 0 })
    // The remaining duration is in minutes and shrinks with the game time in seconds: 10 - 120 /
    // 60 = 8 in the first case, 8.5 in the others.
    expect(competitionStatus.remainDuration).toBeCloseTo(10 - gameTime / 60)
  })

  it('loses no time when the clock is put right while its paper opens', () => {
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
    const store = start()
    store.SET_SCHEDULEID(12)
    store.OPEN_PAPER()
    // Nobody was away for these 50 minutes; the clock jumped between opening the paper and the end
    // of the absence, so neither time may grow.
    clock.mockReturnValue(Date.now() + 50 * 60_000)
    store.endAbsence()
    expect(store.competitionStatus).toMatchObject({ gameTime: 0, questionTime: 0 })
  })

  it('starts a new paper with another schedule only', () => {
    const store = start()
    store.SET_SCHEDULEID(12)
    store.SET_COMPETITION_STATUS(3)
    store.SET_PAPERSTATE('ANSWERING')
    store.SET_GAMETIME(90)
    // The same schedule as a text, as another reply may write it. It must not wipe the paper in
    // progress.
    store.SET_SCHEDULEID('12')
    expect(store.competitionStatus).toMatchObject({ status: 3, paperState: 'ANSWERING' })

    store.SET_SCHEDULEID(13)
    expect(store.competitionStatus).toMatchObject({
      scheduleId: 13,
      status: 0,
      currentRound: '',
      paperState: '',
      gameTime: 0,
    })
  })
})

it('starts a schedule that is run once more afresh', async () => {
  const store = start()
  const other = { ...answer, scheduleId: 's2' }
  store.SET_SCHEDULEID('s1')
  store.SET_QUESTIONS({ scheduleId: 's1', round: '', questions: [{ questionId: 7 }] })
  store.SET_CACHEAUDIOSCHEDULEIDS(['s1', 's2'])
  store.SET_TRAIN_ANSWERS([other, answer])
  store.KEEP_TIME({ gameTime: 90, questionTime: 7 })
  store.END_PAPER()

  // The poll names the schedule whose paper has just ended and says that it has not started, which
  // can only mean another run of it.
  const poll = { competitionStarted: false, consoleInfo: { description: { id: 's1' } } }
  vi.mocked(api.recycleApi).mockResolvedValue({ code: '0', body: poll })
  await store.getRecycleInfo()
  expect(store.competitionStatus).toMatchObject({ scheduleId: 's1', status: 0, gameTime: 0 })
  expect([store.isPaperEnded, store.paperRows()]).toEqual([false, []])
  // Only what belongs to `s1` is dropped; the answers and cached audio of `s2` stay.
  expect([store.trainAnswers, store.cacheAudioScheduleIds]).toEqual([[other], ['s2']])
})

describe('another player on the same device', () => {
  const signIn = async (store: ReturnType<typeof start>, id: number) => {
    // The id in this reply is what tells one player from another, so the record changes hands
    // during `getUserInfo` and not before.
    vi.mocked(api.getUserInfo).mockResolvedValue({ code: '0', body: { id } })
    vi.mocked(api.getFile).mockResolvedValue({ code: '0', body: [] })
    await store.getUserInfo()
  }

  it.each([
    ['the same player finds the answers again', 1, [answer]],
    ['another one inherits nothing', 2, []],
  ])('%s', async (_, next, answers) => {
    const first = start()
    await signIn(first, 1)
    first.SET_SCHEDULEID('s1')
    first.SET_TRAIN_ANSWERS([answer])
    await first.logout()

    const store = start()
    await signIn(store, next)
    expect(store.trainAnswers).toEqual(answers)
    expect(store.competitionStatus.scheduleId).toBe(answers.length ? 's1' : '')
  })

  /** Plays a paper for 90 seconds, and 7 of them its open question. */
  async function leavePaper(store: ReturnType<typeof start>, id: number) {
    await signIn(store, id)
    store.SET_SCHEDULEID('s1')
    store.SET_QUESTIONS({ scheduleId: 's1', round: '', questions: [{ questionId: 7 }] })
    store.SET_COMPETITION_STATUS(3)
    store.KEEP_TIME({ gameTime: 90, questionTime: 7 })
    await store.logout()
  }

  it('costs the first one the time, and finds nothing of the paper', async () => {
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
    // `Date.now` is mocked already, so each wait adds to the one before. The first player is away
    // for 10 + 20 = 30 seconds, which makes 90 + 30 = 120 and 7 + 30 = 37.
    const wait = (seconds: number) => clock.mockReturnValue(Date.now() + seconds * 1000)
    const store = start()
    const untouched = { ...store.competitionStatus }
    await leavePaper(store, 1)
    wait(10)
    await signIn(store, 2)
    expect(store.competitionStatus).toEqual(untouched)
    // The questions leave the device with the sign-out. The first player later gets schedule,
    // status and times back, but has to load the questions again.
    expect(localStorage.getItem(KEY)).not.toContain('questionId')
    // A second paper is left here so that the record of player 2 would show if it took the place
    // of the first one's.
    await leavePaper(store, 2)
    wait(20)

    const restarted = start()
    await signIn(restarted, 1)
    const { competitionStatus } = restarted
    expect(competitionStatus).toMatchObject({ scheduleId: 's1', status: 3, questions: {} })
    expect([competitionStatus.gameTime, competitionStatus.questionTime]).toEqual([120, 37])
  })

  it('costs the first one nothing if the organisers have sent them there', async () => {
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
    const store = start()
    await leavePaper(store, 1)
    // Comes after the sign-out, so it has to reach the record that was put aside; the 30 seconds
    // that follow are then free.
    store.INTERRUPT_PAPER()
    await signIn(store, 2)
    clock.mockReturnValue(Date.now() + 30_000)
    await signIn(store, 1)
    expect(store.competitionStatus).toMatchObject({ gameTime: 90, questionTime: 7 })
  })

  // What the device learns before the sign-in decides: the kept 90 seconds hold only for the same
  // schedule and while it has not ended. The frozen clock keeps any absence out of the figures.
  it.each([
    ['counts down to the same paper', 's1', 1, 90],
    ['has ended it', 's1', 4, 0],
    ['counts down to the next one', 's2', 1, 0],
  ] as const)('turns out to be the first one, who %s by now', async (...given) => {
    const [, scheduleId, status, gameTime] = given
    vi.spyOn(Date, 'now').mockReturnValue(Date.now())
    const store = start()
    await leavePaper(store, 1)
    store.ENTER_UNKNOWN()
    store.SET_SCHEDULEID(scheduleId)
    store.SET_COMPETITION_STATUS(status)
    await signIn(store, 1)
    expect(store.competitionStatus).toMatchObject({ scheduleId, gameTime })
  })

  it('leaves nothing of a paper that is run once more', async () => {
    const store = start()
    await leavePaper(store, 1)
    await signIn(store, 2)
    store.SET_SCHEDULEID('s1')
    // Player 2 is signed in when the new run is announced, yet the record put aside for player 1
    // must go too, or it would come back at the next sign-in.
    const poll = { competitionStarted: false, consoleInfo: { description: { id: 's1' } } }
    vi.mocked(api.recycleApi).mockResolvedValue({ code: '0', body: poll })
    await store.getRecycleInfo()
    await signIn(store, 1)
    expect(store.competitionStatus).toMatchObject({ scheduleId: '', status: 0, gameTime: 0 })
  })
})

describe('a player who has to sign in once more during a paper', () => {
  const person = { loginName: '138', password: '123456' }
  // Moves the faked `Date` along with the timers and lets pending promises settle between them.
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
  const afterWait = (seconds: number, outcome: () => Promise<never>) => () =>
    wait(seconds).then(outcome)
  const refusal = () => Promise.reject(new ServerFailure('账号或密码错误'))
  // `isLost` marks a call that got no reply, unlike `refusal`, where the server has answered. The
  // two are treated differently by the time allowance.
  const silence = () => Promise.reject(new ServerFailure('', { isLost: true }))

  beforeEach(() => {
    vi.useFakeTimers()
    // Vitest runs a function returned from `beforeEach` as the cleanup after the test.
    return () => vi.useRealTimers()
  })

  /** What the paper's clock adds until the player is back; `server` says how the form's call ends. */
  async function timeAtForm(
    before: number,
    after: number,
    {
      leave = (store: ReturnType<typeof start>) => store.LOGOUT(),
      restarts = false,
      server = refusal,
    },
  ) {
    let store = start()
    store.SET_TOKEN('token')
    store.SET_SCHEDULEID('s1')
    store.SET_COMPETITION_STATUS(3)
    store.KEEP_TIME({ gameTime: 90, questionTime: 7 })
    leave(store)
    await wait(before)
    if (restarts) store = start()
    vi.mocked(api.login).mockImplementation(server)
    // The sign-in is meant to fail; only its effect on the clock matters here.
    await store.findAccounts(person).catch(() => {})
    await wait(after)
    store.countAbsence()
    return store.competitionStatus.gameTime - 90
  }

  // The columns are seconds before and after the attempt, the circumstances and the cost, with 60
  // seconds free. 20 + 39 stays within them; 20 + 100 costs 60; a restart does not renew them, so
  // 50 + 100 costs 90. The 200 seconds spent waiting for the server are left out: 20 + 50 - 60 =
  // 10. A lost call first settles 100 - 60 = 40, then a new minute covers the 50. A chosen
  // sign-out has no free minute, so 20 + 30 costs 50.
  it.each([
    ['has a minute for that', 20, 39, {}, 0],
    ['pays for the rest', 20, 100, {}, 60],
    ['gains nothing by a restart', 50, 100, { restarts: true }, 90],
    ['waits for the server for nothing', 20, 50, { server: afterWait(200, refusal) }, 10],
    ['has the minute anew from a server that is away', 100, 50, { server: silence }, 40],
    ['pays for all of it after a sign-out', 20, 30, { leave: (store) => void store.logout() }, 50],
  ] as [string, number, number, Parameters<typeof timeAtForm>[2], number][])(
    '%s',
    async (_, before, after, circumstances, cost) => {
      expect(await timeAtForm(before, after, circumstances)).toBe(cost)
    },
  )
})

it('lets in who has stepped back from a slow sign-in and come again, with the same one', async () => {
  const body = { others: { areaId: 5 } }
  let accept = () => {}
  // Only one reply is prepared, and it is held back until `accept`, so both sign-ins are under way
  // when it comes. A second request would find no reply.
  vi.mocked(api.login2).mockReturnValueOnce(
    new Promise((resolve) => (accept = () => resolve({ code: '0', body, token: 'token' }))),
  )
  vi.mocked(api.getUserInfo).mockResolvedValue({ code: '0', body: { id: 1 } })
  vi.mocked(api.getFile).mockResolvedValue({ code: '0', body: [] })
  vi.mocked(api.getCompetitionArea).mockResolvedValue({ code: '0', body: { id: 5 } })
  const store = start()
  const account = { loginName: 'HT1001', password: '123456', deviceCode: 'test' }
  const before = store.login(account, AbortSignal.abort())
  // Joins the request already running, although the device code differs. The abandoned call still
  // rejects, and only this one completes the sign-in.
  const again = store.login({ ...account, deviceCode: 'd1' }, new AbortController().signal)
  accept()
  await expect(before).rejects.toMatchObject({ told: true })
  await again
  expect([store.token, store.userInfo.id]).toEqual(['token', 1])
})

it('signs out here although the server cannot be reached', async () => {
  vi.mocked(api.logout).mockRejectedValue(new Error('no network'))
  const store = start()
  store.SET_TOKEN('t')
  store.SET_CACHEAUDIOSCHEDULEIDS(['s1'])
  await store.logout()
  expect(saved()).toMatchObject({ token: '', userInfo: {}, cacheAudioScheduleIds: [] })
})

it('remembers each account once, the last one signed in at the end', () => {
  const store = start()
  const remember = (name: string, password: string) =>
    store.SET_ACCOUNTLIST({
      account: crypto.encrypt(name, crypto.key),
      password: crypto.encrypt(password, crypto.key),
    })
  const names = () => store.accountList.map(({ value }) => crypto.decrypt(value, crypto.key))

  // This name cannot be read with the current key, so the entry disappears once another account is
  // remembered.
  store.accountList = [{ value: crypto.encrypt('old', 'another key'), password: '' }]
  remember('a', '1')
  remember('b', '2')
  // Signing in again replaces the entry of 'a' and moves it to the end, with password '3' in place
  // of '1'.
  remember('a', '3')
  expect(names()).toEqual(['b', 'a'])
  expect(crypto.decrypt(store.accountList[1].password, crypto.key)).toBe('3')

  store.delAccount({ account: 'b' })
  expect(names()).toEqual(['a'])
})
