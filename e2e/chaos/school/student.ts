import { range } from 'es-toolkit'
import type { Account, School } from '../../../sandbox/school/school'
import type { Dice } from '../plan'
import { confirm, type View } from '../sights'
import { createPractice } from './practice'
import { STUDENT_SIGHTS, type StudentSight } from './sights'
import { partsOf, subStagesOf, taskOfPart, taskOfSubStage, titleOf } from './tasks'
import { createUser, type Player, type Surroundings } from './user'
import { createWorkbook } from './workbook'

type Seen = View<StudentSight>

/** What a student does with the tablet. */
interface Errand {
  student: Account
  /** The entry of the side menu that leads there. */
  menu: '我的作业' | '心算闯关' | '珠算应用'
  /** The card in the practice menu. */
  drill?: string
  /** So many results are to be seen. */
  results: number
}

/** Made on the device, and by the server. */
const DRILLS = ['加减算', '一脑双算', '加减综合', '级别训练']

/** Homework, stages and drills in turn, on a tablet that two students share. */
const errandsFrom = (dice: Dice, students: readonly Account[]): Errand[] =>
  range(dice.between(4, 6)).map(() => {
    const student = dice.pick(students)
    const menu = dice.pick(['我的作业', '我的作业', '心算闯关', '珠算应用'] as const)
    return menu === '珠算应用'
      ? { student, menu, drill: dice.pick(DRILLS), results: 1 }
      : { student, menu, results: dice.between(1, 3) }
  })

/** Looks for which one student is signed in, before the other one has the tablet. */
const LAST_LOOKS = 60

/** The pages on which a student can turn to something else, and the menu's entry for each. */
const PAGES: Partial<Record<string, Errand['menu'] | ''>> = {
  works: '我的作业',
  parts: '我的作业',
  stages: '心算闯关',
  subStages: '心算闯关',
  drill: '珠算应用',
  screen: '',
}

/** Two students who play what there is to play. */
export function createStudent(school: School, surroundings: Surroundings): Player {
  const { device, journal, dice, isImpatient } = surroundings
  const { press, times, openMenu, ...user } = createUser(surroundings)
  const workbook = createWorkbook(school, device.doubtful)
  const practice = createPractice(device, journal, workbook)
  const { accounts } = school.students

  const errands = errandsFrom(dice, accounts)
  let left = errands[0].results
  let deeds = 0
  let lastLooks = 0
  /** Whose name was seen last. */
  let signedIn = accounts[0]

  async function answer({ title }: Seen) {
    const { task, rightAnswer } = practice
    const isOver = task && rightAnswer === undefined
    if (isOver && !isImpatient) journal.fail(`${task.title} goes on after its last question`)
    if (task?.isHomework && title !== task.title) journal.fail(`${title} is not ${task.title}`)
    const text = (!dice.onceIn(4) && rightAnswer) || String(dice.between(1, 999))
    if ((await confirm(device.page, text, times())) === undefined) return
    deeds += 1
    practice.answer(text, signedIn)
    if (task) journal.note(`"${text}" in ${task.title}`)
  }

  /** Once more, the wrong questions alone, or back. */
  async function goOn() {
    deeds += 1
    left -= 1
    practice.see()
    const choices = ['返回', '返回', '重做一次']
    // Nobody but the tablet knows which answers to a stage were wrong.
    if (practice.task?.isHomework) choices.push('错题重做')
    const button = dice.pick(choices)
    const isThere = await press('.result-main .push-button', button)
    if (isThere && button !== '返回') practice.repeat(button === '错题重做')
  }

  /** Where nothing has come, the menu opens the page anew. */
  const openOne = (menu: Errand['menu'], selector: string) => async () => {
    const isThere = await press(`${selector}:nth-child(${dice.between(1, 2)}) button`)
    if (!isThere) await openMenu(menu)
  }

  async function openPart({ text }: Seen) {
    const shown = partsOf(school).filter((part) => text.includes(titleOf(part)))
    const isDone = shown.map((part) => text.includes(`已完成${titleOf(part)}`))
    const isOral = shown.map(({ homework_content }) => homework_content.mode === 'kszy')
    // An oral part has no result but this.
    for (const [place, part] of shown.entries()) {
      if (isOral[place] && isDone[place]) workbook.addOnce(signedIn, titleOf(part))
    }
    const place = dice.between(0, shown.length)
    if (place === shown.length) return press('.work-info header button')
    if (isOral[place] && isDone[place]) return
    practice.begin(isOral[place] ? undefined : taskOfPart(shown[place]))
    await press(`.work-info .work-card:nth-child(${place + 1}) .push-button`)
  }

  async function openSubStage({ text }: Seen) {
    const shown = subStagesOf(school).filter(({ title }) => text.includes(title))
    const place = dice.between(0, shown.length)
    if (place === shown.length) return press('.screen header button')
    practice.begin(taskOfSubStage(shown[place]))
    await press(`.circle-row li:nth-child(${place + 1}) button`)
  }

  async function findDrill(drill = '') {
    const isThere =
      (await press(`.screen [aria-label="${drill}"]`)) ??
      (await press('.screen [aria-label="下一页"]:not([disabled])'))
    if (!isThere) await openMenu('珠算应用')
  }

  const acts: Partial<Record<StudentSight, (seen: Seen, errand: Errand) => unknown>> = {
    question: user.question,
    dialog: user.dialog,
    window: user.window,
    account: (_seen, { student }) => user.signIn(student.account),
    firstOfTwo: answer,
    secondOfTwo: answer,
    keypad: answer,
    result: goOn,
    works: openOne('我的作业', '.work-card'),
    parts: openPart,
    stages: openOne('心算闯关', '.circle-row li'),
    subStages: openSubStage,
    drill() {
      practice.begin()
      return press(STUDENT_SIGHTS.drill)
    },
    screen: (_seen, { drill }) => findDrill(drill),
  }

  function nextErrand(): Errand {
    if (left <= 0 && errands.length > 0) {
      errands.shift()
      left = errands[0]?.results ?? 0
    }
    const [errand] = errands
    if (errand) return errand
    lastLooks += 1
    const student = accounts[Math.floor(lastLooks / LAST_LOOKS) % accounts.length]
    return { student, menu: '我的作业', results: 0 }
  }

  return {
    async act() {
      const errand = nextErrand()
      const view = await user.look(STUDENT_SIGHTS)
      const { sight, text } = view
      practice.watch(view)
      signedIn = accounts.find(({ name }) => name === view.user) ?? signedIn
      const page = PAGES[sight]
      const isElsewhere = page !== undefined && page !== errand.menu
      if (page !== undefined && signedIn !== errand.student) {
        const isThere = text.includes('退出登录')
        await (isThere ? press('.screen .push-button', '退出登录') : openMenu('设置'))
      } else if (isElsewhere && !(page === '' && errand.drill)) await openMenu(errand.menu)
      else await acts[sight as StudentSight]?.(view, errand)
      return view
    },
    get deeds() {
      return deeds
    },
    get isDone() {
      return errands.length === 0
    },
    isWaiting: workbook.isWaiting,
    forget: workbook.forget,
    reckon: workbook.reckon,
  }
}
