import { errors } from '@playwright/test'
import type { Account, School } from '../../../sandbox/school/people'
import type { Device } from '../device'
import type { Journal } from '../journal'
import type { Dice } from '../plan'
import { confirm, lookFor, tap, type View } from '../sights'
import { createPractice } from './practice'
import { signInAtSchool, STUDENT_SIGHTS, type StudentSight } from './sights'
import { partsOf, subStagesOf, taskOfPart, taskOfSubStage, titleOf } from './tasks'
import type { Workbook } from './workbook'

/** What a student does with the tablet. */
export interface Errand {
  student: Account
  /** The entry of the side menu that leads there. */
  menu: '我的作业' | '心算闯关' | '珠算应用'
  /** The card in the practice menu. */
  drill?: string
  /** So many results are to be seen. */
  results: number
}

interface Surroundings {
  school: School
  device: Device
  workbook: Workbook
  journal: Journal
  dice: Dice
  isImpatient: boolean
}

type Seen = View<StudentSight>

/** The pages on which a student can turn to something else, and the menu's entry for each. */
const PAGES: Partial<Record<string, Errand['menu'] | ''>> = {
  works: '我的作业',
  parts: '我的作业',
  stages: '心算闯关',
  subStages: '心算闯关',
  drill: '珠算应用',
  screen: '',
}

/** What students do at what they see. */
export function createStudent(surroundings: Surroundings) {
  const { school, device, workbook, journal, dice, isImpatient } = surroundings
  const practice = createPractice(device, journal, workbook)
  const times = () => (isImpatient ? dice.pick([1, 2, 4]) : 1)
  const press = (selector: string, text?: string) => tap(device.page, selector, times(), text)
  const openMenu = (entry: string) => press('nav button', entry)

  /** Whose name was seen last. */
  let signedIn = school.students.accounts[0]
  let results = 0
  let answers = 0

  async function answer(_errand: Errand, { title }: Seen) {
    const { task, rightAnswer } = practice
    if (task?.isHomework && title !== task.title)
      journal.fail(`${title} is played, not ${task.title}`)
    const text = (!dice.onceIn(4) && rightAnswer) || String(dice.between(1, 999))
    if ((await confirm(device.page, text, times())) === undefined) return
    answers += 1
    practice.answer(text, signedIn)
    if (task) journal.note(`"${text}" in ${task.title}`)
  }

  /** Once more, the wrong questions alone, or back. */
  async function goOn() {
    results += 1
    practice.see()
    const choices = ['返回', '返回', '重做一次']
    // Nobody but the tablet knows which answers to a stage were wrong.
    if (practice.task?.isHomework) choices.push('错题重做')
    const button = dice.pick(choices)
    const isThere = await press('.result-main .push-button', button)
    if (isThere && button !== '返回') practice.repeat(button === '错题重做')
  }

  async function openPart(_errand: Errand, { text }: Seen) {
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

  /** Where nothing has come, the menu opens the page anew. */
  async function openOne(menu: string, selector: string) {
    if (!(await press(selector))) await openMenu(menu)
  }

  async function openSubStage(_errand: Errand, { text }: Seen) {
    const shown = subStagesOf(school).filter(({ title }) => text.includes(title))
    const place = dice.between(0, shown.length)
    if (place === shown.length) return press('.screen header button')
    practice.begin(taskOfSubStage(shown[place]))
    await press(`.circle-row li:nth-child(${place + 1}) button`)
  }

  async function enter({ student }: Errand) {
    await signInAtSchool(device.page, student.account, times()).catch((error: unknown) => {
      // An earlier press may lead on from the form while it is being filled in.
      if (!(error instanceof errors.TimeoutError)) throw error
    })
  }

  async function findDrill({ drill }: Errand) {
    if (!drill) return
    const isThere =
      (await press(`.screen [aria-label="${drill}"]`)) ??
      (await press('.screen [aria-label="下一页"]:not([disabled])'))
    if (!isThere) await openMenu('珠算应用')
  }

  const acts: Partial<Record<StudentSight, (errand: Errand, seen: Seen) => unknown>> = {
    question: () => press(`.el-message-box__btns .el-button${dice.onceIn(3) ? '' : '--primary'}`),
    dialog: () => press(STUDENT_SIGHTS.dialog),
    account: enter,
    firstOfTwo: answer,
    secondOfTwo: answer,
    keypad: answer,
    result: goOn,
    works: () => openOne('我的作业', `.work-card:nth-child(${dice.between(1, 2)}) button`),
    parts: openPart,
    stages: () => openOne('心算闯关', `.circle-row li:nth-child(${dice.between(1, 2)}) button`),
    subStages: openSubStage,
    drill() {
      practice.begin()
      return press(STUDENT_SIGHTS.drill)
    },
    screen: findDrill,
  }

  return {
    get results() {
      return results
    },
    get answers() {
      return answers
    },
    /** Looks at the screen, and does what a student would. */
    async act(errand: Errand): Promise<Seen> {
      const view = await lookFor(device.page, STUDENT_SIGHTS)
      const { sight, text, user, errors } = view
      practice.watch(view)
      signedIn = school.students.accounts.find(({ name }) => name === user) ?? signedIn
      if (new Set(errors).size < errors.length) journal.fail(`Told twice: ${errors.join(', ')}`)
      const page = PAGES[sight]
      const isElsewhere = page !== undefined && page !== errand.menu
      if (page !== undefined && signedIn !== errand.student) {
        const isThere = text.includes('退出登录')
        await (isThere ? press('.screen .push-button', '退出登录') : openMenu('设置'))
      } else if (isElsewhere && !(page === '' && errand.drill)) await openMenu(errand.menu)
      else await acts[sight as StudentSight]?.(errand, view)
      return view
    },
  }
}
