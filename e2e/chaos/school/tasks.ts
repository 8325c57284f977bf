/*
 * Builds the school that the plays use, and turns its homework parts and sub-stages into tasks.
 * The stages are set up first, since the stage results of each student are made from them;
 * homework is published along the way. The functions at the end read the same school, so a title
 * on a page leads back to its part or sub-stage.
 */
import { drawFrom, randomFrom } from '../../../sandbox/contest/questions'
import type { Stage } from '../../../sandbox/school/stages'
import { clockText, DAY } from '../../../sandbox/school/dates'
import { publish } from '../../../sandbox/school/homework'
import { createSchool, type Account, type School } from '../../../sandbox/school/school'
import {
  asTask,
  numbersToWrite,
  oralTask,
  sums,
  twoAtOnce,
  type TaskSettings,
} from '../../../sandbox/school/tasks'
import type { SubHomework } from '../../../src/api/schoolTypes'
import type { Qa } from '../../../src/questions/types/qa'

/** What a student opens to play it. */
export interface Task {
  /** Known to nobody else. */
  title: string
  exercises: readonly Pick<Qa, 'answers' | 'answers1'>[]
  /** A stage's questions are made on the device: its answers are empty. */
  isHomework: boolean
}

/**
 * Makes a copy with its own number of questions and leaves the settings passed in as they are.
 */
const few = ({ mode, data }: TaskSettings, numberOfQuestion: number) => ({
  mode,
  data: { ...data, numberOfQuestion },
})

/** What a homework asks for. */
const KINDS: readonly TaskSettings[] = [
  few(sums(3), 4),
  few(numbersToWrite(3), 4),
  few(twoAtOnce(2), 4),
  few(sums(2, 'lightningcal'), 2),
]

const STAGES: Record<string, Record<string, TaskSettings[]>> = {
  起步: { 看数: [few(numbersToWrite(2), 3)], 加减: [few(sums(2), 2), few(numbersToWrite(3), 2)] },
  进阶: { 多笔: [few(sums(4), 3)] },
}

/**
 * The id of a sub-stage is ten times that of its stage, plus its place: 起步 has 10 and 11, 进阶 has
 * 20. With more than ten in a stage the ids would run into those of the next.
 */
const createStages = (): Stage[] =>
  Object.entries(STAGES).map(([title, subStages], index) => ({
    id: index + 1,
    title,
    subThrough: Object.entries(subStages).map(([title, taskitem], place) => ({
      id: (index + 1) * 10 + place,
      through_id: index + 1,
      title,
      taskitem,
    })),
  }))

export const subStagesOf = ({ stages }: School) => stages.flatMap(({ subThrough }) => subThrough)

/** A school of two students, who have homework, some of it the same, and may open every stage. */
export function createTasks(seed: number): School {
  const school = createSchool()
  const [schoolClass] = school.classes
  // Homework runs from one day before the school's present time to nine days after it.
  const [start, end] = [-1, 9].map((days) => clockText(school.now() + days * DAY))
  // The name 早课 gives 早课1 to 早课4, and 早课0 for the oral task. Titles are searched for within the
  // text of a page, so a tenth kind would cause mix-ups: 早课10 contains 早课1.
  const tasks = (name: string) => [
    ...KINDS.map((task, place) => ({ ...asTask(task), title: `${name}${place + 1}` })),
    { ...oralTask('打百子'), title: `${name}0` },
  ]
  school.stages = createStages()
  drawFrom(randomFrom(seed), () => {
    const give = (title: string, students: readonly Account[]) =>
      publish(school, schoolClass, { title, start, end, tasks: tasks(title), students })
    // One homework goes to the whole class and one to each student alone, so it can be noticed
    // when a title is shown to the wrong student.
    give('早课', schoolClass.students)
    for (const student of schoolClass.students) {
      give(`${student.name}晚课`, [student])
      for (const { id, through_id } of subStagesOf(school)) {
        const counts = { correct_count: 1, incorrect_count: 0, duration: 1, star: 1 }
        const ids = { through_id, sub_through_id: id }
        const rest = { student_through_content: [], student, create_time: start }
        school.stageResults.push({ ...ids, ...counts, ...rest })
      }
    }
  })
  return school
}

export const partsOf = ({ homework }: School) => homework.flatMap(({ parts }) => parts)

export const titleOf = ({ homework_content: { title } }: SubHomework) => title

/**
 * A part without an exercise still gets one, with no answers in it.
 */
export const taskOfPart = (part: SubHomework): Task => ({
  title: titleOf(part),
  exercises: [part.homework_content.exercise ?? { answers: [], answers1: [] }],
  isHomework: true,
})

/**
 * 加减 becomes two exercises with two answers each. Without a number of questions the length falls
 * back to 0, since Array would otherwise make one entry out of a value that is no number.
 */
export const taskOfSubStage = ({ title, taskitem }: Stage['subThrough'][number]): Task => ({
  title,
  exercises: taskitem.map(({ data }) => ({
    answers: Array<string>(('numberOfQuestion' in data && data.numberOfQuestion) || 0).fill(''),
    answers1: [],
  })),
  isHomework: false,
})
