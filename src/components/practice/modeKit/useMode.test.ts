/*
 * Runs `useMode` inside a mounted `ModeFrame` on fake timers, and follows an exercise from
 * count-down to end. Answers go in through `mode.answer`; their effects are read from the stored
 * answers, the emitted events, the sounds and `competitionStatus` in the store. Much of it is
 * about time: the clock of the paper, the time of a single question, and the pause after an answer
 * run separately, so the tests advance by odd fractions to land between their ticks.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { leave } from '@/testing/homeKey'
import { mountApp } from '@/testing/mountApp'
import type { AnswerObj } from '@/questions/types/answerObj'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { newQa, type Qa } from '@/questions/types/qa'
import ModeFrame from './ModeFrame.vue'
import { GIVEN_BEFORE } from './useAnswers'
import { useMode, type Mode, type ModeOptions } from './useMode'

beforeEach(() => {
  // The timers must be fake before anything is mounted, since the mode reads the clock during its
  // setup.
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

/**
 * The async variant also lets promises settle between timers, which phases need because they await
 * their steps. With 0 it just flushes what is already due.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

/**
 * Each part is spread over the defaults of `play` at its top level only. Giving `options.phases`,
 * for instance, drops the default `question` phase altogether.
 */
interface Setting {
  options?: Partial<ModeOptions<string>>
  qa?: Partial<Qa>
  config?: Partial<ExerciseConfig>
  props?: object
  /** Of the contest record. */
  record?: object
}

/** A mode of three questions in a contest without a time limit. */
function play({ options, qa, config, props, record }: Setting = {}) {
  // The rows serve as questions and as answers, so the right answer to the question at index 1 is
  // '2'.
  const rows = ['1', '2', '3']
  const data = {
    title: '打百子',
    qa: { ...newQa(), questions: rows.map((row) => [row]), answers: rows, ...qa },
    data: { exerciseMode: 'basic', calcType: 'timer', ...config },
  }
  let mode!: Mode
  const component = defineComponent({
    props: {
      data: Object,
      initReady: Number,
      initIndex: Number,
      initTime: Number,
      autoPlay: Boolean,
    },
    emits: ['answer', 'endcalc', 'back'],
    setup(given, { emit }) {
      // The mode has to be created within `setup` to belong to the component. The slot below
      // prints the current phase, so tests can look for its name in the rendered text.
      mode = useMode(given as never, emit, { phases: { question() {} }, ...options })
      return () => h(ModeFrame, { mode }, () => mode.phase)
    },
  })
  // Speech ends at once by default, so that no phase hangs on it.
  const sound = vi.fn<(name: string | readonly string[]) => Promise<void>>(() => Promise.resolve())
  const app = mountApp(component, {
    props: { data, initReady: 0, ...props },
    prepare(store) {
      store.AC.sound = sound as never
      store.AC.stopSound = vi.fn()
      Object.assign(store.competitionStatus, { pattern: 2, totalQuNumber: 3, ...record })
    },
  })
  return {
    ...app,
    mode,
    qa: data.qa,
    // The object that the mode writes its answers into, not a copy, so tests can read
    // `userAnswers` from it.
    sounds: () => sound.mock.calls.map(([name]) => name),
    emitted: (event: string) => app.wrapper.emitted(event),
  }
}

describe('the start', () => {
  it('counts down from 3, and starts the clock a second later', async () => {
    const { mode, sounds, store, wrapper } = play({ props: { initReady: 3 } })
    expect(sounds()).toEqual(['dududoo'])
    expect(wrapper.find('.ready').text()).toBe('3')
    // The count ends at 3 s and the clock starts at 4 s. At 4.9 s it therefore still shows 0, and
    // at 5.1 s it shows 1.
    await seconds(2.9)
    expect([mode.ready, mode.phase]).toEqual([1, undefined])
    await seconds(0.2)
    expect([mode.ready, mode.phase]).toEqual([0, 'question'])
    await seconds(1.8)
    expect(store.competitionStatus.gameTime).toBe(0)
    await seconds(0.2)
    expect(store.competitionStatus.gameTime).toBe(1)
  })

  it('shows a question at once without a count-down', async () => {
    const { mode, sounds } = play({ props: { initIndex: 2 } })
    expect([mode.phase, mode.list]).toEqual(['question', ['3']])
    expect(sounds()).toEqual([])
  })

  it('ends a set without questions at once, with the time of the paper', async () => {
    const { emitted } = play({ qa: { questions: [] }, record: { gameTime: 40 } })
    await seconds(0)
    expect(emitted('endcalc')).toEqual([[40]])
  })
})

