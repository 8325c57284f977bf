import { omit, range } from 'es-toolkit'
import type { SelectedTaskRow } from '../../src/api/schoolTypes'
import { drawFrom, randomFrom } from '../contest/questions'
import { clockText, dayOf, daysLater, timeOf } from './dates'
import { publish } from './homework'
import {
  createSchool,
  person,
  type Homework,
  type School,
  type SchoolClass,
  type StudentWork,
} from './school'
import {
  asTask,
  drawnBeads,
  hundredBeads,
  levelTraining,
  numbersToWrite,
  oralTask,
  products,
  quotientsWithRemainder,
  sameNumber,
  sums,
  twoAtOnce,
} from './tasks'

/** The other classes of t01, and who is in them. */
const classes: Record<string, string> = {
  启蒙二班: '许知夏 陈一诺 沈嘉禾 顾南星 陆小舟 何子墨 宋清越 唐果',
  提高一班: '韩雨桐 冯一鸣 曹书言 彭悦 蒋乐天 蔡明哲 余若溪',
  提高二班: '潘子昂 杜思远 戴诗涵 夏之行',
  冲刺班: '钟灵 汪洋 田野',
  周末班: '任可心',
  暑期班: '',
}
const CLASSMATES = '方小禾 叶知秋 石磊 苏晴 罗星辰 梁思齐 郑好 谢朗 孟夏 江一帆'

const REWARDS =
  '明日之星 心算新秀 珠算能手 进步之星 勤奋之星 速算达人 全勤之星 细心小将 口诀大王 学习标兵 闪电快手 乐学少年 坚持之星'

const everyKind = () => [
  asTask(sums(3)),
  asTask(twoAtOnce(2)),
  asTask(quotientsWithRemainder()),
  asTask(drawnBeads()),
  oralTask('在算盘上打一遍百子（1 加到 100），请家长看着。'),
]

interface Plan {
  title: string
  /** The first and the last one, counted from today. */
  days: readonly [number, number]
  tasks: () => SelectedTaskRow[]
}

/** The present homework of the first class. */
const recent: Plan[] = [
  { title: '周末挑战', days: [3, 5], tasks: () => [asTask(sums(5)), asTask(products(3))] },
  { title: '明天的练习', days: [1, 1], tasks: () => [asTask(numbersToWrite(4))] },
  { title: '珠算基本功', days: [-3, 3], tasks: () => [asTask(sameNumber(25))] },
  { title: '乘法热身', days: [-2, 4], tasks: () => [asTask(products(2))] },
  {
    title: '心算小冲刺',
    days: [-1, 2],
    tasks: () => [asTask(sums(3)), asTask(numbersToWrite(3))],
  },
  { title: '今天的练习', days: [0, 1], tasks: everyKind },
]

/** A wrong answer that looks like the right one. */
const miss = (answer: string) => answer.replace(/\d$/, (digit) => String((Number(digit) + 1) % 10))

/** A student plays all parts of a homework, and gets the first questions of each wrong. */
function play({ parts }: Homework, { submissions }: StudentWork, mistakes: number, time: string) {
  for (const { id, homework_content: task } of parts) {
    const isOral = task.mode === 'kszy'
    const { answers, answers1 } = task.exercise ?? { answers: [], answers1: [] }
    const wrong = isOral ? 0 : Math.min(mistakes, answers.length)
    const count = isOral ? 1 : answers.length + answers1.length
    submissions.push({
      sub_homework_id: id,
      correct_count: count - wrong,
      incorrect_count: wrong,
      duration: isOral ? 0 : count * 7 + mistakes * 3,
      student_homework_content: {
        userAnswers: answers.map((answer, index) => (index < wrong ? miss(answer) : answer)),
        userAnswers1: answers1,
      },
      create_time: time,
    })
  }
}

/** Students play a homework once, twice or not at all; the teacher has seen some of it. */
function playAll(homework: Homework, turn: number, now: string) {
  for (const [index, work] of homework.works.entries()) {
    const attempts = (index + turn) % 3
    for (const attempt of range(attempts)) {
      const evening = clockText(timeOf(homework.start) + (18 + attempt) * 3_600_000)
      play(homework, work, attempt === 0 ? (index + turn) % 4 : 0, evening < now ? evening : now)
    }
    if (attempts > 0 && (index + turn) % 4 < 2) work.comment = '做得很认真，继续加油！'
  }
}

