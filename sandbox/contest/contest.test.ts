// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type {
  AnswerSubmit,
  CompetitionInfo,
  EventResult,
  PlayerQuestions,
  Question,
  RecycleInfo,
  TrainResult,
} from '../../src/api/competition/types'
import type { AnswerRecord } from '../control/answers'
import type { DayOrder } from '../control/contest'
import { answerTime } from '../rest/answer'
import { startSandbox } from '../service'
import { caller, signInAs } from '../testPlayer'
import { createWorld } from '../world'

type Player = Awaited<ReturnType<typeof signInAs>>

const loginName = 'HT1001'
/**
 * Both are variables because the last test replaces the service and signs in again.
 */
let service: Awaited<ReturnType<typeof startSandbox>>
let player: Player

beforeEach(async () => {
  // Port 0 lets the system pick a free one. Each test gets its own service, so `records()` holds
  // nothing from the test before.
  service = await startSandbox({ port: 0 })
  player = await signInAs(service.url, loginName)
})
afterEach(() => service.stop())

const control = <Reply = unknown>(address: string, body?: unknown) =>
  caller(`${service.url}/sandbox`)<Reply>(address, body)

const start = async (...events: NonNullable<DayOrder['events']>) => {
  const order: DayOrder = { loginName, events }
  return (await control<{ scheduleIds: number[] }>('POST /contest/start', order)).scheduleIds
}
/** Takes so many steps of the contest day. */
async function next(steps = 1) {
  // One request at a time, since each step starts from the stage that the last one left. From
  // PLANNED, two steps lead to MONITORING in round 1.
  for (let step = 0; step < steps; step += 1) await control('POST /contest/next', { loginName })
}
const records = () => control<AnswerRecord[]>('GET /answers')

const poll = async () => (await player<RecycleInfo>('GET /competitionPlayer/poll')).body
const info = async () => (await player<CompetitionInfo>('GET /competitionPlayer/info')).body
const paper = (scheduleId: number, round: number | '' = '', includeResults = false) =>
  player<PlayerQuestions>(
    `GET /competitionPlayer/questions?${new URLSearchParams({
      scheduleId: String(scheduleId),
      round: String(round),
      includeResults: String(includeResults),
    })}`,
  )
const send = (answer: AnswerSubmit) => player('POST /competitionPlayer/answer', answer)

/** Answers to all questions, 5 seconds each and 5 more between them; the first ones are wrong. */
async function answersTo(questions: Question[], wrong = 0, scheduleId: number | '' = '') {
  // The right answers come from the sandbox's own records, looked up by question. A question
  // without a record gets an empty answer.
  const known = new Map((await records()).map((record) => [record.questionId, record.rightAnswer]))
  return questions.map(({ questionId }, index): AnswerSubmit => ({
    questionId: String(questionId),
    scheduleId,
    answer: index < wrong ? '0' : (known.get(questionId) ?? ''),
    start: answerTime(index * 10_000),
    end: answerTime(index * 10_000 + 5000),
  }))
}

/**
 * Plays one round to its end. The answers go out before the report that answering has started, so
 * the paper must still read ANSWERING after them, and FINISHED only after the second report.
 */
async function play(scheduleId: number, round: number | '' = '', wrong = 0) {
  const { questions } = (await paper(scheduleId, round)).body
  for (const answer of await answersTo(questions, wrong, scheduleId)) await send(answer)
  await player('POST /competitionPlayer/startAnswering', { scheduleId })
  expect((await info()).payload.paperState).toBe('ANSWERING')
  await player('POST /competitionPlayer/finishAnswering', { scheduleId })
  expect((await info()).payload.paperState).toBe('FINISHED')
}