it('drops the rest of a phase when an answer goes on', async () => {
  const log: string[] = []
  const { mode, store } = play({
    options: {
      phases: {
        async show({ wait, speak }) {
          log.push('shown')
          await wait(1)
          await speak('1十2')
          log.push('heard')
          return 'late'
        },
        late: () => void log.push('late'),
      },
    },
  })
  // This speech never ends by itself, so the second answer is sure to interrupt it.
  const speech = vi.fn<(text: readonly string[]) => Promise<never>>(() => new Promise(() => {}))
  store.AC.sound = speech as never
  await seconds(0.5)
  mode.answer('1')
  // At 1.4 s the wait of the first question would be over, but its phase was dropped at 0.5 s. The
  // second question has waited since then and speaks at 1.5 s.
  await seconds(0.9)
  expect(speech).not.toHaveBeenCalled()
  await seconds(0.2)
  expect(speech.mock.calls.map(([text]) => text)).toEqual([['1', '十', '2']])
  expect(store.AC.stopSound).not.toHaveBeenCalled()
  mode.answer('2')
  expect(store.AC.stopSound).toHaveBeenCalledOnce()
  await seconds(0.5)
  // Neither 'heard' nor 'late' appears: a dropped phase does not continue after its await, so it
  // cannot name a following phase either.
  expect(log).toEqual(['shown', 'shown', 'shown'])
})

describe('an answer in a contest', () => {
  it('is stored and reported, empty or not, and the next question is there at once', async () => {
    const markStart = { question: (phase: { markStart(): void }) => phase.markStart() }
    const { mode, qa, emitted, store, wrapper } = play({ options: { phases: markStart } })
    const start = Date.now()
    await seconds(2)
    expect(mode.answer('12')).toBe(true)
    expect([mode.questionIndex, store.isLoading]).toEqual([1, false])
    await seconds(1)
    mode.answer('')
    // No time passes before this answer, so it starts and ends at the same moment.
    mode.answer('3')
    expect(qa.userAnswers).toEqual(['12', '', '3'])
    expect(emitted('answer')).toEqual([
      [{ answer: '12', questionIndex: 0, startTime: start, endTime: start + 2000 }],
      [{ answer: '', questionIndex: 1, startTime: start + 2000, endTime: start + 3000 }],
      [{ answer: '3', questionIndex: 2, startTime: start + 3000, endTime: start + 3000 }],
    ])
    // Three seconds have passed, but the clock started one second after the first question
    // appeared.
    expect(emitted('endcalc')).toEqual([[2]])
    expect(store.competitionStatus.currentQuNumber).toBe(3)
    expect(mode.answer('4')).toBe(false)
    await wrapper.vm.$nextTick()
    expect(wrapper.text()).not.toContain('question')
  })
})

it('times a question that is at hand from the answer before it', async () => {
  const { mode, emitted } = play({
    options: {
      answers: { isAtHand: true },
      phases: {
        async question({ wait, markStart }) {
          await wait(1)
          markStart()
        },
      },
    },
  })
  const start = Date.now()
  await seconds(3)
  mode.answer('1')
  await seconds(3)
  mode.answer('2')
  const startTimes = emitted('answer')?.map(([answer]) => (answer as AnswerObj).startTime - start)
  // The first question has no answer before it and starts when its phase marks it, after 1 s. The
  // second starts with the answer at 3 s, and the later `markStart` of its phase changes nothing.
  expect(startTimes).toEqual([1000, 3000])
})

