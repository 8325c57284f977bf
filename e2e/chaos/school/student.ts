/*
 * Lets two students take turns at a single tablet, with errands, a practice and a workbook that
 * last for the whole play. Each act takes the next errand, looks at the page and makes one move:
 * it signs out whoever the errand is not for, opens the right menu entry, or calls the function
 * for the sight. Answers go to the practice under the name seen last. When the errands are done,
 * an open practice is left and a result is only closed.
 */
import type { School } from '../../../sandbox/school/school'
import { confirm, type View } from '../sights'
import { createErrands, type Errand } from './errands'
import { createPractice } from './practice'
import { STUDENT_SIGHTS, type StudentSight } from './sights'
import { partsOf, subStagesOf, taskOfPart, taskOfSubStage, titleOf } from './tasks'
import { createUser, type Player, type Surroundings } from './user'
import { createWorkbook } from './workbook'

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

/** Two students who play what there is to play. */
export function createStudent(school: School, surroundings: Surroundings): Player {
  const { device, journal, dice, isImpatient } = surroundings
  const { press, times, openMenu, ...user } = createUser(surroundings)
  const workbook = createWorkbook(school, device.doubtful)
  const practice = createPractice(device, journal, workbook)
  const { accounts } = school.students

  const errands = createErrands(dice, accounts)
  let deeds = 0
  /** Whose name was seen last. */
  let signedIn = accounts[0]

  const leave = () => press('.practiceFrame .closeBtn')

  async function answer({ title }: Seen) {
    // Whoever has done all errands plays no more.
    if (errands.areDone) return leave()
    const { task, rightAnswer } = practice
    // An answer that is asked for when no right one is left is a fault, unless stray presses are
    // part of the run.
    const isOver = task && rightAnswer === undefined
    if (isOver && !isImpatient) journal.fail(`${task.title} goes on after its last question`)
    if (task?.isHomework && title !== task.title) journal.fail(`${title} is not ${task.title}`)
    // The dice decide first whether to be wrong, and the number is drawn only when it is needed.
    // How many dice an answer takes thus depends on whether a right one is known.
    const text = (!dice.onceIn(4) && rightAnswer) || String(dice.between(1, 999))
    // Only a confirmed entry goes on to the deeds, the practice and the note, so these three agree
    // with each other.
    if ((await confirm(device.page, text, times())) === undefined) return
    deeds += 1
    practice.answer(text, signedIn)
    if (task) journal.note(`"${text}" in ${task.title}`)
  }

  /** Once more, the wrong questions alone, or back. */
  async function goOn() {
    deeds += 1
    // Counted before the button is chosen: if this was the last result wanted, areDone already
    // holds below and the way leads back.
    errands.count()
    practice.see()
    const choices = ['返回', '返回', '重做一次']
    // Nobody but the tablet knows which answers to a stage were wrong.
    if (practice.task?.isHomework) choices.push('错题重做')
    const button = errands.areDone ? '返回' : dice.pick(choices)
    const isThere = await press('.result-main .push-button', button)
    // True repeats the wrong questions alone, false the whole task. If the button was not there,
    // the practice stays as it is.
    if (isThere && button !== '返回') practice.repeat(button === '错题重做')
  }

  /** Where nothing has come, the menu opens the page anew. */
  const openOne = (menu: Errand['menu'], selector: string) => async () => {
    // With the errands done nothing in the list is pressed, and the menu entry is opened instead.
    const isThere =
      !errands.areDone && (await press(`${selector}:nth-child(${dice.between(1, 2)}) button`))
    if (!isThere) await openMenu(menu)
  }

  async function openPart({ text }: Seen) {
    const shown = partsOf(school).filter((part) => text.includes(titleOf(part)))
    // A part counts as played only if 已完成 stands right before its title in the text.
    const isPlayed = shown.map((part) => text.includes(`已完成${titleOf(part)}`))
    const isOral = shown.map(({ homework_content }) => homework_content.mode === 'kszy')
    // An oral part has no result but this.
    for (const [place, part] of shown.entries()) {
      if (isOral[place] && isPlayed[place]) workbook.addOnce(signedIn, titleOf(part))
    }
    // The length stands for going back. If no part is shown it is 0, and the draw can give nothing
    // else, so the header button is pressed then too.
    const place = errands.areDone ? shown.length : dice.between(0, shown.length)
    if (place === shown.length) return press('.work-info header button')
    // A finished oral part is not opened again; the turn passes without a press.
    if (isOral[place] && isPlayed[place]) return
    practice.begin(isOral[place] ? undefined : taskOfPart(shown[place]))
    await press(`.work-info .work-card:nth-child(${place + 1}) .push-button`)
  }

  async function openSubStage({ text }: Seen) {
    const shown = subStagesOf(school).filter(({ title }) => text.includes(title))
    // With two sub-stages on the page, 0 opens the first, 1 the second, and 2 goes back.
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
    // While errands remain this presses nothing, so a practice that shows no question yet is
    // waited for.
    practice: () => errands.areDone && leave(),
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

  return {
    async act() {
      // Taken once at the start, so the whole act keeps to one errand even if a result is counted
      // on the way.
      const errand = errands.next()
      const view = await user.look(STUDENT_SIGHTS)
      const { sight, text } = view
      practice.watch(view)
      signedIn = accounts.find(({ name }) => name === view.user) ?? signedIn
      const page = PAGES[sight]
      const isElsewhere = page !== undefined && page !== errand.menu
      // Changing students is tried only on the pages in PAGES, so an open practice or result is
      // dealt with first. One act opens the settings, and a later one finds 退出登录 there.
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
      return errands.areDone
    },
    isWaiting: workbook.isWaiting,
    forget: workbook.forget,
    reckon: workbook.reckon,
  }
}