it('leads through a contest day, from the sound test to the results of every event', async () => {
  expect(await poll()).toEqual({ scheduleIds: [] })
  const scheduleIds = await start({ pattern: 2, questions: 3 }, { pattern: 1, questions: 4 })
  const [first, second] = scheduleIds

  const waiting = { competitionStarted: false, playerInfo: { soundTestState: 'UNTESTED' } }
  // A fresh day has its first schedule at PLANNED, which does not count as started although the
  // ids are already known.
  expect(await poll()).toMatchObject({ ...waiting, scheduleIds })
  await player('POST /competitionPlayer/soundTested')
  await next()
  expect(await poll()).toMatchObject({
    competitionStarted: true,
    consoleInfo: { stage: 'CHECKING', description: { id: first } },
    playerInfo: { soundTestState: 'TESTED' },
  })
  expect((await paper(first)).body).toMatchObject({ pattern: 2, questions: { length: 3 } })

  await next()
  expect(await poll()).toMatchObject({ consoleInfo: { stage: 'MONITORING' } })
  expect(await player('POST /competitionPlayer/signIn', { scheduleId: first })).toMatchObject({
    code: '0',
  })
  await play(first, '', 1)
  // The event has a single round, so the step from MONITORING publishes the result instead of
  // opening another round.
  await next()
  expect(await poll()).toMatchObject({
    consoleInfo: { stage: 'PUBLISH_RESULT', resultPublished: true },
  })
  const result = await player<EventResult>(`GET /competitionPlayer/eventResult?scheduleId=${first}`)
  // Three answers of 5 seconds make 15; the pauses between them do not count. Two right ones at 5
  // points each make 10.
  expect(result.body).toMatchObject({
    doneQuestionsCount: 3,
    rightQuestionCount: 2,
    score: 10,
    answerDurationInSeconds: 15,
    results: [{ answer: '0', result: false }, { result: true }, { result: true }],
  })

  // The time stamp is kept before the step that ends the first schedule, because reaching END is
  // what renews `updatedAt`. The second schedule, still PLANNED, then becomes the current one.
  const { scheduleInfo } = await poll()
  await next()
  const later = await poll()
  expect(later).toMatchObject({ competitionStarted: false })
  expect(Number(later.scheduleInfo?.lastUpdateTimestamp)).toBeGreaterThan(
    Number(scheduleInfo?.lastUpdateTimestamp),
  )
  expect(await info()).toMatchObject({ type: 2, payload: { scheduleId: second, ended: false } })

  // Four steps take the second event from PLANNED through CHECKING, MONITORING and PUBLISH_RESULT
  // to END. It stays the current schedule, as none comes after it.
  await next(4)
  expect(await info()).toEqual({ type: 2, payload: { eventName: expect.any(String), ended: true } })
  const events = await player<{ eventId: number }[]>('GET /competitionPlayer/eventsForToday')
  expect(events.body).toHaveLength(2)
  const { eventId } = events.body[1]
  // This asks by event instead of by schedule. Nobody answered in the second event, so its card is
  // empty but still there.
  const query = `competitionType=1&eventId=${eventId}`
  const card = await player<EventResult>(`GET /competitionPlayer/eventResult?${query}`)
  expect(card.body).toMatchObject({ doneQuestionsCount: 0, results: [] })

  // A step taken when the last schedule has ended makes the day past, and `info` goes back to
  // offering trainings.
  await next()
  expect(await info()).toMatchObject({ type: 1, payload: { events: expect.anything() } })
})

it('lets a player into the next round, or out of the event', async () => {
  const [id] = await start({ pattern: 3, questions: 5, wrongLimit: 2 })
  await next(2)
  // Two wrong answers just reach the limit of 2; only more than that puts a player out.
  await play(id, 1, 2)
  // Round 2 stays closed until the organisers' next step, even for a player who has finished round
  // 1.
  expect((await paper(id, 2)).code).not.toBe('0')

  // Between rounds the stage stays MONITORING; the step raises the round and sets the paper back
  // to NOT_START.
  await next()
  expect(await poll()).toMatchObject({
    roundInfo: { currentRound: 2 },
    playerInfo: { roundOut: false },
  })
  expect(await info()).toMatchObject({ payload: { round: 2, paperState: 'NOT_START' } })
  // The report on round 1 may come again; it says nothing of round 2.
  await player('POST /competitionPlayer/finishAnswering', { scheduleId: id })
  expect(await info()).toMatchObject({ payload: { paperState: 'NOT_START' } })
  // Three wrong answers exceed the limit, but the player is out only once the next step has
  // counted them.
  await play(id, 2, 3)

  await next()
  expect(await poll()).toMatchObject({
    consoleInfo: { stage: 'MONITORING' },
    roundInfo: { currentRound: 3 },
    playerInfo: { roundOut: true },
  })
  // A player who is out sees the rounds already played but not the current one, so round 3 comes
  // back empty.
  expect((await paper(id, 3)).body.questions).toEqual([])
  // The result is open to a player who is out, though the stage is still MONITORING. It covers
  // both rounds: 10 answers, of which 2 and 3 were wrong.
  const result = await player<EventResult>(`GET /competitionPlayer/eventResult?scheduleId=${id}`)
  expect(result.body).toMatchObject({ doneQuestionsCount: 10, wrongQuestionCount: 5 })
  await next()
  expect(await poll()).toMatchObject({ consoleInfo: { stage: 'PUBLISH_RESULT' } })
})