it('takes two answers to a question of two streams, and one life for both', async () => {
  const { mode, qa, emitted, store, wrapper } = play({
    options: { answers: { streams: 2 } },
    qa: { questions1: [['4'], ['5']], answers1: ['4', '5'] },
    config: { gameType: 'emigrated', lifeNumbers: 3 },
  })
  // Both halves are wrong here, against '1' and '4', yet they cost one life. In the next pair '2'
  // is right and '9' is wrong, which costs another and leaves 1 of 3.
  mode.answer('8')
  expect([mode.focusInput, mode.questionIndex]).toEqual([1, 0])
  expect(store.competitionStatus.currentQuNumber).toBe(1)
  await seconds(1)
  mode.answer('9')
  expect([mode.focusInput, mode.questionIndex]).toEqual([0, 1])
  mode.answer('2')
  mode.answer('9')
  const answers = emitted('answer')?.map(([answer]) => answer as AnswerObj) ?? []
  // Reported indexes count answers, not questions: twice the index of the question, plus 1 for its
  // second half.
  expect(answers.map(({ questionIndex }) => questionIndex)).toEqual([0, 1, 2, 3])
  expect(answers[0].startTime).toBe(answers[1].startTime)
  expect([qa.userAnswers, qa.userAnswers1]).toEqual([
    ['8', '2'],
    ['9', '9'],
  ])
  expect(store.competitionStatus.currentQuNumber).toBe(3)
  await wrapper.vm.$nextTick()
  expect(wrapper.find('.hearts').attributes('aria-label')).toBe('1 / 3')

  // The last question has no partner.
  mode.answer('3')
  expect(emitted('answer')?.[4]).toMatchObject([{ questionIndex: 4 }])
  expect(emitted('endcalc')).toHaveLength(1)
})

describe('play that resumes', () => {
  const markStart = { question: (phase: { markStart(): void }) => phase.markStart() }

  // All rows are read 4.1 s after mounting, with the question open since 3 s. A new contest paper
  // has its clock start at 4 s, so it shows 0. A resumed training starts it at 3 s and shows 1,
  // and a resumed contest counts the 3 s of the count-down as well and shows 4. The question time
  // adds `initTime` to what has passed.
  it.each([
    ['knows of the second that a new paper leaves out', 0, 88, [0, 1]],
    ['leaves out none itself', 60, '', [1, 61]],
    ['in a contest has its count-down counted', 60, 88, [4, 64]],
  ])('%s', async (_, initTime, scheduleId, time) => {
    const props = { initReady: 3, initTime }
    const { store } = play({ options: { phases: markStart }, props, record: { scheduleId } })
    await seconds(4.1)
    const { gameTime, questionTime } = store.competitionStatus
    expect([gameTime, Math.round(questionTime)]).toEqual(time)
  })

  it('counts the time for which its question was open before', async () => {
    const { mode, emitted, store } = play({
      options: { phases: markStart },
      props: { initTime: 60 },
    })
    const start = Date.now()
    await seconds(5)
    expect(store.competitionStatus.questionTime).toBe(65)
    mode.answer('1')
    expect(store.competitionStatus.questionTime).toBe(0)
    await seconds(2)
    mode.answer('2')
    // The 60 seconds from before move the start of the first question back beyond the mounting.
    // They are used up there: the second question starts plainly at the answer before it.
    expect(emitted('answer')).toMatchObject([
      [{ startTime: start - 60_000, endTime: start + 5000 }],
      [{ startTime: start + 5000, endTime: start + 7000 }],
    ])
  })

  it('asks only for the missing half of a pair', () => {
    const { mode, qa, emitted, wrapper } = play({
      options: { answers: { streams: 2 } },
      props: { initIndex: 1 },
      qa: {
        questions1: [['4'], ['5'], ['6']],
        answers1: ['4', '5', '6'],
        userAnswers: [, GIVEN_BEFORE] as string[],
      },
      config: { gameType: 'emigrated', lifeNumbers: 1 },
    })
    expect(mode.focusInput).toBe(1)
    mode.answer('5')
    expect(emitted('answer')).toMatchObject([[{ answer: '5', questionIndex: 3 }]])
    expect([mode.questionIndex, mode.focusInput, qa.userAnswers1[1]]).toEqual([2, 0, '5'])
    expect(wrapper.emitted('endcalc')).toBeUndefined()
  })
})

it('times answers by one clock, though the device puts its own right', async () => {
  const { mode, emitted } = play({ options: { answers: { isAtHand: true } } })
  const start = Date.now()
  await seconds(20)
  mode.answer('1')
  // The system time jumps back 15 s and then ahead 40 s, while 5 s really pass each time. The
  // reported times grow by 5 s, as they are reckoned from one origin and not from the time of day
  // at each answer.
  for (const change of [-15, 40]) {
    vi.setSystemTime(Date.now() + change * 1000)
    await seconds(5)
    mode.answer('2')
  }
  const times = emitted('answer')?.flatMap(([answer]) => {
    const { startTime, endTime } = answer as AnswerObj
    return [startTime, endTime].map((time) => (time - start) / 1000)
  })
  expect(times).toEqual([0, 20, 20, 25, 25, 30])
})

