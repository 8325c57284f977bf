/*
 * Plays the way of answers from the queue on the device to a mocked contest server. Posts, start
 * reports and end reports are written to one list as they arrive, so most tests compare that list
 * to check order, repetition and silence. Faults set by name make single posts fail, and clearing
 * them lets the server recover. Storage outlives a store, so a second store on a fresh Pinia acts
 * as a restart of the page. Answers are sent by a watcher, by hand, by a poll for leftovers, at
 * the end of a paper or before a player leaves.
 */
import { delay, range } from 'es-toolkit'
import { createPinia } from 'pinia'
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { watch } from 'vue'
import * as api from '@/api/competition'
import type { AnswerSubmit, RecycleInfo } from '@/api/competition/types'
import { ServerFailure } from '@/utils/serverFailure'
import { useCompetitionStore } from '.'

vi.mock('@/api/competition')

const SCHEDULE = 8
const reply = { code: '0', body: undefined }
/**
 * The question id is text here, while the papers below hold it as a number, so finding an answer's
 * place has to work across both.
 */
const answerTo = (questionId: number, scheduleId = SCHEDULE): AnswerSubmit => ({
  questionId: String(questionId),
  answer: `answer ${questionId}`,
  start: '2024-05-01 09:07:03.045',
  end: '2024-05-01 09:07:09.500',
  scheduleId,
})

/** All that arrives at the server, in order; `faults` says which posts fail, and how. */
let arrivals: string[]
let faults: Record<string, Error | undefined>
/**
 * Each failure takes another branch when a post fails: this one leaves the answer as it is, the
 * refused one counts a refusal, and the busy one puts the answer off until the next pause.
 */
const lost = new ServerFailure('', { isLost: true })
const refused = new ServerFailure('no such question', { code: '100503' })
const busy = new ServerFailure('busy', { code: '500' })

/**
 * The arrival is noted before the fault is looked up, so failed posts are in the list too.
 */
async function serve(name: string) {
  arrivals.push(name)
  await Promise.resolve()
  if (faults[name]) throw faults[name]
  return reply
}

beforeEach(() => {
  localStorage.clear()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  arrivals = []
  faults = {}
  vi.mocked(api.submitAnswer).mockImplementation(({ questionId }) => serve(questionId))
  vi.mocked(api.startAnswering).mockImplementation(() => serve('start'))
  vi.mocked(api.finishAnswering).mockImplementation(() => serve('end'))
})

type Store = ReturnType<typeof useCompetitionStore>

function signIn(store: Store, id = 1) {
  store.SET_TOKEN(`token of ${id}`)
  store.SET_USERINFO({ id })
}

/** A paper with the questions 1 to 4. */
function openPaper(store: Store, scheduleId = SCHEDULE, round: number | string = '') {
  // The record has to name the same schedule and round as the questions, because the rows of the
  // open paper are looked up by the record's key.
  store.SET_SCHEDULEID(scheduleId)
  store.SET_COMPETITION_CURRENTROUND(round)
  const questions = [1, 2, 3, 4].map((questionId) => ({ questionId }))
  store.SET_QUESTIONS({ scheduleId, round, questions })
  store.SET_COMPETITION_STATUS(3)
}

function start() {
  const store = useCompetitionStore(createPinia())
  signIn(store)
  openPaper(store)
  return store
}

/**
 * Hands the store a poll record that names the running schedule, which decides what may go out as
 * a leftover.
 */
const poll = (store: Store, scheduleId: number, competitionStarted = true) => {
  const record: RecycleInfo = {
    competitionStarted,
    consoleInfo: { description: { id: scheduleId } },
  }
  return store.sendLeftovers(record)
}