it('refuses what is not the player’s, not known or not yet open', async () => {
  const [id] = await start({ pattern: 3 })
  const other = await signInAs(service.url, 'QH1003')
  // The records list the questions of all rounds. The first is of round 1, the last of a round
  // that is still closed when it is used below.
  const [{ questionId }, ...rest] = await records()
  const answer = {
    questionId,
    answer: '7',
    scheduleId: id,
    start: answerTime(0),
    end: answerTime(1),
  }
  const ask = `GET /competitionPlayer/questions?scheduleId=${id}&round=1&includeResults=false`
  const post = 'POST /competitionPlayer/answer'

  // Both requests go out while the schedule is PLANNED. After the two steps that follow, the stage
  // no longer explains a refusal.
  const early = [await player(ask), await player(post, answer)]
  await next(2)
  // The order matters, as the messages are compared by position: three requests by another player,
  // an empty question id, one from a closed round, a time in the wrong format, and a result not
  // yet published.
  const others = [
    await other(ask),
    await other(post, answer),
    await other('POST /competitionPlayer/finishAnswering', { scheduleId: id }),
    await player(post, { ...answer, questionId: '' }),
    await player(post, { ...answer, questionId: rest.at(-1)?.questionId }),
    await player(post, { ...answer, end: '2024-05-01T09:07:03Z' }),
    await player(`GET /competitionPlayer/eventResult?scheduleId=${id}`),
  ]
  expect([...early, ...others].map(({ msg }) => msg)).toEqual([
    '试卷尚未开放',
    '比赛尚未开始',
    '赛程不存在',
    '赛程不存在',
    '赛程不存在',
    '题目不存在',
    '题目不存在',
    '答题时间格式有误',
    '成绩尚未公布',
  ])
  // No refused answer may leave a trace among the arrivals.
  expect((await records()).flatMap(({ arrivals }) => arrivals)).toEqual([])
})

it('takes answers late and again, counts the first, and tells when one has changed', async () => {
  const [id] = await start({ pattern: 2, questions: 3 })
  await next(2)
  // The third answer is left out on purpose, to show a question without arrivals.
  const [one, two] = await answersTo((await paper(id)).body.questions, 0, id)
  await send(one)
  // Three steps lead from MONITORING to PUBLISH_RESULT, to END and past the day, so the answers
  // below arrive when no contest is on.
  await next(3)
  expect(await info()).toMatchObject({ type: 1 })

  // The first answer comes again unchanged, the second for the first time, and then the first with
  // another value. Only that last one makes its record changed.
  const late = [one, two, { ...one, answer: '0' }]
  for (const answer of late) expect((await send(answer)).code).toBe('0')
  const { answer, start: from, end } = one
  expect(await records()).toMatchObject([
    {
      player: 1001,
      scheduleId: id,
      round: 1,
      arrivals: [{ answer, start: from, end, at: expect.any(String) }, { answer }, { answer: '0' }],
      isChanged: true,
    },
    { arrivals: [{ answer: two.answer }], isChanged: false },
    { arrivals: [] },
  ])
  // The later '0' does not count against the player: the first arrival of each question decides,
  // so both answered questions are right.
  const result = await player<EventResult>(`GET /competitionPlayer/eventResult?scheduleId=${id}`)
  expect(result.body).toMatchObject({ doneQuestionsCount: 2, rightQuestionCount: 2 })
})

it('tells a new device where the paper stands', async () => {
  const [id] = await start({ pattern: 1, duration: 10, questions: 12 })
  await next(2)
  expect((await paper(id, '', true)).body).toMatchObject({ lastAnsweredIndex: null })
  // Five answers of 30 seconds make the 150 seconds below. The index counts from 0, so the last
  // answered is 4; before any answer it is null.
  await control('POST /contest/answers', { loginName, count: 5, seconds: 30 })
  expect(await info()).toMatchObject({ payload: { scheduleId: id, paperState: 'ANSWERING' } })
  expect((await paper(id, '', true)).body).toMatchObject({
    duration: 10,
    answerDuration: 150,
    lastAnsweredIndex: 4,
  })
})

