/*
 * Shows one group of controls, picked by the query of the address, so that a test can work on them
 * apart from the app's screens. `groups` has a render function for each name, and the page calls
 * the chosen one at every render. Turned pages and chosen files go into the reactive `state`,
 * which is also `window.controls`, so a test can read them there and set values that the page then
 * draws.
 */
import '@fontsource-variable/noto-sans-sc'
import { createPinia } from 'pinia'
import { createApp, defineComponent, h, reactive, ref, type Component, type VNode } from 'vue'
import { iconOptions } from '../../src/components/abacuses/abacus/iconOptions'
import StudentCalc from '../../src/components/controls/calculator/StudentCalc.vue'
import InputNumber from '../../src/components/controls/inputNumber/InputNumber.vue'
import Pagination from '../../src/components/controls/pagination/Pagination.vue'
import StudentPagination from '../../src/components/controls/pagination/StudentPagination.vue'
import SetPwdPopup from '../../src/components/controls/setPwdPopup/SetPwdPopup.vue'
import UploadTemp from '../../src/components/controls/upload/UploadTemp.vue'
import VictoryFail from '../../src/components/controls/victoryFail/VictoryFail.vue'
import FooterMain from '@/components/practice/setup/FooterMain.vue'
import { useCompetitionStore } from '@/store/competition'
import '@/style/index.css'
import { startDeviceBridge } from '@/utils/deviceBridge'
import { pageScale } from '@/utils/pageScale'
import './controls.css'
import { hostWith } from '@/testing/hostWith'

/* One group of controls at a time, named by the address: controls.html?steppers */

document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))
hostWith(useCompetitionStore(createPinia()))
startDeviceBridge()

/** A stepper bound two ways. */
const stepper = (label: string, start: unknown, props: object = {}) => {
  // The value is made once for each stepper, and the function returned below only draws it. If it
  // were made while drawing, every render would go back to `start`.
  const value = ref(start)
  const onInput = (changed: unknown) => (value.value = changed)
  return () =>
    h('div', { class: 'sample', 'aria-label': label, role: 'group' }, [
      h(InputNumber as Component, { value: value.value, onInput, ...props }),
    ])
}

const skins = [
  'red_plusminus',
  'blue_plusminus',
  'green_plusminus',
  'yellow_plusminus',
  'orange_plusminus',
  'blue_direction',
  'green_direction',
  'violetblue_direction',
  'lightgreen_direction',
]
/**
 * The value of a word is its index, 0 to 2, and one stepper below starts at each of them.
 */
const words = ['无', '数字干扰', '一个很长很长的选项'].map((label, value) => ({ label, value }))
const orange = { skin: 'orange_plusminus', unit: '分', min: 1, max: 9999 }

/**
 * Starting values come from the index. The skins begin at 1 to 9, so the last one stands at its
 * `max`. The sizes begin at powers of ten: 1, 10, 100, 1000 and 10000, the last just above the
 * `max` of 9999. The one for seconds stands at 14.9, one step of 0.1 below its limit of 15.
 */
const steppers = [
  ...skins.map((skin, index) => stepper(skin, index + 1, { skin, min: 1, max: 9 })),
  ...['medium', 'small', 'small1', 'mini', 'thin'].map((size, index) =>
    stepper(size, 10 ** index, { ...orange, size }),
  ),
  stepper('seconds', 14.9, { skin: 'yellow_plusminus', step: '0.1', max: 15, unit: '秒' }),
  stepper('disabled', 5, { disabled: true }),
  stepper('without buttons', 5, { controls: false }),
  ...words.map(({ label, value }) =>
    stepper(label, value, { inputType: 'text', configList: words, skin: 'blue_direction' }),
  ),
  ...iconOptions.map(({ value }) =>
    stepper(value, value, { inputType: 'icon', configList: iconOptions, skin: 'green_direction' }),
  ),
]

const state = reactive({
  page: 3,
  settings: { duration: 5, numberOfQuestion: 9995 },
  /** The pictures that the user has chosen. */
  files: [] as { name: string; size: number; type: string }[],
})
const upload = ref<InstanceType<typeof UploadTemp>>()

/**
 * The users of this object put `page: state.page` after the spread. The later key wins, and as it
 * is read during the render, the control follows each turn of the page.
 */
const turnPage = { page: 3, 'onUpdate:page': (page: number) => (state.page = page) }
const lost = { value: 'fail', visibleOptionsContainer: false, visibleMsgContainer: true } as const
const times = { visibleTimerContainer: true, recordTimeCount: 61_234, historyMaxTimeCount: 59_007 }

const groups: Record<string, () => VNode[]> = {
  steppers: () => steppers.map((draw) => draw()),
  bars: () => [
    h(StudentCalc),
    h(Pagination, { total: 200, ...turnPage, page: state.page }),
    h(Pagination, { total: 45, limit: 20 }),
    h(StudentPagination, { total: 5, ...turnPage, page: state.page }),
    h(StudentPagination, { total: 1 }),
  ],
  footer: () => [h(FooterMain, { newmodeparams: state.settings })],
  password: () => [h(SetPwdPopup, { visible: true })],
  // The button opens the upload through its instance, which exists only after the mount.
  upload: () => [
    h('button', { class: 'push-button', onClick: () => upload.value?.handleClick() }, '头像'),
    h(UploadTemp, {
      ref: upload,
      title: '更换头像',
      // A File has these properties on its prototype, so as JSON it would reach a test empty.
      // Plain objects with the three fields keep their content. Files of a second choice are added
      // to those of the first.
      onFiles: (files) =>
        state.files.push(...files.map(({ name, size, type }) => ({ name, size, type }))),
    }),
  ],
  won: () => [h(VictoryFail, { visible: true, ...times })],
  lost: () => [h(VictoryFail, { visible: true, ...lost, msgText: '再接再厉哦' })],
}

/**
 * The group is called inside the render function, so a change of the state that it reads draws the
 * page again. The query has to be a key of `groups`.
 */
const Page = defineComponent(() => () => h('main', groups[location.search.slice(1)]()))
createApp(Page).mount('#app')

declare global {
  var controls: typeof state
}
window.controls = state
