import { errors } from '@playwright/test'
import type { Given } from '../../sandbox/contest/record'
import type { Player } from '../../sandbox/world'
import type { Device } from './device'
import type { Journal } from './journal'
import type { Ledger } from './ledger'
import type { Child, Dice } from './plan'
import { confirm, look, press, signIn, tap, type Sight } from './sights'
import { resting, type Task } from './tasks'

/** Who sits at the tablet, and what for. */
export interface Seat {
  child: Child
  player: Player
  task: Task
}

/** Answers that are wrong, or odd. */
const oddAnswer = (dice: Dice) => dice.pick(['', '0.5', String(dice.between(1, 99_999))])

/** The place of a question in its exercise. */
const placeOf = ({ row }: Given, questions: readonly Given[]) =>
  questions
    .filter((one) => one.row.questionTypeId === row.questionTypeId)
    .findIndex((one) => one.row === row)

/** What children do at what they see. */
export function createChild(
  device: Device,
  ledger: Ledger,
  journal: Journal,
  dice: Dice,
  isImpatient: boolean,
) {
  /** How often a thumb hits what it presses. */
  const times = () => (isImpatient ? dice.pick([1, 2, 4]) : 1)
  /** The number that was on the screen last. */
  let shown = ''

  /** The question that is asked: the next one, unless the number tells otherwise. */
  function findAsked({ questions, scheduleId }: Task): Given | undefined {
    const next = questions.find((question) => !ledger.isAnswered(question))
    const isNumber = (next ?? questions[0]).row.metadata.data.calcType === 'timer'
    if (!isNumber || !shown || shown === next?.rightAnswer) return next

    const place = questions.findIndex(({ rightAnswer }) => rightAnswer === shown)
    const asked = questions[place]
    // A round of a training that was interrupted begins anew, and only its end counts.
    const isAllowed = scheduleId === '' || ledger.isDoubtful(asked)
    if (isAllowed) ledger.forget(questions.slice(place))
    else journal.fail(`${shown} is asked, and not ${next?.rightAnswer}`)
    return asked
  }

  async function answer({ player, task }: Seat) {
    if (task === resting) return leave()
    const question = findAsked(task)
    if (!question) return journal.fail('There is no question left to answer')
    const text = dice.onceIn(3) ? oddAnswer(dice) : question.rightAnswer
    const at = await confirm(device.page, text, times())
    if (at === undefined) return
    shown = ''
    const { questionId } = question.row
    ledger.add({ questionId, player: player.id, scheduleId: task.scheduleId, text, at })
    journal.note(`"${text}" is the answer to ${questionId}`)
  }

  /** An earlier press may lead on from the form while it is being filled in. */
  const enter = ({ child }: Seat) =>
    signIn(device.page, child.phone, times()).catch((error: unknown) => {
      if (!(error instanceof errors.TimeoutError)) throw error
    })

  /** Out of a training that nobody wanted. */
  const leave = () => tap(device.page, '.practiceFrame .closeBtn', times())

  /** When one half of a pair was answered before a restart, both are asked. The first answer stands. */
  async function answerFirst(seat: Seat) {
    const { questions } = seat.task
    const next = questions.find((question) => !ledger.isAnswered(question))
    if (!next || placeOf(next, questions) % 2 === 0) return answer(seat)
    await confirm(device.page, oddAnswer(dice), times())
    journal.note('half of the pair is answered once more')
  }

  /** Another child's name on the screen: it has to be signed out. */
  async function checkName({ player }: Seat, text: string) {
    if (!text.includes(String(player.info.userName))) await tap(device.page, '.p-set', times())
  }

  const acts: Partial<Record<Sight, (seat: Seat, text: string) => unknown>> = {
    account: enter,
    number({ task }, text) {
      shown = text.replaceAll(',', '')
      return task === resting && leave()
    },
    practice: ({ task }) => task === resting && leave(),
    firstOfTwo: answerFirst,
    keypad: answer,
    trainings: checkName,
    day: checkName,
  }
  const PRESSED = [
    'signedOut',
    'consent',
    'picker',
    'speechMissing',
    'soundTest',
    'trainingOver',
    'report',
    'settings',
  ] as const
  for (const name of PRESSED) acts[name] = () => press(device.page, name, times())

  /** Looks at the screen, and does what a child would. */
  return async function act(seat: Seat): Promise<{ sight: Sight; text: string }> {
    const { sight, text } = await look(device.page)
    await acts[sight]?.(seat, text)
    return { sight, text }
  }
}
