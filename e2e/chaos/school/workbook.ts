import { groupBy, isEqual, sortBy } from 'es-toolkit'
import type { School } from '../../../sandbox/school/school'
import type { AnswerLists, Id } from '../../../src/api/schoolTypes'
import type { Device } from '../device'
import type { Span } from '../stopwatch'
import type { Place } from './errands'
import { subStagesOf } from './tasks'

/** A run of an exercise, or of several, that a student has played to its end. */
export interface Run extends Place {
  /** What was played: its title. */
  title: string
  answers: AnswerLists[]
  /** How many of them are right. */
  right: number
  /** What it must have taken. */
  span: Span
  /** The student has seen how it went. Else the run may be lost with the page. */
  isSeen: boolean
  /** The student has left the tablet since, and nothing of it was said to stay there. */
  isHandedIn?: boolean
}

/** What the service has of a run. */
interface Saved extends Pick<Run, 'student' | 'title' | 'answers' | 'right'> {
  seconds: number
  /** Of a homework: the app can ask what has arrived of it. */
  part?: Id
}

/** Those that the course began with took no answers. */
const stageRuns = (school: School): Saved[] =>
  school.stageResults
    .filter((one) => one.student_through_content.length > 0)
    .map((one) => ({
      student: one.student,
      title: subStagesOf(school).find(({ id }) => id === one.sub_through_id)!.title,
      answers: one.student_through_content,
      right: one.correct_count,
      seconds: one.duration,
    }))

const homeworkRuns = ({ homework }: School): Saved[] =>
  homework.flatMap(({ works, parts }) =>
    works.flatMap(({ student, submissions }) =>
      submissions.map((one) => ({
        student,
        title: parts.find(({ id }) => id === one.sub_homework_id)!.homework_content.title,
        answers: [one.student_homework_content],
        right: one.correct_count,
        seconds: Number(one.duration),
        part: one.sub_homework_id,
      })),
    ),
  )

const isOf = (run: Run, { student, title, answers }: Saved) =>
  isEqual([run.student, run.title, run.answers], [student, title, answers])

const isFair = ({ span }: Run, { seconds }: Saved) =>
  span.least <= seconds * 1000 && seconds * 1000 <= span.most

/** The service has as good a run of the same part: a save that has waited is not needed any more. */
const isCovered = (run: Run, saved: readonly Saved[]) =>
  saved.some(
    (one) =>
      one.part !== undefined &&
      isEqual([one.student, one.title], [run.student, run.title]) &&
      (one.right > run.right || (isOf(run, one) && isFair(run, one))),
  )

const nameOf = ({ student, title, answers }: Pick<Run, 'student' | 'title' | 'answers'>) =>
  `${title}, played by ${student.account} as ${JSON.stringify(answers)},`

/** What students have played, to be compared with what the service knows of it. */
export function createWorkbook(school: School, devices: readonly Device[]) {
  const runs: Run[] = []
  const strays = new Set<string>()

  /** Each run takes one of the saved ones, first those whose result was seen: others may be lost. */
  function compare() {
    const saved = [...homeworkRuns(school), ...stageRuns(school)]
    const left = [...saved]
    const missing = sortBy(runs, [(run) => !run.isSeen]).filter((run) => {
      const alike = left.filter((one) => isOf(run, one))
      const own = alike.find((one) => isFair(run, one)) ?? alike[0]
      if (own) left.splice(left.indexOf(own), 1)
      return run.isSeen && !(own && isFair(run, own)) && !isCovered(run, saved)
    })
    return { missing, left }
  }

  const isIn = ({ answers: [first], part }: Saved) => {
    const { userAnswers, userAnswers1 } = first
    const texts = [userAnswers, userAnswers1, ...(part === undefined ? [] : [String(part)])]
    return (body: string) => texts.every((text) => body.includes(JSON.stringify(text)))
  }

  /** What counts of each part is the last save. One that has waited must not take a better one's place. */
  function findWorsened(): Saved[] {
    const parts = Object.values(
      groupBy(homeworkRuns(school), ({ student, part }) => `${student.account} ${part}`),
    )
    return parts.flatMap((saves) => {
      const last = saves.at(-1)!
      const hasWaited = devices.some(({ posted }) => posted.filter(isIn(last)).length > 1)
      return hasWaited && saves.some(({ right }) => right > last.right) ? [last] : []
    })
  }

  /** The server has said no to the run, or to whoever looked for it. */
  function isRefused({ device, student, title, answers: [{ userAnswers }] }: Run) {
    const homework = school.homework.find(({ parts }) =>
      parts.some(({ homework_content }) => homework_content.title === title),
    )
    const work = homework?.works.find((one) => one.student === student)
    return [...device.refused].some(
      (text) => text.startsWith(`?id=${work?.id}&`) || text.includes(JSON.stringify(userAnswers)),
    )
  }

  return {
    get count() {
      return runs.filter(({ isSeen }) => isSeen).length
    },
    add: (run: Run) => void runs.push(run),
    /** Somebody has played this by mistake. */
    addStray: (title: string) => void strays.add(title),
    /** A part without questions, which is done or not. */
    addOnce({ student, device }: Place, title: string) {
      if (runs.some((run) => run.student === student && run.title === title)) return
      const answers = [{ userAnswers: [], userAnswers1: [] }]
      const span = { least: 0, most: 0 }
      runs.push({ student, device, title, answers, right: 1, span, isSeen: true })
    },
    /** What has not arrived yet is lost: the tablet had no place to write it down. */
    forget(device: Device) {
      for (const run of compare().missing) if (run.device === device) run.isSeen = false
    },
    /**
     * Its student has left a tablet that did not ask. Gives what has stayed there all the same, though the
     * server has never refused it.
     */
    handIn({ student, device }: Place): string[] {
      const { missing } = compare()
      const own = runs.filter((run) => run.student === student && run.device === device)
      for (const run of own) run.isHandedIn = !missing.includes(run)
      return own
        .filter((run) => !run.isHandedIn && !isRefused(run))
        .map((run) => `${nameOf(run)} stays behind, and nobody has asked`)
    },
    /** What is wrong with how a part of a homework reads to its student. */
    faultOf({ student, device }: Place, title: string, isDone: boolean): string | undefined {
      const isOwn = (one: Pick<Run, 'student' | 'title'>) =>
        one.student === student && one.title === title
      const own = runs.filter(isOwn)
      const isKnown = own.some((run) => run.isSeen && (run.isHandedIn || run.device === device))
      if (isKnown && !isDone) return `${title}, which ${student.account} has done, reads as open`
      const isPlayed = own.length > 0 || strays.has(title) || homeworkRuns(school).some(isOwn)
      if (isPlayed || !isDone) return undefined
      return `${title}, which ${student.account} has not played, reads as done`
    },
    /** The runs that have not arrived. */
    waiting: (): readonly Run[] => compare().missing,
    reckon(): string[] {
      const { missing, left } = compare()
      // The server can't be asked for runs of a stage: one under way when something broke may be there twice.
      const isRepeated = (one: Saved) =>
        devices.some(({ doubtful, forgotten }) =>
          (one.part === undefined ? doubtful : forgotten).some(isIn(one)),
        )
      return [
        ...missing.map((run) => `${nameOf(run)} is not there, or not with its time`),
        ...left
          .filter((one) => !isRepeated(one) && !strays.has(one.title))
          .map((one) => `${nameOf(one)} is there, and nobody has played it`),
        ...findWorsened().map((one) => `${nameOf(one)} has taken the place of a better one`),
      ]
    },
  }
}

export type Workbook = ReturnType<typeof createWorkbook>