/**
 * A timer fires after all promise callbacks that are already queued, so the mocked posts and what
 * follows them are through by then. It needs real timers.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))
const waiting = (store: Store) => store.waitingAnswers().map(({ questionId }) => questionId)

describe('while a paper is played', () => {
  const play = () => {
    const store = start()
    // The list is replaced with each change, so a shallow watch is enough. Dropping a taken answer
    // replaces it as well and starts another round.
    watch(() => store.trainAnswers, store.sendAnswers)
    return store
  }

  it('sends one answer after the other and reports the start once, with the first', async () => {
    const store = play()
    store.addAnswer(answerTo(1))
    store.addAnswer(answerTo(2))
    await settle()
    store.addAnswer(answerTo(3))
    await settle()
    expect(arrivals).toEqual(['1', 'start', '2', '3'])
    expect(api.submitAnswer).toHaveBeenLastCalledWith(answerTo(3))
    // Question 3 is the third row, hence index 2.
    expect(store.competitionStatus).toMatchObject({ paperState: 'ANSWERING', lastAnsweredIndex: 2 })
  })

  it('posts every answer once, however slow the replies, and never more than three together', async () => {
    vi.useFakeTimers()
    let together = 0
    const counts: number[] = []
    vi.mocked(api.submitAnswer).mockImplementation(async ({ questionId }) => {
      // Notes how many posts are open at each start, the new one included. Without a limit there
      // would be five, as an answer comes every 700 ms and a reply takes 3000 ms.
      counts.push((together += 1))
      await delay(3000)
      together -= 1
      return serve(questionId)
    })
    const store = play()
    const ids = range(1, 21)
    for (const id of ids) {
      store.addAnswer(answerTo(id))
      await vi.advanceTimersByTimeAsync(700)
    }
    // Twenty answers, three at a time and 3 seconds each, need about 22 seconds. The loop has used
    // 14 of them, so this is enough to empty the queue.
    await vi.advanceTimersByTimeAsync(10_000)
    vi.useRealTimers()
    expect(arrivals.filter((name) => name !== 'start')).toEqual(ids.map(String))
    expect(Math.max(...counts)).toBe(3)
    expect(waiting(store)).toEqual([])
  })

  it('leaves what the server refuses to the leftovers and the end, also after a restart', async () => {
    faults[2] = refused
    const store = play()
    for (const id of [1, 2, 3, 4]) {
      store.addAnswer(answerTo(id))
      await settle()
    }
    // Answer 2 carries a refusal from its first post, so the later answers do not bring it along
    // again.
    expect(arrivals).toEqual(['1', 'start', '2', '3', '4'])

    const restarted = useCompetitionStore(createPinia())
    restarted.takeUpAnswers(restarted.paperRows())
    // A refused answer does not count as left to try, so this is true although 2 still waits.
    expect(await restarted.sendAnswersAgain()).toBe(true)
    expect([waiting(restarted), arrivals.length]).toEqual([['2'], 5])

    // The poll does send it again. It is refused once more and adds no entry to the result.
    expect(await poll(restarted, SCHEDULE)).toEqual([])
    expect(arrivals.slice(5)).toEqual(['2'])

    faults = {}
    arrivals = []
    await restarted.endPaper()
    expect(arrivals).toEqual(['2', 'end'])
    // The count of refusals stays on the device and is taken off before the post.
    expect(api.submitAnswer).toHaveBeenLastCalledWith(answerTo(2))
    // Answer 2 lies at index 1, but the furthest place counts, so the index stays at 3 and play
    // does not go back.
    expect(restarted.competitionStatus.lastAnsweredIndex).toBe(3)
  })

  it('tries again after a pause alone where the server stumbles, and holds no other answer back', async () => {
    Object.assign(faults, { 1: busy, 2: busy, 3: busy })
    const store = play()
    for (const id of [1, 2, 3, 4]) {
      store.addAnswer(answerTo(id))
      await settle()
    }
    // The start follows 4 because that is the first answer the server takes.
    expect(arrivals).toEqual(['1', '2', '3', '4', 'start'])
    // All three are put off, so nothing is sent, yet they still count as left to try.
    expect(await store.sendAnswers()).toBe(false)
    faults = {}
    expect(await store.sendAnswersAgain()).toBe(true)
    expect(arrivals.slice(5)).toEqual(['1', '2', '3'])
  })

  it.each([
    ['network', lost],
    ['sign-in', new ServerFailure('', { code: 50012 })],
  ])('loses nothing without a %s, and asks with one answer at a time', async (_, failure) => {
    Object.assign(faults, { 1: failure, 2: failure })
    const store = play()
    store.addAnswer(answerTo(1))
    await settle()
    store.addAnswer(answerTo(2))
    await settle()
    // The second answer sets off a new round, which asks with the oldest one first and stops when
    // that fails again.
    expect(arrivals).toEqual(['1', '1'])
    faults = {}
    expect(await store.sendAnswersAgain()).toBe(true)
    expect(arrivals.slice(2)).toEqual(['1', 'start', '2'])
  })

  it('gives the others their turn before what had no reply in time', async () => {
    faults[1] = new ServerFailure('', { isLost: true, isLate: true })
    const store = start()
    ;[1, 2, 3].forEach((id) => store.addAnswer(answerTo(id)))
    await store.sendAnswers()
    faults = {}
    expect(await store.sendAnswersAgain()).toBe(true)
    // Answer 1 has one delay noted and the others have none, so it is chosen last although it is
    // the oldest.
    expect(arrivals).toEqual(['1', '2', 'start', '3', '1'])
  })

  it('reports the start anew for every round, and again until it is taken', async () => {
    const store = play()
    // The answer itself is taken. The state of the paper stays as it was, so the start is still
    // owed when the next answer is through.
    faults.start = lost
    store.addAnswer(answerTo(1))
    await settle()
    faults.start = undefined
    store.addAnswer(answerTo(2))
    await settle()
    // Another round makes another paper, with a start of its own to report.
    openPaper(store, SCHEDULE, 2)
    store.addAnswer(answerTo(3))
    await settle()
    expect(arrivals).toEqual(['1', 'start', '2', 'start', '3', 'start'])
  })
})

describe('when a paper is over', () => {
  it('sends the last answers, and only then reports the end', async () => {
    const store = start()
    store.addAnswer(answerTo(1))
    store.addAnswer(answerTo(2))
    // Two calls at the same time must lead to a single report of the end.
    await Promise.all([store.endPaper(), store.endPaper()])
    expect(arrivals).toEqual(['1', 'start', '2', 'end'])
    expect(store.competitionStatus).toMatchObject({ status: 4, finishedAnswerCommit: true })
    expect(store.isPaperEnded).toBe(true)
  })

  it('holds nobody longer than ten seconds, and sends the rest beside what comes next', async () => {
    vi.useFakeTimers()
    vi.mocked(api.submitAnswer).mockImplementation(({ questionId }) =>
      delay(3000).then(() => serve(questionId)),
    )
    vi.mocked(api.finishAnswering).mockImplementation(({ scheduleId }) =>
      serve(`end of ${scheduleId}`),
    )
    const store = start()
    // Thirty answers, three at a time and 3 seconds each, take 30 seconds, far more than the ten
    // that the end of a paper may hold the player.
    const ids = range(1, 31)
    ids.forEach((id) => store.addAnswer(answerTo(id)))
    const isOver = vi.fn()
    void store.endPaper().then(isOver)
    await vi.advanceTimersByTimeAsync(9_000)
    expect(isOver).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1_000)
    expect(isOver).toHaveBeenCalled()

    // The next paper is over before the first one is sent.
    openPaper(store, 9)
    // The answers to schedule 8 have no place among these rows, so they are set aside and go on
    // from there.
    store.takeUpAnswers(store.paperRows())
    store.addAnswer(answerTo(31, 9))
    void store.endPaper()
    expect(store.isPaperEnded).toBe(true)
    await vi.advanceTimersByTimeAsync(40_000)
    vi.useRealTimers()
    const names = arrivals.filter((name) => name !== 'start')
    // Cuts out answer 31 and the entry right behind it. That entry has to be the end of paper 9,
    // and what remains has to be paper 8 in its own order, with its end last.
    const next = names.splice(names.indexOf('31'), 2)
    expect(next).toEqual(['31', 'end of 9'])
    expect(names).toEqual([...ids.map(String), 'end of 8'])
  })

  it('makes up for what did not get through, the end after the answers', async () => {
    const store = start()
    Object.assign(faults, { 1: refused, 2: lost })
    ;[1, 2, 3].forEach((id) => store.addAnswer(answerTo(id)))
    await store.endPaper()
    // The lost post stops the round, so neither answer 3 nor the end is tried.
    expect(arrivals).toEqual(['1', '2'])

    arrivals = []
    faults = { 1: refused }
    // Answers 2 and 3 and the end give the three results. Answer 1 is refused again and gives
    // none.
    expect(await poll(store, SCHEDULE)).toEqual([true, true, true])
    expect(arrivals).toEqual(['2', 'start', '3', 'end', '1'])
    expect(waiting(store)).toEqual(['1'])
  })

  it('sends its answers although another schedule or a training has begun', async () => {
    const store = start()
    store.addAnswer(answerTo(1))
    store.INIT_COMPETITIONSTATUS()
    // No rows means that no answer has a place, as in a training. The contest answer leaves the
    // open queue but still waits.
    store.takeUpAnswers([])
    expect(store.trainAnswers).toEqual([])

    openPaper(store, 9)
    store.addAnswer(answerTo(2, 9))
    // Schedule 9 runs and its paper has not ended, so answer 2 is left to the play screen.
    await poll(store, 9)
    expect(arrivals).toEqual(['1'])
    expect(waiting(store)).toEqual(['2'])
  })

  it.each([
    ['its schedule runs', SCHEDULE, true, []],
    ['its schedule has been closed', SCHEDULE, false, ['1']],
    ['another schedule runs', 9, true, ['1']],
  ])(
    'leaves the answers of a paper that was not ended to the play screen: %s',
    async (...given) => {
      const [, scheduleId, started, sent] = given
      const store = start()
      store.addAnswer(answerTo(1))
      await poll(store, scheduleId, started)
      expect(arrivals.filter((name) => name !== 'start')).toEqual(sent)
    },
  )

  it('keeps the report of its end through a restart, another schedule and another player', async () => {
    faults.end = refused
    const store = start()
    await store.endPaper()
    openPaper(store, 9)
    store.LOGOUT()
    signIn(store, 2)
    faults = {}
    arrivals = []
    // The second player is signed in, and the report of the first one's end must not go out under
    // that name.
    await poll(store, 10)
    expect(arrivals).toEqual([])

    const restarted = useCompetitionStore(createPinia())
    restarted.LOGOUT()
    signIn(restarted, 1)
    await poll(restarted, 10)
    // The end got through with the first poll, so this one has nothing to add.
    await poll(restarted, 10)
    expect(arrivals).toEqual(['start', 'end'])
    expect(api.finishAnswering).toHaveBeenLastCalledWith({ scheduleId: SCHEDULE })
  })

  it('reports its start before its end, unless the server refuses that more than once', async () => {
    const store = start()
    faults.start = busy
    await store.endPaper()
    // While the start has not got through, the end is held back.
    expect(arrivals).toEqual(['start'])
    faults.start = refused
    await poll(store, SCHEDULE)
    expect(arrivals).toEqual(['start', 'start'])
    await poll(store, SCHEDULE)
    // The start fails again, but now the end goes out without it, so a lasting refusal cannot
    // block it.
    expect(arrivals).toEqual(['start', 'start', 'start', 'end'])
  })

  // The end is reported by schedule alone, without a round. Sent late, the end of round 1 would
  // therefore also end round 2 of the same schedule. The count is 1 where the report is still
  // right and 0 where it has to be dropped.
  it.each<[string, RecycleInfo, number]>([
    ['its round still runs', { roundInfo: { currentRound: '1' } }, 1],
    [
      'another schedule begins',
      { consoleInfo: { description: { id: 9 } }, competitionStarted: false },
      1,
    ],
    ['its next round is open', { roundInfo: { currentRound: 2 } }, 0],
    ['its schedule is run once more', { competitionStarted: false }, 0],
  ])(
    'reports its end late, unless that would end the next paper: %s',
    async (_, changes, count) => {
      const store = start()
      openPaper(store, SCHEDULE, 1)
      faults.end = lost
      await store.endPaper()
      faults = {}
      arrivals = []
      const consoleInfo = { description: { id: SCHEDULE } }
      // The changes replace whole top-level fields, so a case with its own console info names
      // another schedule.
      const body: RecycleInfo = { competitionStarted: true, consoleInfo, ...changes }
      vi.mocked(api.recycleApi).mockResolvedValue({ code: '0', body })
      // The store takes in the poll record first, as the play screen's state has to match it when
      // the leftovers go out.
      await store.getRecycleInfo()
      await store.sendLeftovers(body)
      expect(arrivals.length).toBe(count)
    },
  )

  it('stops reporting the end when the next paper opens meanwhile', async () => {
    const store = start()
    openPaper(store, SCHEDULE, 1)
    store.addAnswer(answerTo(1))
    // Not awaited, so that the poll below can open round 2 while the answer of round 1 is still on
    // its way.
    const end = store.endPaper()
    const consoleInfo = { description: { id: SCHEDULE } }
    const body = { consoleInfo, roundInfo: { currentRound: 2 } }
    vi.mocked(api.recycleApi).mockResolvedValue({ code: '0', body })
    await Promise.all([end, store.getRecycleInfo()])
    expect(arrivals).toEqual(['1', 'start'])
  })

  it('reports the end by a fresh poll record: while late answers go out, the next paper may open', async () => {
    const store = start()
    store.addAnswer(answerTo(1))
    faults[1] = lost
    await store.endPaper()
    vi.mocked(api.submitAnswer).mockImplementationOnce(({ questionId }) => {
      // Makes the clock jump 11 seconds during the post. The poll record is then too old to vouch
      // that the paper is still the open one. The clock stands still afterwards, so the next
      // record counts as fresh.
      vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 11_000)
      return serve(questionId)
    })
    faults = {}
    arrivals = []
    await poll(store, SCHEDULE)
    // The answer and the start go out, but the end waits for the next poll.
    expect(arrivals).toEqual(['1', 'start'])
    await poll(store, SCHEDULE)
    expect(arrivals).toEqual(['1', 'start', 'end'])
  })

  // Index 3 is the last of the four questions. With index 1, a waiting answer to question 4
  // completes the paper as well, because waiting answers count like those the server has.
  it.each<[string, number | null, number[], boolean]>([
    ['nothing is answered', null, [], false],
    ['the last question is answered', 3, [], true],
    ['the last answer still waits', 1, [4], true],
    ['an earlier answer waits', 3, [2], true],
  ])('knows whether it is complete: %s', (_, lastAnsweredIndex, answered, isComplete) => {
    const store = start()
    answered.forEach((id) => store.addAnswer(answerTo(id)))
    const questions = [1, 2, 3, 4].map((questionId) => ({ questionId }))
    const paper = { questions, lastAnsweredIndex, duration: 0, pattern: 2 } as const
    expect(store.isComplete(paper)).toBe(isComplete)
  })
})

describe('before their player leaves', () => {
  it('sends the answers to all contests, then the end of a paper, and nothing of a training', async () => {
    faults.end = lost
    const store = start()
    await store.endPaper()
    // Belongs to schedule 8, whose end is still to be reported. Opening schedule 9 then sets it
    // aside.
    store.addAnswer(answerTo(1))
    openPaper(store, 9)
    store.takeUpAnswers(store.paperRows())
    store.addAnswer(answerTo(2, 9))
    faults = {}
    arrivals = []
    // The result is the number of things that could not be handed in, so 0 means that the player
    // may leave without loss.
    expect(await store.handInAnswers()).toBe(0)
    // Each of the two papers has a start to report.
    expect(arrivals).toEqual(['1', '2', 'start', 'start', 'end'])

    store.INIT_COMPETITIONSTATUS()
    // An empty schedule marks answers of a training, which are saved together and not posted one
    // by one.
    store.SET_TRAIN_ANSWERS([{ ...answerTo(3), scheduleId: '' }])
    expect(await store.handInAnswers()).toBe(0)
    expect(arrivals).toHaveLength(5)
  })

  it('counts no answer that the server refuses for good', async () => {
    const store = start()
    store.addAnswer(answerTo(1))
    store.addAnswer(answerTo(2))
    faults = { 1: refused, 2: busy }
    // Only the busy one is counted, since another try may help it. Both stay on the device all the
    // same.
    expect(await store.handInAnswers()).toBe(1)
    expect(waiting(store)).toEqual(['1', '2'])
  })

  it('counts what the server has not taken after ten seconds', async () => {
    vi.useFakeTimers()
    const store = start()
    ;[1, 2, 3].forEach((id) => store.addAnswer(answerTo(id)))
    // The first post is taken and the later ones get no reply at all, so two of three are left
    // when the time is up.
    vi.mocked(api.submitAnswer)
      .mockResolvedValueOnce(reply)
      .mockReturnValue(new Promise(() => {}))
    const left = store.handInAnswers()
    await vi.advanceTimersByTimeAsync(10_000)
    await expect(left).resolves.toBe(2)
    vi.useRealTimers()
  })
})

it('hands in a training that has ended before its player leaves', async () => {
  const store = start()
  store.INIT_COMPETITIONSTATUS()
  store.SET_TRAIN_ANSWERS([answerTo(1)])
  vi.mocked(api.saveTrainAnswers).mockImplementation(() => serve('training') as never)
  faults.training = lost
  // The failure reaches the caller, but the training stays in the list of finished ones, where the
  // next hand-in finds it.
  await expect(store.saveTraining()).rejects.toBe(lost)
  expect(await store.handInAnswers()).toBe(1)
  faults = {}
  expect(await store.handInAnswers()).toBe(0)
  expect(store.finishedTrainings).toEqual([])
})

/** The server may still be at a training whose reply is lost. */
function startClock() {
  // Only the clocks are faked. Timers stay real, so waiting code goes on while the time is moved
  // by hand.
  vi.useFakeTimers({ toFake: ['performance', 'Date'] })
  onTestFinished(() => void vi.useRealTimers())
  return () => vi.advanceTimersByTime(10_000)
}