function fillClasses({ students, teachers, classes: there, nextId }: School) {
  const [teacher] = teachers.accounts
  const enrol = (names: string) =>
    names
      .split(' ')
      .filter(Boolean)
      .map((name) => {
        const student = person(nextId(), `s${1001 + students.accounts.length}`, name)
        students.accounts.push(student)
        return student
      })
  there[0].students.push(...enrol(CLASSMATES))
  for (const [name, names] of Object.entries(classes)) {
    there.push({ id: nextId(), name, teacher, students: enrol(names) })
  }
  // In no class yet.
  enrol('白小鹿')
  const other = person(nextId(), 't02', '秦岚')
  teachers.accounts.push(other)
  there.push({ id: nextId(), name: '少年宫班', teacher: other, students: enrol('严冬 魏然') })
}

function giveHomework(school: School, now: string) {
  const [first, ...others] = school.classes
  const give = (
    schoolClass: SchoolClass,
    title: string,
    [from, to]: readonly [number, number],
    tasks: SelectedTaskRow[],
  ) => {
    const start = `${dayOf(daysLater(now, from))} 00:00:00`
    const end = `${dayOf(daysLater(now, to))} 23:59:59`
    return publish(school, schoolClass, {
      title,
      start,
      end,
      tasks,
      students: schoolClass.students,
    })
  }

  for (const number of range(1, 20)) {
    const tasks = [asTask(number % 2 ? sums(3) : products(2)), asTask(numbersToWrite(3))]
    const last = (number - 20) * 3 - 1
    playAll(give(first, `第${number}次练习`, [last - 2, last], tasks), number, now)
  }
  for (const [index, schoolClass] of others.slice(0, 4).entries()) {
    playAll(give(schoolClass, '本周练习', [-index, 6 - index], [asTask(sums(4))]), index, now)
  }
  for (const [index, { title, days, tasks }] of recent.entries()) {
    const homework = give(first, title, days, tasks())
    if (days[0] < 0) playAll(homework, index, now)
  }
}

/** What s1001 has reached. */
function honour(
  { students, rewards, diplomas, visits, stages, stageResults, nextId }: School,
  now: string,
) {
  const [student] = students.accounts
  visits.set(student, new Set(range(1, 111).map((days) => dayOf(daysLater(now, -days)))))
  for (const reward of rewards.slice(0, 2)) {
    diplomas.push({ ...omit(reward, ['teacher']), id: nextId(), student })
  }
  const passed = stages.flatMap(({ subThrough }) => subThrough).slice(0, 4)
  for (const [index, { id, through_id }] of passed.entries()) {
    stageResults.push({
      through_id,
      sub_through_id: id,
      correct_count: 5,
      incorrect_count: 0,
      duration: 60,
      star: 3 - (index % 3),
      student_through_content: [],
      student,
      create_time: daysLater(now, index - 5),
    })
  }
}

const savedTasks = (round: number): SelectedTaskRow[] => [
  asTask(sums(round + 2)),
  asTask(levelTraining(6 - round, 'multi', 'divis')),
  asTask(products(round)),
  asTask(numbersToWrite(round + 1)),
  asTask(sums(round + 2, 'watchbeadcal')),
  asTask(twoAtOnce(round + 1)),
  asTask(sameNumber(round * 25)),
  asTask(hundredBeads(round * 10)),
  asTask(drawnBeads()),
  oralTask(`打百子 ${round} 遍`),
]

/** A school in the middle of its term. The same seed makes the same questions. */
export function createTerm(seed = 1, school = createSchool()): School {
  const [teacher] = school.teachers.accounts
  const now = clockText(school.now())
  fillClasses(school)
  for (const title of REWARDS.split(' ')) {
    const texts = { title, description: '在春季班荣获', conclusion: '特颁此证' }
    school.rewards.push({ ...texts, id: school.nextId(), teacher, create_time: daysLater(now, -9) })
  }
  drawFrom(randomFrom(seed), () => {
    giveHomework(school, now)
    for (const content of range(1, 4).flatMap(savedTasks)) {
      const id = school.nextId()
      school.savedTasks.push({ id, user_id: teacher.id, is_lock: Number(id) % 7 === 0, content })
    }
  })
  honour(school, now)
  return school
}