it('keeps the history of a training, and saves a run once', async () => {
  const { events = [] } = (await info()).payload
  expect(new Set(events.map(({ pattern }) => pattern))).toEqual(new Set([1, 2, 3]))
  // Rule 1 puts players out by wrong answers. This training has three rounds of 10 questions and
  // allows 2 mistakes in each.
  const { id } = events.find(({ knockoutRule }) => knockoutRule === 1)!
  const begin = async () =>
    (await player<Question[]>(`POST /competitionPlayer/training/start/${id}`)).body
  const save = (answers: AnswerSubmit[], who = player) =>
    who<TrainResult>('POST /competitionPlayer/training/save', answers)

  const questions = await begin()
  // In a training the right answer travels with the question, in `playerAnswer`.
  expect(questions[0].playerAnswer).toBe((await records())[0].rightAnswer)
  const inRound = (round: number) => questions.filter((question) => question.round === round)
  // Two mistakes let the run into round 2, and three end it there. That makes 20 answers, 15 of
  // them right, for 75 points; round 3 is never sent.
  const played = [...(await answersTo(inRound(1), 2)), ...(await answersTo(inRound(2), 3))]
  const first = await save(played)
  expect(first.body).toMatchObject({ score: 75, donNum: 20, results: [{ maxRound: 2 }] })
  expect((await save(played)).body.results).toHaveLength(1)

  // The second run has only its first 10 questions, all right, for 50 points. The average is (75 +
  // 50) / 2 = 62.5, and the newest run comes first.
  await save(await answersTo((await begin()).slice(0, 10)))
  const result = await player<TrainResult>(`GET /competitionPlayer/training/result/${id}`)
  expect(result.body).toMatchObject({ score: 50, bestScore: 75, avgScore: 62.5 })
  expect(result.body.results).toMatchObject([
    { eventId: id, doneNum: 10, rightNum: 10, totalScore: 50 },
    { eventId: id, doneNum: 20, rightNum: 15, totalScore: 75 },
  ])

  const other = await signInAs(service.url, 'QH1003')
  expect((await save(played, other)).code).not.toBe('0')
  // One question of a new run together with one of the first run is refused, as a save must hold a
  // single run.
  const mixed = [...(await answersTo((await begin()).slice(0, 1))), played[0]]
  expect((await save(mixed)).code).not.toBe('0')
  // Saving the first run again added no result, but its 20 answers did arrive a second time.
  expect((await records()).filter(({ arrivals }) => arrivals.length > 1)).toHaveLength(20)
})

it('shows the questions of an event to whoever has the link, and to no contestant', async () => {
  const [link] = await control<string[]>('GET /previews')
  // The link carries its own token, which goes into the header; its other parameters go on to the
  // request.
  const { token, ...query } = Object.fromEntries(new URLSearchParams(link.split('?')[1]))
  const address = `GET /question?${new URLSearchParams({ ...query, pageNum: '1', pageSize: '9999999' })}`
  const visitor = caller(`${service.url}/api`, { Authorization: `Bearer ${token}` })
  const ofFirstRound = expect.arrayContaining([expect.objectContaining({ round: 1 })])
  expect(await visitor(address)).toMatchObject({ body: { data: ofFirstRound } })
  // Asking twice must give the same questions, not a newly drawn paper.
  expect(await visitor(address)).toEqual(await visitor(address))
  expect((await player(address)).code).toBe('401')
})

it('goes on by itself, from the sign-in to the next event', async () => {
  // The service from `beforeEach` does not run contests by itself, so one with a live world takes
  // its place; `afterEach` stops that one.
  await service.stop()
  service = await startSandbox({ port: 0, world: createWorld({ isLive: true }) })
  // Only the date is faked. Real timers keep running, which the requests to the service need.
  vi.useFakeTimers({ toFake: ['Date'] })
  try {
    player = await signInAs(service.url, loginName)
    // A day moves by at most one step at a time, so the clock is put forward in portions with a
    // poll after each.
    const after = async (seconds: number) => {
      vi.setSystemTime(Date.now() + seconds * 1000)
      return poll()
    }
    const { scheduleIds = [] } = await after(0)
    await after(10)
    expect(await after(20)).toMatchObject({ consoleInfo: { stage: 'MONITORING' } })
    // An hour changes nothing, because an open paper is timed only from the moment the player
    // finishes it.
    expect(await after(3600)).toMatchObject({ consoleInfo: { stage: 'MONITORING' } })

    await play(Number(scheduleIds[0]))
    // Six of the 12 seconds after the finish are over, so `stillAnswering` has gone from 11 to 6:
    // some of the others have finished, not all.
    const { statistics } = await after(6)
    expect(statistics?.schedulePlayersFinishedCount).toBeGreaterThan(1)
    expect(statistics?.schedulePlayersFinishedCount).toBeLessThan(12)
    expect(await after(12)).toMatchObject({ consoleInfo: { resultPublished: true } })

    // A second sign-in, on another device, goes on with the same day.
    player = await signInAs(service.url, loginName)
    // The published result stands for 60 seconds. Then the first schedule ends and the second is
    // current, with the ids unchanged.
    expect(await after(60)).toMatchObject({
      competitionStarted: false,
      scheduleIds,
      consoleInfo: { description: { id: scheduleIds[1] } },
    })
  } finally {
    // Done even when an expectation fails, so that no later test runs on the faked date.
    vi.useRealTimers()
  }
})
