/*
 * Lets students act at one tablet: each act looks at the page, learns from it about the practice
 * and who is signed in, and makes one move towards the errand. The workbook and the errands come
 * from outside and can be shared with other seats, while the practice, the student and the leave
 * to stay belong to this seat. With the wrong student or page the move is to sign out or to open
 * the menu; otherwise the function for the sight plays, answers or goes back. Faults noticed on
 * the way go to the journal and do not stop the play.
 */
import type { Account, School } from '../../../sandbox/school/school'
import { confirm, type View } from '../sights'
import { HOMEWORKS, type Errand, type Errands } from './errands'
import { createPractice } from './practice'
import { STUDENT_SIGHTS, type StudentSight } from './sights'
import { partsOf, subStagesOf, taskOfPart, taskOfSubStage, titleOf } from './tasks'
import { createUser, type Surroundings } from './user'
import type { Workbook } from './workbook'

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

/** What students do at one tablet. */
export function createSeat(
  school: School,
  surroundings: Surroundings,
  workbook: Workbook,
  errands: Errands,
) {
  const { device, journal, dice, isImpatient } = surroundings
  const { press, times, openMenu, ...user } = createUser(surroundings)
  const practice = createPractice(device, journal, workbook)
  const { accounts } = school.students

  let deeds = 0
  /** Who is signed in, by the name that was seen last. */
  let student: Account | undefined
  /** What stays here may do so: the student was asked, or the server has ended the sign-in. */
  let mayStay = false

  // A function rather than a value, because the errands can move on between two questions within
  // one act.
  const isHere = () => errands.isAt({ student, device })
  const leave = () => press('.practiceFrame .closeBtn')

  async function answer({ title }: Seen) {
    if (!student || !isHere()) return leave()
    const { task, rightAnswer } = practice
    // A task without a right answer has no question left. With stray presses about this is no
    // fault, since they may have begun something else.
    const isOver = task && rightAnswer === undefined
    if (isOver && !isImpatient) journal.fail(`${task.title} goes on after its last question`)
    if (task?.isHomework && title !== task.title) journal.fail(`${title} is not ${task.title}`)
    // Where the right answer is known, it is given about three times in four. Otherwise a number
    // from 1 to 999 is entered, which may still happen to be right.
    const text = (!dice.onceIn(4) && rightAnswer) || String(dice.between(1, 999))
    // If nothing was confirmed, neither the deeds nor the practice change, and the question is
    // left to the next act.
    if ((await confirm(device.page, text, times())) === undefined) return
    deeds += 1
    practice.answer(text, { student, device })
    if (task) journal.note(`"${text}" in ${task.title}`)
  }

  /** Once more, the wrong questions alone, or back. */
  async function goOn() {
    deeds += 1
    if (isHere()) errands.count('results')
    practice.see()
    // After homework two choices in four go back, one repeats everything and one the wrong
    // questions alone. After anything else two in three go back.
    const choices = ['返回', '返回', '重做一次']
    // Nobody but the tablet knows which answers to a stage were wrong.
    if (practice.task?.isHomework) choices.push('错题重做')
    // Asked again after the count above, since this result may have been the last one wanted here.
    const button = isHere() ? dice.pick(choices) : '返回'
    const isThere = await press('.result-main .push-button', button)
    if (isThere && button !== '返回') practice.repeat(button === '错题重做')
  }

  /** The child stays, or goes all the same. */
  async function staysBehind() {
    // About two in three go. Once somebody has chosen to go, a later refusal does not take mayStay
    // back; it holds until the next sign-in at this tablet.
    const isGoing = !dice.onceIn(3)
    mayStay ||= isGoing
    await press(STUDENT_SIGHTS.staysBehind, isGoing ? '仍然退出' : '先不退出')
  }

  async function signIn(_seen: Seen, errand: Errand) {
    // The name seen last is kept by act, so student is still whoever was here before. Unless
    // something was allowed to stay, all that the workbook names at handing in is a fault. This
    // has to happen before student is cleared.
    if (student && !mayStay) workbook.handIn({ student, device }).forEach(journal.fail)
    student = undefined
    if (errand.device !== device) return
    mayStay = false
    await user.signIn(errand.student.account)
  }

  function findStrange({ text }: Seen) {
    // Homework is strange if its title is on the page and none of its works belongs to the
    // student.
    const strange = school.homework.find(
      ({ title, works }) => text.includes(title) && works.every((work) => work.student !== student),
    )
    if (student && strange) journal.fail(`${strange.title} is shown to ${student.account}`)
  }

  /** Where nothing has come, the menu opens the page anew. */
  const openOne =
    (menu: Errand['menu'], selector: string) => async (_seen: Seen, errand: Errand) => {
      // As long as looks is not 0 it is also the place in the list: at 2 the second homework is
      // opened, at 1 the first. At 0 the place is drawn.
      const place = errand.looks || dice.between(1, HOMEWORKS)
      const isThere = isHere() && (await press(`${selector}:nth-child(${place}) button`))
      if (!isThere) await openMenu(menu)
    }

  async function openPart({ text }: Seen, errand: Errand) {
    if (!student) return
    // The place in this list is later used as the place of the card, so it has to follow the order
    // of the page.
    const shown = partsOf(school).filter((part) => text.includes(titleOf(part)))
    const isDone = shown.map((part) => text.includes(`已完成${titleOf(part)}`))
    const isOral = shown.map(({ homework_content }) => homework_content.mode === 'kszy')
    for (const [place, part] of shown.entries()) {
      // An oral part has no result but this.
      if (isOral[place] && isDone[place]) workbook.addOnce({ student, device }, titleOf(part))
      // What the page says of each part is held against the workbook before anything is opened.
      // For an oral part the line above has to come first, or its result would be unknown here.
      const fault = workbook.faultOf({ student, device }, titleOf(part), isDone[place])
      if (fault) journal.fail(fault)
    }
    // With no results left to play, the visit counts as a look and ends by going back.
    const mayPlay = isHere() && errand.results > 0
    if (!mayPlay) errands.count('looks')
    // One place past the end means going back: with three parts, 0 to 2 open cards 1 to 3, and 3
    // presses the button in the header.
    const place = mayPlay ? dice.between(0, shown.length) : shown.length
    if (place === shown.length) return press('.work-info header button')
    if (isOral[place] && isDone[place]) return
    practice.begin(isOral[place] ? undefined : taskOfPart(shown[place]))
    await press(`.work-info .work-card:nth-child(${place + 1}) .push-button`)
  }

  async function openSubStage({ text }: Seen) {
    const shown = subStagesOf(school).filter(({ title }) => text.includes(title))
    const place = dice.between(0, shown.length)
    if (place === shown.length) return press('.screen header button')
    // The practice learns of the task before the press, so it is ready when the next look shows a
    // question.
    practice.begin(taskOfSubStage(shown[place]))
    await press(`.circle-row li:nth-child(${place + 1}) button`)
  }

  async function findDrill(drill = '') {
    // The next page of the list is tried only if the first press gives null or undefined. If
    // nothing comes of either, the menu opens the list from its start.
    const isThere =
      (await press(`.screen [aria-label="${drill}"]`)) ??
      (await press('.screen [aria-label="下一页"]:not([disabled])'))
    if (!isThere) await openMenu('珠算应用')
  }

  const acts: Partial<Record<StudentSight, (seen: Seen, errand: Errand) => unknown>> = {
    question: user.question,
    dialog: user.dialog,
    window: user.window,
    staysBehind,
    account: signIn,
    firstOfTwo: answer,
    secondOfTwo: answer,
    keypad: answer,
    practice: () => !isHere() && leave(),
    result: goOn,
    works: openOne('我的作业', '.work-card'),
    parts: openPart,
    stages: openOne('心算闯关', '.circle-row li'),
    subStages: openSubStage,
    drill() {
      // The try is counted before the press, whatever comes of it. The practice begins without a
      // task, so answer checks neither the title nor the end of the questions.
      if (isHere()) errands.tryDrill()
      practice.begin()
      return press(STUDENT_SIGHTS.drill)
    },
    screen: (_seen, { drill }) => findDrill(drill),
  }

  return {
    device,
    get student() {
      return student
    },
    async act(errand: Errand) {
      const view = await user.look(STUDENT_SIGHTS)
      const { sight, text } = view
      practice.watch(view)
      // Where the page shows no name of an account, the last one stays, and signIn relies on that.
      student = accounts.find(({ name }) => name === view.user) ?? student
      findStrange(view)
      const page = PAGES[sight]
      const isElsewhere = page !== undefined && page !== errand.menu
      // Both the student and the tablet have to match. If not, whoever is signed in leaves through
      // the settings, one step for each act: first the menu, then the button 退出登录.
      const isExpected = student === errand.student && device === errand.device
      // A stray press may begin something else before the student does.
      if (isElsewhere || (page !== undefined && !isExpected)) practice.begin()
      if (page !== undefined && !isExpected) {
        const isThere = text.includes('退出登录')
        await (isThere ? press('.screen .push-button', '退出登录') : openMenu('设置'))
      } else if (isElsewhere && !(page === '' && errand.drill)) await openMenu(errand.menu)
      else await acts[sight as StudentSight]?.(view, errand)
      return view
    },
    get deeds() {
      return deeds
    },
    /** The tablet has started anew, and knows nobody. */
    forget: () => (student = undefined),
    /** Whoever signs out after that is not asked. */
    expire: () => (mayStay = true),
  }
}
