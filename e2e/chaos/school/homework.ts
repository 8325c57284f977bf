/*
 * Builds a school in which each student of the first class has two homeworks of five parts, and
 * finds parts again by their titles. Every homework is published for a single student, and its
 * parts carry that student's name, so a title can serve as the key to a part as long as names
 * differ.
 */
import { drawFrom, randomFrom } from '../../../sandbox/contest/questions'
import { clockText, DAY } from '../../../sandbox/school/dates'
import { publish } from '../../../sandbox/school/homework'
import { createSchool, type School } from '../../../sandbox/school/people'
import {
  asTask,
  numbersToWrite,
  oralTask,
  sums,
  twoAtOnce,
  type TaskSettings,
} from '../../../sandbox/school/tasks'
import type { SubHomework } from '../../../src/api/schoolTypes'

/** What a homework may ask for: few questions of several kinds. */
const KINDS: readonly [settings: TaskSettings, questions: number][] = [
  [sums(3), 4],
  [numbersToWrite(3), 4],
  [twoAtOnce(2), 4],
  [sums(2, 'lightningcal'), 2],
]

/** A school whose students have homework. The title of a part says whose it is. */
export function createHomework(seed: number): School {
  const school = createSchool()
  const [schoolClass] = school.classes
  // From one day ago to nine days ahead, so the homework has begun and is not yet due.
  const [start, end] = [-1, 9].map((days) => clockText(school.now() + days * DAY))
  // For a student A and the title 早课, the parts are A早课1 to A早课4 in the order of KINDS, then A早课0
  // for the oral one.
  const tasks = (name: string) => [
    ...KINDS.map(([{ mode, data }, numberOfQuestion], place) => ({
      ...asTask({ mode, data: { ...data, numberOfQuestion } }),
      title: `${name}${place + 1}`,
    })),
    { ...oralTask('打百子'), title: `${name}0` },
  ]
  // The tasks have to be made inside this callback, where questions are drawn from the seed.
  drawFrom(randomFrom(seed), () => {
    for (const student of schoolClass.students) {
      for (const title of ['早课', '晚课']) {
        const name = `${student.name}${title}`
        publish(school, schoolClass, { title, start, end, tasks: tasks(name), students: [student] })
      }
    }
  })
  return school
}

export const partsOf = ({ homework }: School) => homework.flatMap(({ parts }) => parts)

export const titleOf = ({ homework_content: { title } }: SubHomework) => title

/** The part that a practice names. */
export const partNamed = (school: School, title: string) =>
  partsOf(school).find((part) => titleOf(part) === title)