describe('the clock of a contest whose page is hidden', () => {
  // `remainDuration` is in minutes, so the paper lasts 120 s.
  const record = { scheduleId: 8, pattern: 1, remainDuration: 2 }

  // After 3.5 s the clock stands at 2.5 s; 60 s hidden and 1.5 s more give 64. The sleep of 3601 s
  // is not counted, which leaves 4, and 130 s stop at the limit of 120. The last row leaves at 0.5
  // s, within a count-down of 1 s: of 62 s in all, that second and the one before the clock starts
  // are taken off.
  it.each([
    ['runs on unseen', false, 60, 64],
    ['runs on while the device sleeps', true, 60, 64],
    ['takes a longer sleep for a clock put right', true, 3601, 4],
    ['can run out', true, 130, 120],
    ['has begun meanwhile', true, 60, 60, 0.5],
  ])('%s', async (_, isAsleep, hidden, gameTime, at = 3.5) => {
    const { store } = play({ record, props: { initReady: at < 1 ? 1 : 0 } })
    await seconds(at)
    await leave(hidden, isAsleep)
    await seconds(1.5)
    expect(store.competitionStatus.gameTime).toBe(gameTime)
    expect(store.competitionStatus.remainDuration * 60).toBeCloseTo(120 - gameTime)
  })

  it('waits in a training', async () => {
    const { store } = play({ record: { ...record, scheduleId: '' } })
    await seconds(3.5)
    await leave(60, true)
    await seconds(1.5)
    // Of the 65 s only the 5 on screen can count, less the second before the clock starts.
    expect(store.competitionStatus.gameTime).toBe(4)
  })
})

describe('a mode with a title', () => {
  const titled = { options: { kind: 'titled' } } as const

  it('refuses an empty answer, and takes one answer in half a second', async () => {
    const { mode, qa, store } = play(titled)
    expect(mode.answer('')).toBe(false)
    await seconds(0)
    expect(document.body.textContent).toContain('输入内容不能为空！')
    // The second answer arrives during the pause of the first. It is refused without being stored,
    // and the question changes only when the pause is over.
    expect([mode.answer('1'), mode.answer('2')]).toEqual([true, false])
    expect([mode.questionIndex, store.isLoading]).toEqual([0, true])
    await seconds(0.5)
    expect([mode.questionIndex, store.isLoading, qa.userAnswers]).toEqual([1, false, ['1']])
  })

  it('tells that the time is up, and ends once though an answer is under way', async () => {
    // Three seconds, written in minutes. The answer at 2.7 s would end its pause at 3.2 s, so the
    // time runs out in between.
    const record = { pattern: 1, remainDuration: 3 / 60 }
    const { mode, emitted, store, sounds } = play({ ...titled, props: { initIndex: 2 }, record })
    await seconds(2.7)
    mode.answer('3')
    await seconds(0.4)
    expect(document.body.textContent).toContain('时间到')
    expect([store.isLoading, sounds()]).toEqual([false, ['fail']])
    // The pause would have been over long ago. That no end has come by now shows that the answer
    // no longer goes on by itself; the set ends once, after the message.
    await seconds(1.3)
    expect(emitted('endcalc')).toBeUndefined()
    await seconds(5)
    expect(emitted('endcalc')).toEqual([[3]])
    expect(document.body.textContent).not.toContain('时间到')
  })

  it('stops when the player leaves, and lowers the overlay', async () => {
    const { mode, emitted, store } = play(titled)
    mode.answer('1')
    mode.back()
    await seconds(0.4)
    expect(store.isLoading).toBe(true)
    // The mode hands its clean-up to whoever hears the event. Leaving alone keeps the overlay up;
    // the call lowers it and stops both the pause and the clock.
    const [[clearData]] = emitted('back') as [[() => void]]
    clearData()
    expect(store.isLoading).toBe(false)
    await seconds(10)
    expect([mode.questionIndex, store.competitionStatus.gameTime]).toEqual([0, 0])
  })
})

