import { range, sumBy } from 'es-toolkit'
import type { AnswerLists } from '../../../src/api/schoolTypes'
import { isRight } from '../../../src/questions/answerText'
import type { Device } from '../device'
import type { Journal } from '../journal'
import type { View } from '../sights'
import type { Place } from './errands'
import type { StudentSight } from './sights'
import type { Task } from './tasks'
import type { Run, Workbook } from './workbook'

/** Milliseconds that the clock of an exercise may lag behind, or run on after the last answer. */
const LAG = 2500

const STREAMS = [
  ['userAnswers', 'answers'],
  ['userAnswers1', 'answers1'],
] as const

/** Which answers the app will ask for, in their order: all, or those that were wrong. */
const asked = ({ exercises }: Task, before?: readonly AnswerLists[]) =>
  exercises.flatMap((exercise, index) => {
    const streams = STREAMS.filter(([, right]) => exercise[right].length > 0)
    return range(exercise.answers.length)
      .map((place) =>
        streams.map(([given, right]) => ({ index, place, given, right: exercise[right][place] })),
      )
      .filter((pair) =>
        pair.some(({ given, place, right }) => !isRight(before?.[index][given][place], right)),
      )
      .flat()
  })

const countRight = ({ exercises }: Task, answers: readonly AnswerLists[]) =>
  sumBy(exercises, (exercise) =>
    sumBy(STREAMS, ([given, right]) => {
      const own = answers[exercises.indexOf(exercise)][given]
      return exercise[right].filter((text, place) => isRight(own[place], text)).length
    }),
  )

const ASKED: readonly string[] = ['keypad', 'firstOfTwo', 'secondOfTwo']
const PLAYING: readonly string[] = [...ASKED, 'practice', 'busy', 'question']

/** What a student plays, with its answers and its time, up to the sight of its result. */
export function createPractice(device: Device, journal: Journal, workbook: Workbook) {
  let task: Task | undefined
  let left: ReturnType<typeof asked> = []
  let answers: AnswerLists[] = []
  let run: Run | undefined
  /** Since when something is being played, and how long its questions were seen. */
  let since = 0
  let open = 0
  let last = { isAsked: false, at: 0, slept: 0, loads: 0 }

  function begin(wanted?: Task, before?: AnswerLists[]) {
    task = wanted
    run = undefined
    left = task ? asked(task, before) : []
    const none = () => ({ userAnswers: [], userAnswers1: [] })
    answers = structuredClone(before) ?? task?.exercises.map(none) ?? []
  }

  return {
    /** Something is chosen: a task, or what nobody saves. */
    begin: (wanted?: Task) => begin(wanted),
    /** Follows the time by what is seen. A page that loads anew plays nothing. */
    watch({ sight }: View<StudentSight>) {
      const { slept, loads } = device
      if (loads !== last.loads) begin()
      const isAsked = ASKED.includes(sight)
      const isSame = slept === last.slept && loads === last.loads
      if (last.isAsked && isAsked && isSame) open += journal.passed - last.at
      if (!PLAYING.includes(sight)) {
        since = journal.passed
        open = 0
      }
      last = { isAsked, at: journal.passed, slept, loads }
    },
    get task() {
      return task
    },
    /** The right answer to what is asked, where it is known. */
    get rightAnswer() {
      return left[0]?.right
    },
    answer(text: string, place: Place) {
      const next = left.shift()
      // A stray press has begun it once more, in whatever way.
      if (task && !next) workbook.addStray(task.title)
      if (!task || !next) return
      answers[next.index][next.given][next.place] = text
      if (left.length > 0) return
      const lag = LAG * answers.length
      const span = { least: open - lag, most: journal.passed - since + lag }
      const right = countRight(task, answers)
      run = { ...place, title: task.title, answers, right, span, isSeen: false }
      workbook.add(run)
    },
    /** The result is on the screen. */
    see() {
      if (run) run.isSeen = true
      else if (task) journal.fail(`${task.title} has a result, and lacks ${left.length} answers`)
    },
    repeat: (onlyErrors: boolean) => begin(task, onlyErrors ? answers : undefined),
  }
}
