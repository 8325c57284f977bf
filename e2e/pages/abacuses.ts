/*
 * Draws one kind of abacus, chosen by the query of the address, and hands a test the means to
 * drive it as `window.abacuses`. The render functions in `parts` read the reactive `state`, so
 * what a test writes there shows up on the page. The app is mounted before `openPart` runs,
 * because the canvas of the scene goes into an element that the mount has made. `openPart` is
 * asynchronous, so a test has to wait until `window.abacuses` is there.
 */
import '@fontsource-variable/noto-sans-sc'
import { gsap } from 'gsap'
import { createPinia } from 'pinia'
import { createApp, h, reactive, ref, type Component, type VNode } from 'vue'
import Abacus from '../../src/components/abacuses/abacus/Abacus.vue'
import { iconOptions } from '../../src/components/abacuses/abacus/iconOptions'
import AbacusBox from '../../src/components/abacuses/abacusBox/AbacusBox.vue'
import type { BeadSkin } from '../../src/components/abacuses/abacusScene/beadPictures'
import { createAbacusScene } from '../../src/components/abacuses/abacusScene/scene'
import AbacusDemo from '../../src/components/abacuses/demonstration/AbacusDemo.vue'
import FingerAbacusSet from '../../src/components/abacuses/demonstration/FingerAbacusSet.vue'
import { layouts, type ColumnType } from '../../src/components/abacuses/touchAbacus/layouts'
import TouchAbacus from '../../src/components/abacuses/touchAbacus/TouchAbacus.vue'
import ground from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_bg_eleven_abacus.png'
import { useCompetitionStore } from '@/store/competition'
import '@/style/index.css'
import { pageScale } from '@/utils/pageScale'
import { hostWith } from '@/testing/hostWith'

/* One kind of abacus at a time: abacuses.html?display, ?tap, ?touch, ?scene, ?demo or ?settings. */

document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))
const store = useCompetitionStore(createPinia())
hostWith(store)
// Reads back the property set on the body, so that the store and the styles work with the same
// scale.
store.setScaleNum(document.body.style.getPropertyValue('--base-val'))

/** What a test can change. */
interface State {
  value: number
  columnType: ColumnType | null
  skin: BeadSkin
  isDraggable: boolean
  question: string
}
const state: State = reactive({
  value: 0,
  columnType: 'elevenColumn',
  skin: 'zhifayanshi_ic_bead_cyan',
  isDraggable: true,
  question: '',
})
/**
 * Filled only while the page shows the touch abacus, which is why `resetAbacus` calls it with
 * `?.`.
 */
const touchAbacus = ref<InstanceType<typeof TouchAbacus>>()
const demo = ref<InstanceType<typeof AbacusDemo>>()

const cyanAndRed = {
  skin: 'blue_line',
  beadIcon: 'zizhuchuti_skill/zizhuchuti_tingxinsuan_ic_cyanBead',
  activeBeadIcon: 'zizhuchuti_skill/zizhuchuti_tingxinsuan_ic_redBead',
} as const
const place = 'width: calc(1339.72 * var(--u)); height: calc(543.8 * var(--u))'

/**
 * Functions rather than finished nodes: only the chosen part is built, and it is built anew
 * whenever state that it reads has changed.
 */
const parts: Record<string, () => VNode[]> = {
  // The abacuses with icons show multiples of one number: 1,016,027 for the first icon, 2,032,054
  // for the second, and so on.
  display: () => [
    h(Abacus, { value: state.value, skin: 'red_line_1' }),
    h(Abacus, { value: 1234567.89, isDecimals: true, ...cyanAndRed }),
    ...iconOptions.map(({ icon }, index) =>
      h(Abacus, { value: 1_016_027 * (index + 1), skin: 'green_line', beadIcon: icon }),
    ),
  ],
  // A box gets 80 units for each column: 720 for 9 columns, 1040 for 13 and 320 for 4. Only the
  // one with 4 columns has `singleDigitActive`.
  tap: () =>
    [9, 13, 4].map((columnNum) =>
      h('div', { style: `width: calc(${columnNum * 80} * var(--u))` }, [
        h(AbacusBox, { columnNum, singleDigitActive: columnNum === 4 }),
      ]),
    ),
  touch: () => [
    h(TouchAbacus, {
      ref: touchAbacus,
      columnType: state.columnType,
      skin: state.skin,
      style: place,
    }),
  ],
  demo: () => [
    h(AbacusDemo, { ref: demo, question: state.question, text: state.question, settings: store }),
  ],
  settings: () => [h(FingerAbacusSet, { visible: true })],
  scene: () => [h('div', { id: 'scene', style: place })],
}

const style =
  'display: flex; flex-wrap: wrap; gap: calc(40 * var(--u)); padding: calc(40 * var(--u)); align-items: center; justify-content: center; color: #fff'
/**
 * The query without its question mark: `?tap` gives `tap`. It has to be a key of `parts`, as the
 * page calls that entry directly.
 */
const part = location.search.slice(1)
const Page: Component = () => h('div', { style }, parts[part]())
createApp(Page).mount('#app')

async function openScene() {
  // A function instead of the value, so that each call gives the present setting and not the one
  // at the scene's creation.
  const isDraggable = () => state.isDraggable
  const scene = await createAbacusScene({ ...layouts.elevenColumn, ground, isDraggable })
  // The skin is read from `state` once, here. Later changes of `state.skin` do not reach the
  // scene; a test calls `setSkin` on the scene that is returned.
  await scene.setSkin(state.skin)
  scene.canvas.style.width = '100%'
  document.querySelector('#scene')?.append(scene.canvas)
  return scene
}

async function openPart() {
  return {
    state,
    store,
    demonstrate(question: string) {
      state.question = question
      demo.value?.startAbacusAction()
    },
    resetAbacus: () => touchAbacus.value?.resetAbacus(),
    scene: part === 'scene' ? await openScene() : undefined,
    /** Beads that move by themselves. */
    tweens: () => gsap.globalTimeline.getChildren().length,
  }
}
declare global {
  var abacuses: Awaited<ReturnType<typeof openPart>>
}
void openPart().then((app) => (window.abacuses = app))