describe('lives', () => {
  const emigrated = { gameType: 'emigrated' } as const

  it('end a set without lives at the first mistake', async () => {
    const { mode, emitted, sounds } = play({ config: emigrated })
    mode.answer('1')
    mode.answer('1')
    expect(sounds()).toEqual(['fail'])
    // The end comes with a timer and not within the call to `answer`, so the clock has to move a
    // little.
    await seconds(0.001)
    expect(emitted('endcalc')).toEqual([[0]])
    expect(emitted('answer')).toHaveLength(2)
  })

  it('that are lost in a contest stay lost, in their exercise', async () => {
    const config = { ...emigrated, lifeNumbers: 3 }
    const hearts = (wrapper: ReturnType<typeof play>['wrapper']) =>
      wrapper.get('.hearts').attributes('aria-label')
    const { mode, store } = play({ config, record: { scheduleId: 8 } })
    mode.answer('0')
    mode.answer('0')
    // The record names the exercise to which the lives belong. Handed to a second mount it gives 1
    // of 3 again, while a record of another exercise is passed over and all 3 are there.
    const { lives } = store.competitionStatus
    expect(hearts(play({ config, record: { scheduleId: 8, lives } }).wrapper)).toBe('1 / 3')
    const another = { exercise: 'another', left: 1 }
    expect(hearts(play({ config, record: { scheduleId: 8, lives: another } }).wrapper)).toBe(
      '3 / 3',
    )
  })

  // After the last question the set is over anyway, so a mistake there brings no 'fail' sound.
  // Without a right answer nothing can be called wrong, and play goes on.
  it('are not taken by the last answer, nor where nobody knows the right one', async () => {
    const last = play({ config: emigrated, props: { initIndex: 2 } })
    last.mode.answer('1')
    expect([last.sounds(), last.emitted('endcalc')]).toEqual([[], [[0]]])
    const { mode } = play({ config: emigrated, qa: { answers: [] } })
    mode.answer('1')
    expect(mode.questionIndex).toBe(1)
  })
})

// Either a schedule or automatic play is enough to take the button away, in both kinds.
it.each([
  ['contest', { scheduleId: 8 }, {}, false],
  ['contest', { scheduleId: '' }, {}, true],
  ['contest', { scheduleId: '' }, { autoPlay: true }, false],
  ['titled', { scheduleId: 8 }, {}, false],
  ['titled', { scheduleId: '' }, {}, true],
  ['titled', { scheduleId: '' }, { autoPlay: true }, false],
] as const)('offers the way back: %s, %j, %j: %s', (kind, record, props, offered) => {
  const { wrapper } = play({ options: { kind }, record, props })
  expect(wrapper.find('.closeBtn').exists()).toBe(offered)
})

it('says beside each answer how it is rounded, but in a contest', () => {
  const qa = {
    questions: [
      ['799', '÷6'],
      ['6', '÷2'],
    ],
    answers: ['133', '3'],
    questions1: [
      ['9', '÷3'],
      ['7', '÷2'],
    ],
    answers1: ['3', '4'],
  }
  const { mode } = play({ qa, options: { answers: { streams: 2 } } })
  const notes = ['1', '1', '1', '1'].map((answer) => {
    // The note must be read before answering, because the answer moves on to the next half or
    // question. 799 ÷6 and 7 ÷2 do not come out whole and carry a note; 9 ÷3 and 6 ÷2 do, and have
    // an empty one. Where notes are off, the value is undefined instead.
    const { note } = mode
    mode.answer(answer)
    return note
  })
  expect(notes).toEqual(['保留整数', '', '', '保留整数'])
  expect(play({ qa, record: { scheduleId: 8 } }).mode.note).toBeUndefined()
  expect(play({ qa, props: { autoPlay: true } }).mode.note).toBeUndefined()
})

it('lets the player choose a time for the next question', async () => {
  const choice = { speedControl: true, speedControlParam: 'duration', durationList: [1, 2] }
  const options = { ...choice, duration: '1' }
  const times: unknown[] = []
  const { mode, wrapper } = play({
    config: { options },
    options: { phases: { question: () => void times.push(options.duration) } },
  })
  expect(wrapper.findAll('.ctl-item').map((button) => button.classes('selected'))).toEqual([
    true,
    false,
  ])
  await wrapper.findAll('.ctl-item')[1].trigger('click')
  mode.answer('1')
  // The click does not run the phase of the open question again. The new time shows at the next
  // one, because the phase reads the option afresh; it is now the number 2 from the list, no
  // longer a string.
  expect(times).toEqual(['1', 2])
})
