/*
 * Makes tasks on one tab for each entry of `TASK_KINDS` and lists them. Every tab has a drill that
 * is opened once, at the start, so its settings last while another tab is shown. `add` turns the
 * drill of the open tab into a task at the end of the list; `load` goes the other way, opening the
 * tab of a task and putting the task into that tab's drill.
 */
import '@fontsource-variable/noto-sans-sc'
import { createApp, h, reactive } from 'vue'
import type { SelectedTaskRow } from '@/api/schoolTypes'
import { openDrill, type TabTask } from '@/drills/openDrill'
import { TASK_KINDS } from '@/drills/taskKinds'
import { taskOf } from '@/drills/taskRow'
import '@/style/index.css'
import { hostWith } from '@/testing/hostWith'
import { pageScale } from '@/utils/pageScale'
import { toast } from '@/utils/toast'
import DrillTab from '@/views/teacher/publishWork/DrillTab.vue'
import './drills.css'

/*
 * The tabs on which teachers make the tasks of a homework, with the tasks made. A press on a task
 * loads it into its tab. The address may set the formula type: drills.html?old
 */

document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))
hostWith({
  formulaType: location.search === '?old' ? 'old' : 'new',
  userInfo: { userInfo: { action_order: 1 } },
})

const tabs = TASK_KINDS.map((kind) => ({ kind, drill: openDrill(kind.drill, 'teacher') }))
const state = reactive({ open: tabs[0].kind.type, tasks: [] as SelectedTaskRow[] })
/**
 * Falls back to the first tab for a type that no kind has, so callers need not deal with
 * undefined.
 */
const tabOf = (type: string) => tabs.find(({ kind }) => kind.type === type) ?? tabs[0]

function add() {
  const { kind, drill } = tabOf(state.open)
  const task = taskOf(kind, drill)
  // Without a task the list stays as it is and no success is reported.
  if (!task) return
  state.tasks.push(task)
  toast('success', '添加成功')
}

function load(task: SelectedTaskRow) {
  state.open = task.mode
  tabOf(task.mode).drill.setConfigData(task as TabTask)
}

const button = (text: string, onClick: () => void, pressed?: boolean) =>
  h('button', { type: 'button', onClick, 'aria-pressed': pressed }, text)

/**
 * `DrillTab` has the open type as its key, so a change of tabs makes a new component instead of
 * handing another drill to the old one.
 */
const page = () => [
  h(
    'nav',
    tabs.map(({ kind: { type, title } }) =>
      button(title, () => (state.open = type), type === state.open),
    ),
  ),
  h('main', [
    h(DrillTab, { key: state.open, drill: tabOf(state.open).drill }),
    h('button', { class: 'push-button', type: 'button', onClick: add }, '添加作业'),
  ]),
  h(
    'ol',
    state.tasks.map((task) =>
      h('li', [
        button(task.title, () => load(task)),
        ...tabOf(task.mode)
          .kind.drill.summary(task.data)
          .map((line) => h('p', line)),
      ]),
    ),
  ),
]
createApp({ render: page }).mount('#app')

// This is the reactive list itself and not a copy, so a test sees later tasks too.
Object.assign(window, { tasks: state.tasks })
