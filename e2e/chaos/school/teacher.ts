/*
 * Plays a teacher who works off a short list of errands, each of them a page of the side menu on
 * which something is to be done. An act looks at the page and either opens the menu entry of the
 * first errand or takes the next step there, from the form over the tasks to publishing, or from a
 * homework to a comment. What is sent goes into the register before the button is pressed. It is
 * marked as reported when the app shows that it arrived, and with that the errand is finished.
 */
import { range } from 'es-toolkit'
import { DAY } from '../../../sandbox/school/dates'
import type { School } from '../../../sandbox/school/school'
import type { View } from '../sights'
import { createRegister, type Publication } from './register'
import { TEACHER_SIGHTS, type TeacherSight } from './sights'
import { createUser, type Player, type Surroundings } from './user'

type Seen = View<TeacherSight>

/** Tabs whose tasks are made on the device, and by the server. */
const TABS = ['基本功', '综合题型', '加减综合']
/** The rules that the form offers, with the homeworks that so many days make. */
const RULES = { 仅布置一次: () => 1, 每天自动布置一次: (days: number) => days }

/** The entry of the side menu for each page. */
const PAGES: Partial<Record<string, '首页' | '发布作业' | ''>> = {
  form: '发布作业',
  tabs: '发布作业',
  preview: '发布作业',
  published: '发布作业',
  leftover: '发布作业',
  comment: '首页',
  students: '首页',
  home: '首页',
  screen: '',
}

/** A teacher who publishes homework, looks at answers and comments on them. */
export function createTeacher(school: School, [surroundings]: readonly Surroundings[]): Player {
  const { device, journal, dice } = surroundings
  const { press, fill, openMenu, ...user } = createUser(surroundings)
  const register = createRegister(school, device.forgotten)
  // Three to five errands are drawn once at the start, and finish takes them off from the front.
  const errands = range(dice.between(3, 5)).map(() => dice.pick(['首页', '发布作业'] as const))
  let deeds = 0
  let titles = 0
  /** What was sent, and is not reported yet. */
  let publication: Publication | undefined
  let comment: Parameters<typeof register.comment>[0] | undefined
  let rule: keyof typeof RULES = '仅布置一次'

  function finish() {
    deeds += 1
    errands.shift()
  }

  async function fillForm({ text }: Seen) {
    // Until a class is chosen and its students are shown, choosing it takes the whole turn.
    if (text.includes('请选择班级') || !text.includes('全选')) {
      await press('.class-student-picker .el-select__wrapper')
      const isThere = await press('.el-select-dropdown__item', school.classes[0].name)
      if (!isThere) await openMenu('发布作业')
      return
    }
    // If 全选 could still be ticked, that is all for this turn. The rule and the title follow when
    // no such box is left.
    if (await press('.students [aria-checked=false]', '全选')) return
    rule = dice.pick(Object.keys(RULES) as (keyof typeof RULES)[])
    await press('.step-card [role=radio]', rule)
    // Each filling of the form gets a new number, so titles do not repeat. The 。 at the end keeps
    // 作业1。 from being found within 作业10。.
    titles += 1
    if (await fill('作业标题', `作业${titles}。`)) await press('.step-card footer button', '下一步')
  }

  async function collect({ text }: Seen) {
    // One task is enough to go on, but about once in three times another is added all the same.
    const isEnough =
      text.includes('移除') || (await device.page.locator('.task-box article').count())
    if (isEnough && !dice.onceIn(3)) return press('.step-card footer button', '下一步')
    await press('[role=tab]', dice.pick(TABS))
    await press('.step-card footer .add')
  }

  async function publish({ text }: Seen) {
    // A press may have moved the first day, or the last.
    const [first, last] = text.match(/\d{4}(\.\d\d){2}/g)!.map(Date.parse)
    // The 3rd and the 5th of a month are 2 days apart, so 1 + 2 = 3 days: three homeworks by the
    // daily rule, one by the other. Rounding evens out a day that is an hour longer or shorter.
    const days = RULES[rule](1 + Math.round((last - first) / DAY))
    const tasks = await device.page.locator('.step-card .part').count()
    const students = await device.page.locator('.step-card .panel span').allTextContents()
    // If the page is still there at the next turn, the button is pressed again, but the same title
    // is not registered twice.
    if (publication?.title !== `作业${titles}。`) {
      publication = { title: `作业${titles}。`, days, tasks, students, isReported: false }
      register.publish(publication)
    }
    await press('.step-card footer button', '确认布置')
  }

  async function celebrate() {
    // The page can be seen for several turns, and only the first of them finds a publication and
    // finishes the errand.
    if (publication) {
      publication.isReported = true
      journal.note(`${publication.title} is out`)
      publication = undefined
      finish()
    }
    await press('.layout-complete button', dice.pick(['布置新作业', '返回首页']))
  }

  async function write({ text: page, news }: Seen) {
    // News is taken as the reply to the comment that was sent. If none is pending, the turn passes
    // without a press.
    if (news.length > 0) {
      if (!comment) return
      comment.isReported = true
      comment = undefined
      finish()
      return press('.sub-page header button')
    }
    const { title } = school.homework.find((one) => page.includes(one.title))!
    const text = `评语${dice.between(1, 999)}`
    // Registered before it is typed and sent, since a save can arrive although its reply is lost.
    comment = { title, text, at: journal.passed, isReported: false }
    register.comment(comment)
    if (await fill('老师评语', comment.text)) await press('.comment-box button')
  }

  const acts: Partial<Record<TeacherSight, (seen: Seen) => unknown>> = {
    question: user.question,
    dialog: user.dialog,
    window: user.window,
    account: () => user.signIn(school.teachers.accounts[0].account),
    form: fillForm,
    tabs: collect,
    preview: publish,
    published: celebrate,
    leftover: () => press('.leftover-work button', dice.onceIn(4) ? '布置新作业' : '继续布置'),
    comment: write,
    students: () => press('.data-table td button'),
    async home() {
      const isThere = await press(`.homework-card:nth-child(${dice.between(1, 3)}) button`)
      if (!isThere) await openMenu('首页')
    },
  }

  return {
    device,
    async act() {
      const view = await user.look(TEACHER_SIGHTS)
      // With no errands left the teacher keeps to 首页 during the last turns.
      const [errand = '首页'] = errands
      const page = PAGES[view.sight]
      // The published page is exempt, so celebrate can finish the publication before another
      // errand leads away from it.
      if (page !== undefined && page !== errand && view.sight !== 'published')
        await openMenu(errand)
      else await acts[view.sight as TeacherSight]?.(view)
      return view
    },
    get deeds() {
      return deeds
    },
    get isDone() {
      return errands.length === 0
    },
    // The teacher waits as long as the register still has something to reckon.
    isWaiting: () => register.reckon().length > 0,
    // Nothing of a teacher's waits on the tablet.
    forget() {},
    expire() {},
    reckon: register.reckon,
  }
}
