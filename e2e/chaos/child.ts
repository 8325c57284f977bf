import { errors } from '@playwright/test'
import type { Given } from '../../sandbox/contest/record'
import type { Player } from '../../sandbox/world'
import type { Device } from './device'
import { createDoor } from './door'
import { createEars } from './ears'
import type { Journal } from './journal'
import type { Ledger } from './ledger'
import type { Child, Dice } from './plan'
import { confirm, look, press, signIn, tap, type Sight, type View } from './sights'
import type { Stopwatch } from './stopwatch'
import { ASKED, resting, type Task } from './tasks'

/** Who sits at the tablet, and what for. */
export interface Seat {
  child: Child
  player: Player
  task: Task
}

interface Surroundings {
  device: Device
  ledger: Ledger
  journal: Journal
  stopwatch: Stopwatch
  dice: Dice
  isImpatient: boolean
}

/** The first half of a pair, where only the server has its answer. */
const TICK = '✓'

/** The place of a question in its exercise. */
const placeOf = ({ row }: Given, questions: readonly Given[]) =>
  questions
    .filter((one) => one.row.questionTypeId === row.questionTypeId)
    .findIndex((one) => one.row === row)

/** What children do at what they see. */
export function createChild(surroundings: Surroundings) {
  const { device, ledger, journal, stopwatch, dice, isImpatient } = surroundings
  const ears = createEars(device, journal)
  const door = createDoor(device, journal)
  /** How often a thumb hits what it presses. */
  const times = () => (isImpatient ? dice.pick([1, 2, 4]) : 1)
  /** The number that was on the screen last. */
  let shown = ''
  /** Whose name was on the screen last. */
  let signedIn: Player | undefined

  /** An answer that is wrong, or odd. An exercise with a title takes no empty one. */
  const oddAnswer = ({ row }: Given) =>
    dice.pick([
      row.metadata.data.calcType === 'tingshuxieshu' ? '7' : '',
      '0.5',
      String(dice.between(1, 99_999)),
    ])

  /** The question that is asked: the next one, unless the number tells otherwise. */
  function findAsked({ questions, scheduleId }: Task): Given | undefined {
    const next = questions.find((question) => !ledger.isAnswered(question))
    const isNumber = (next ?? questions[0]).row.metadata.data.calcType === 'timer'
    if (!isNumber || !shown || shown === next?.rightAnswer) return next

    const place = questions.findIndex(({ rightAnswer }) => rightAnswer === shown)
    const asked = questions[place]
    // A round of a training that was interrupted begins anew, and only its end counts.
    const isAllowed = scheduleId === '' || (asked && ledger.isDoubtful(asked))
    if (isAllowed) ledger.forget(questions.slice(place))
    else journal.fail(`${shown} is asked, and not ${next?.rightAnswer}`)
    return asked
  }

  async function answer({ player, task }: Seat, { sounds }: View, isHalf = false) {
    if (task === resting) return leave()
    const question = findAsked(task)
    if (!question) return journal.fail('There is no question left to answer')
    if (task.paper?.isHandedIn) {
      journal.fail(`The end of ${task.paper.name} has been reported, and it goes on`)
    }
    // Who is sure of it does not wait for the end.
    if (!ears.hasHeard(question, sounds) && !dice.onceIn(20)) return
    const text = dice.onceIn(3) ? oddAnswer(question) : question.rightAnswer
    const at = await confirm(device.page, text, times())
    if (at === undefined) return
    shown = ''
    ears.forget(sounds)
    const { questionId } = question.row
    const { scheduleId } = task
    ledger.add({ questionId, player: player.id, scheduleId, text, at, span: stopwatch.span() })
    if (!isHalf) stopwatch.next()
    journal.note(`"${text}" is the answer to ${questionId}`)
  }

  /** The two questions of the pair that is asked. */
  function findPair({ questions }: Task): [Given, Given] | undefined {
    const next = questions.find((question) => !ledger.isAnswered(question))
    const first = next && questions.indexOf(next) - (placeOf(next, questions) % 2)
    return first === undefined ? undefined : [questions[first], questions[first + 1]]
  }

  /** Only what a tablet that died could not save is asked once more. */
  async function answerFirst(seat: Seat, view: View) {
    const [first] = findPair(seat.task) ?? []
    if (first && ledger.isAnswered(first)) {
      const isLost = ledger.isDoubtful(first)
      if (isLost) ledger.forget([first])
      else journal.fail(`Half of a pair, ${first.row.questionId}, is asked once more`)
      if (!isLost) return void (await confirm(device.page, '1', times()))
    }
    return answer(seat, view, true)
  }

  async function answerSecond(seat: Seat, view: View) {
    const [first] = findPair(seat.task) ?? []
    const text = first && ledger.textOf(first)
    if (first && view.given !== text && view.given !== TICK) {
      journal.fail(`"${view.given}" stands for the answer to ${first.row.questionId}, "${text}"`)
    }
    return answer(seat, view)
  }

  /** An earlier press may lead on from the form while it is being filled in. */
  async function enter({ child, player }: Seat) {
    // Who could write nothing down has to ask.
    const isForgetful = isImpatient || device.hasForgotten
    if (signedIn === player && !isForgetful) journal.fail('The player has been signed out')
    signedIn = undefined
    door.knock()
    // Presses may have led to somebody else's form for a first password.
    await tap(device.page, '.login .closeBtn')
    await signIn(device.page, child.phone, times()).catch((error: unknown) => {
      if (!(error instanceof errors.TimeoutError)) throw error
    })
  }

  /** Out of a training that nobody wanted. */
  const leave = () => tap(device.page, '.practiceFrame .closeBtn', times())

  /** Another child's name on the screen: it has to be signed out. */
  async function checkName({ player }: Seat, { text }: View) {
    if (text.includes(String(player.info.userName))) signedIn = player
    else await tap(device.page, '.p-set', times())
  }

  const acts: Partial<Record<Sight, (seat: Seat, view: View) => unknown>> = {
    account: enter,
    number({ task }, { text }) {
      shown = text.replaceAll(',', '')
      return task === resting && leave()
    },
    practice: ({ task }) => task === resting && leave(),
    firstOfTwo: answerFirst,
    secondOfTwo: answerSecond,
    keypad: answer,
    trainings: checkName,
    day: checkName,
    // What is missing may come with another try, or never.
    speechMissing: () => tap(device.page, `.download-fail .${dice.pick(['redo', 'quiet'])}`),
  }
  const PRESSED = [
    'signedOut',
    'consent',
    'names',
    'picker',
    'soundTest',
    'silence',
    'trainingOver',
    'report',
    'settings',
  ] as const
  for (const name of PRESSED) acts[name] = () => press(device.page, name, times())

  /** Looks at the screen, and does what a child would. */
  return async function act(seat: Seat): Promise<View> {
    const view = await look(device.page)
    const { sight, errors, clock } = view
    door.see(sight)
    const [error] = errors
    if (error && ASKED.includes(sight)) journal.fail(`"${error}" covers a question`)
    if (clock && seat.task.paper) stopwatch.read(clock, seat.task.paper.limit)
    await acts[sight]?.(seat, view)
    return view
  }
}