it('saves a training late, once, and under its own player', async () => {
  const waitForServer = startClock()
  const store = start()
  store.INIT_COMPETITIONSTATUS()
  store.SET_TRAIN_ANSWERS([answerTo(1)])
  vi.mocked(api.saveTrainAnswers).mockImplementation(() => serve('training') as never)
  faults.training = lost
  const saving = store.saveTraining()
  // The save is still under way, and the poll must not send the same training a second time.
  expect(await poll(store, 9)).toEqual([])
  await expect(saving).rejects.toBe(lost)
  expect(arrivals).toEqual(['training'])

  faults = {}
  waitForServer()
  // The time is ripe, but the training belongs to player 1, so the poll of player 2 leaves it
  // alone.
  signIn(store, 2)
  expect(await poll(store, 9)).toEqual([])
  signIn(store, 1)
  expect(await poll(store, 9)).toEqual([true])
  expect(store.finishedTrainings).toEqual([])
})

it('saves a training that an earlier version has stored', async () => {
  const answers = [answerTo(1)]
  // The entry has just a player and the answers, and has to be enough for a late save.
  const saved = { lastPlayerId: '1', finishedTrainings: [{ player: '1', answers }] }
  localStorage.setItem('korvani-competition', JSON.stringify(saved))
  const waitForServer = startClock()
  const store = useCompetitionStore(createPinia())
  signIn(store)
  waitForServer()
  expect(await poll(store, 9)).toEqual([true])
  expect(api.saveTrainAnswers).toHaveBeenLastCalledWith(answers)
  // The saved training has to be gone from the device too, or the next start would send it again.
  expect(JSON.parse(localStorage.getItem('korvani-competition')!).finishedTrainings).toEqual([])
})

