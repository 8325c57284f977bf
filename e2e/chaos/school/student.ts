import { errors } from '@playwright/test'
import type { Account, School } from '../../../sandbox/school/people'
import type { Device } from '../device'
import type { Journal } from '../journal'
import type { Dice } from '../plan'
import { confirm, lookFor, tap, type View } from '../sights'
import { partNamed, partsOf, titleOf } from './homework'
import { createPlay, type Play } from './play'
import { signInAtSchool, STUDENT_SIGHTS, type StudentSight } from './sights'
import type { Run, Workbook } from './workbook'

/** Milliseconds that the clock of an exercise may lag behind, or run on after the last answer. */
const LAG = 2500

/** What a student does with the tablet. */
export interface Errand {
  student: Account
  /** The entry of the side menu that leads there. */
  menu: '我的作业' | '珠算应用'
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

/** What students do at what they see. */
export function createStudent(surroundings: Surroundings) {
  const { school, device, workbook, journal, dice, isImpatient } = surroundings
  const times = () => (isImpatient ? dice.pick([1, 2, 4]) : 1)
  const press = (selector: string, text?: string) => tap(device.page, selector, times(), text)

  /** Whose name was seen last. */
  let signedIn = school.students.accounts[0]
  let play: Play | undefined
  /** The last run that was played to its end. */
  let run: Run | undefined
  /** Since when something is being practised, and how long questions were seen of it. */
  let since = 0
  let open = 0
  let last = { isAsked: false, at: 0, sleeps: 0, loads: 0 }
  let results = 0
  let answers = 0

  function watchTime({ sight }: Seen) {
    const { sleeps, loads } = device
    const isAsked = ['keypad', 'firstOfTwo', 'secondOfTwo'].includes(sight)
    const isSame = sleeps === last.sleeps && loads === last.loads
    if (loads !== last.loads) play = run = undefined
    if (last.isAsked && isAsked && isSame) open += journal.passed - last.at
    if (!isAsked && !['practice', 'busy', 'question'].includes(sight)) {
      since = journal.passed
      open = 0
    }
    last = { isAsked, at: journal.passed, sleeps, loads }
  }

  /** The time begins when the questions do. */
  function begin(title: string, before?: Run) {
    run = undefined
    play = createPlay(partNamed(school, title)?.homework_content.exercise, before?.answers[0])
  }

  async function answer(_errand: Errand, { title = '' }: Seen) {
    const isHomework = partNamed(school, title) !== undefined
    answers += 1
    if (!isHomework) return void (await confirm(device.page, '1', times()))
    if (!play || play.isOver) begin(title)
    if (!play || play.isOver) return
    const text = dice.onceIn(4) ? String(dice.between(1, 999)) : play.rightAnswer
    if ((await confirm(device.page, text, times())) === undefined) return
    play.answer(text)
    journal.note(`"${text}" in ${title}`)
    if (!play.isOver) return
    const span = { least: open - LAG, most: journal.passed - since + LAG }
    run = { student: signedIn, title, answers: [play.answers], span, isSeen: false }
    workbook.add(run)
  }

  /** Once more, the wrong questions alone, or back. */
  async function goOn({ menu }: Errand) {
    results += 1
    if (run) run.isSeen = true
    const button = dice.pick(['重做一次', '错题重做', '返回', '返回'])
    await press('.result-main .push-button', button)
    if (menu === '我的作业' && run && button !== '返回') {
      begin(run.title, button === '错题重做' ? run : undefined)
    }
  }

  async function openPart(_errand: Errand, { text }: Seen) {
    const shown = partsOf(school).filter((part) => text.includes(titleOf(part)))
    for (const part of shown) {
      const title = titleOf(part)
      const isDone = text.includes(`已完成${title}`)
      // An oral part has no result but this.
      if (part.homework_content.mode === 'kszy' && isDone) workbook.addOnce(signedIn, title)
    }
    const place = dice.between(0, shown.length)
    if (place === shown.length) return press('.work-info header button')
    const isOral = shown[place].homework_content.mode === 'kszy'
    if (isOral && text.includes(`已完成${titleOf(shown[place])}`)) return
    play = run = undefined
    return press(`.work-info .work-card:nth-child(${place + 1}) .push-button`)
  }

  async function enter({ student }: Errand) {
    await signInAtSchool(device.page, student.account, times()).catch((error: unknown) => {
      // An earlier press may lead on from the form while it is being filled in.
      if (!(error instanceof errors.TimeoutError)) throw error
    })
  }

  async function findDrill(drill: string) {
    const isThere =
      (await press(`.screen [aria-label="${drill}"]`)) ??
      (await press('.screen [aria-label="下一页"]:not([disabled])'))
    if (!isThere) await press('nav button', '珠算应用')
  }

  const acts: Partial<Record<StudentSight, (errand: Errand, seen: Seen) => unknown>> = {
    question: () => press(`.el-message-box__btns .el-button${dice.onceIn(3) ? '' : '--primary'}`),
    dialog: () => press(STUDENT_SIGHTS.dialog),
    account: enter,
    firstOfTwo: answer,
    secondOfTwo: answer,
    keypad: answer,
    result: goOn,
    async works() {
      const isThere = await press(`.work-list .work-card:nth-child(${dice.between(1, 2)}) button`)
      if (!isThere) await press('nav button', '我的作业')
    },
    parts: openPart,
    drill: () => press(STUDENT_SIGHTS.drill),
    screen: ({ drill }) => drill && findDrill(drill),
  }
  const HOMEWORK: readonly string[] = ['works', 'parts']
  const PAGES: readonly string[] = [...HOMEWORK, 'drill', 'screen']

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
      watchTime(view)
      signedIn = school.students.accounts.find(({ name }) => name === user) ?? signedIn
      if (new Set(errors).size < errors.length) journal.fail(`Told twice: ${errors.join(', ')}`)
      const isPage = PAGES.includes(sight)
      if (isPage && signedIn !== errand.student) {
        const isThere = text.includes('退出登录')
        await (isThere ? press('.screen .push-button', '退出登录') : press('nav button', '设置'))
      } else if (isPage && HOMEWORK.includes(sight) !== (errand.menu === '我的作业')) {
        await press('nav button', errand.menu)
      } else await acts[sight as StudentSight]?.(errand, view)
      return view
    },
  }
}
