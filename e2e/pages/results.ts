/*
 * Shows one part of the results, such as radar charts, certificates, a dialog or a poster, with
 * fixed data. `views` has the parts that bring a full-height box of their own, `groups` those that
 * are drawn inside a `main`, and `Page` looks through them in that order. Pictures, saved names
 * and pressed buttons are noted in `state`, which a test reads as `window.results`. It can also
 * write there, for instance to open the dialog again.
 */
import '@fontsource-variable/noto-sans-sc'
import { range } from 'es-toolkit'
import { createPinia } from 'pinia'
import { createApp, defineComponent, h, reactive, type VNode } from 'vue'
import Diploma from '@/components/certificates/Diploma.vue'
import LargeDiploma from '@/components/certificates/LargeDiploma.vue'
import TextDialog from '@/components/controls/textDialog/TextDialog.vue'
import RadarMap from '@/components/results/RadarMap.vue'
import ResultMain from '@/components/results/ResultMain.vue'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa } from '@/questions/types/qa'
import { useCompetitionStore } from '@/store/competition'
import '@/style/index.css'
import { hostWith } from '@/testing/hostWith'
import ShareMain from '@/views/student/allResult/ShareMain.vue'
import { startDeviceBridge } from '@/utils/deviceBridge'
import { pageScale } from '@/utils/pageScale'
import './controls.css'

/* One part at a time, named by the address: results.html?radar */

document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))
const store = useCompetitionStore(createPinia())
hostWith(store)
startDeviceBridge()
// The store takes the scale from the body, so that it agrees with the one the styles use.
store.setScaleNum(document.body.style.getPropertyValue('--base-val'))

const state = reactive({
  picture: '',
  visible: true,
  isSaved: false,
  saved: [] as string[],
  events: [] as string[],
})

const labels = [
  '综合题型\n加减算 · 看心算',
  '乘算训练\n两位乘一位',
  '口述作业',
  '级别训练\n3级 · 听心算',
]
/**
 * Varied values from 0 to 100 that are the same on every run: index 0 gives 60, index 1 gives 97,
 * and index 2 gives 134 % 101 = 33. The labels start over after the fourth.
 */
const rates = (count: number) =>
  range(count).map((index) => ({
    label: labels[index % labels.length],
    value: String((index * 37 + 60) % 101),
  }))
/**
 * The map is told to fill its box, so the height has to come from the box.
 */
const chart = (count: number) =>
  h('div', { style: 'width: 85vw; height: 40vh; background: #293241; color: #fff' }, [
    h(RadarMap, { data: rates(count), height: '100%' }),
  ])

const certificate = {
  name: '林小满',
  title: '百日筑基',
  institutionsName: '启明珠心算',
  date: '2024-03-05 08:00:00',
  active: true,
}
const long = {
  ...certificate,
  name: '阿卜杜拉·买买提·艾合买提江',
  institutionsName: '中国少年儿童珠心算教育发展促进中心',
}
const teacher = { useCustom: true, description: '在春季班荣获', conclusion: '特颁此证' }

/**
 * The first exercise has six questions but only four answers of the user. Two of these match, the
 * third is off by one (812346 for 812345), and the last two questions have none. Its long column
 * is computed: row 1 gives 7919, and every third row is negative, such as -93 for row 3.
 */
const played: CalcOptions[] = [
  {
    title: '加减综合 · 均匀题型 · 看心算',
    data: { exerciseMode: 'plminusV2', calcType: 'watchheartcal' },
    qa: {
      ...newQa(),
      questions: [
        ['1234', '-56', '789'],
        ['99999999', '23456790'],
        range(20).map((row) => (row % 3 ? String(row * 7919) : `-${row * 31}`)),
        ['5', '6'],
        ['7', '8'],
        ['9', '1'],
      ],
      answers: ['1967', '123456789', '812345', '11', '15', '10'],
      userAnswers: ['1967', '123456789', '812346', 't_5__f_12'],
    },
  },
  {
    title: '乘算训练',
    data: { exerciseMode: 'multidrillV2', calcType: 'lightningcal' },
    qa: {
      ...newQa(),
      questions: [['12', 'x34']],
      answers: ['408'],
      userAnswers: ['407--408'],
    },
  },
]

const groups: Record<string, () => VNode[]> = {
  charts: () => [chart(2), chart(4)],
  radar: () => [chart(12), chart(3)],
  // Four variants side by side: the plain one, an inactive one, one with long texts, and one with
  // a teacher's wording. Each spread comes last where it has to override the plain values.
  certificates: () =>
    [certificate, { ...certificate, active: false }, long, { ...certificate, ...teacher }].map(
      (texts) =>
        h('div', { style: 'width: 40vw; height: calc(40vw * 1001 / 1760)' }, [
          h(Diploma, { ...texts, onSelect: (picture: string) => (state.picture = picture) }),
        ]),
    ),
  // The first diploma reports its picture, which is kept in `state` and drawn by the large one.
  // Until then the large one has no picture to show; the report causes the render that hands it
  // over.
  large: () => [
    h(Diploma, { ...certificate, 'onUpdate:imgUrl': (picture) => (state.picture = picture) }),
    h(LargeDiploma, { visible: true, urlPath: state.picture }),
  ],
  dialog: () => [
    h(TextDialog, {
      visible: state.visible,
      'onUpdate:visible': (visible) => (state.visible = visible),
      title: '更换姓名',
      label: '学生名字',
      placeholder: '请输入学生名字',
      text: '林小满',
      // `push` returns the new length, so the comparison is always true and the text is noted even
      // when saving is to fail. The promise resolves to `state.isSaved`, by which a test chooses
      // the outcome.
      save: (text) => Promise.resolve(state.saved.push(text) > 0 && state.isSaved),
    }),
  ],
}

const part = location.search.slice(1)

/**
 * `parts` sets only the number of entries in the radar data; the counts and times stay the same.
 */
const poster = (parts: number) =>
  h('div', { style: 'height: 100vh' }, [
    h(ShareMain, {
      record: {
        userName: '林小满',
        pName: '启明珠心算',
        totalCount: 36,
        radarData: rates(parts),
        data: {
          homework: { title: '今天的练习' },
          totalTime: 3725,
          totalSmallCount: 24,
          incorrectTotalCount: 3,
          correctRate: '88%',
        },
        qrcode: '/files/none.png',
      },
      onBack: () => state.events.push('back'),
    }),
  ])

const views: Record<string, () => VNode> = {
  poster: () => poster(5),
  poster2: () => poster(2),
  result: () =>
    h('div', { style: 'height: 100vh' }, [
      h(ResultMain, {
        data: played,
        duration: 307,
        // The argument becomes part of the note, so `true` is noted as `again true`.
        onAgain: (onlyErrors) => state.events.push(`again ${onlyErrors}`),
        onBack: () => state.events.push('back'),
      }),
    ]),
}

/**
 * For a name that `views` lacks, `?.()` gives undefined and `??` goes on to `groups`, which must
 * then have it.
 */
const Page = defineComponent(() => () => views[part]?.() ?? h('main', groups[part]()))
createApp(Page).mount('#app')

declare global {
  var results: typeof state
}
window.results = state