describe('another player on the same device', () => {
  it('neither sends nor inherits answers; they go out when their player is back', async () => {
    const store = start()
    store.addAnswer(answerTo(1))
    store.LOGOUT()
    // A token without a user yet: it is not known whose sign-in this is, so no answer may go out
    // with it.
    store.SET_TOKEN('token of 2')
    await store.sendAnswers()
    signIn(store, 2)
    openPaper(store)
    store.takeUpAnswers(store.paperRows())
    expect(waiting(store)).toEqual([])
    await poll(store, 9)
    expect(arrivals).toEqual([])

    const restarted = useCompetitionStore(createPinia())
    restarted.LOGOUT()
    signIn(restarted, 1)
    openPaper(restarted)
    restarted.takeUpAnswers(restarted.paperRows())
    // The answer set aside for player 1 has lain on the device through the restart and is back in
    // the open queue.
    expect(restarted.trainAnswers).toEqual([answerTo(1)])
  })

  it('gets none of the answers that are still to go out', async () => {
    const store = start()
    ;[1, 2].forEach((id) => store.addAnswer(answerTo(id)))
    const end = store.endPaper()
    // The post of answer 1 has begun, and the sign-in changes before its reply. Going on would
    // send answer 2 in the name of player 2.
    signIn(store, 2)
    await end
    expect(arrivals).toEqual(['1'])
  })

  it('has a start of their own to report, though the last one’s is still under way', async () => {
    const store = start()
    let arrive = () => {}
    // A reply that is released by hand, so the start of player 1 can be held open until player 2
    // has the same paper.
    const slow = new Promise<typeof reply>((resolve) => (arrive = () => resolve(reply)))
    vi.mocked(api.startAnswering).mockReturnValueOnce(slow)
    store.addAnswer(answerTo(1))
    void store.sendAnswers()
    await settle()
    store.LOGOUT()
    signIn(store, 2)
    openPaper(store)
    // The late reply belongs to player 1. It must not mark the paper of player 2 as started.
    arrive()
    await settle()
    store.addAnswer(answerTo(1))
    await store.sendAnswers()
    // The held start does not pass through serve and is not listed, so the one start here is that
    // of player 2.
    expect(arrivals).toEqual(['1', '1', 'start'])
  })

  it.each([
    ['an answer', (store: Store) => store.addAnswer(answerTo(1)), ['1']],
    ['its start', () => {}, ['start']],
  ])('signs nothing that follows %s of the last one', async (_, prepare, sent) => {
    const store = start()
    prepare(store)
    const end = store.endPaper()
    store.LOGOUT()
    store.SET_TOKEN('token of nobody known')
    await end
    // What was under way has arrived. Neither a start nor an end follows it under the new token.
    expect(arrivals).toEqual(sent)
  })

  it('is not taken for the last one while the own record does not come', async () => {
    const store = start()
    store.addAnswer(answerTo(1))
    store.LOGOUT()
    store.SET_TOKEN('token of nobody known')
    vi.mocked(api.getUserInfo).mockRejectedValue(lost)
    // Waits until the failed request for the user is dealt with. The state of the last player must
    // be out of sight even though no new record has come.
    await store.settled()
    expect(waiting(store)).toEqual([])
    expect(store.competitionStatus.scheduleId).toBe('')
  })
})
