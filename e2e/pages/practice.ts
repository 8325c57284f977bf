/*
 * Plays exercises in a practice frame that a test drives through `window.practice`. The store, the
 * host and the scale are set up first; then `Screen` is mounted, and its setup makes the frame and
 * publishes the handle. `start` gives the frame a list of exercises, and each answer comes back
 * through `answerHanle`, which puts it into `answers` and into the store's queue.
 */
import '@fontsource-variable/noto-sans-sc'
import { createPinia } from 'pinia'
import { createApp, defineComponent, h } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import BusyOverlay from '../../src/components/page/BusyOverlay.vue'
import type { StartOptions } from '@/components/practice/frame/hooks'
import PracticeFrame from '@/components/practice/frame/PracticeFrame.vue'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { endable, useTimeline } from '../../src/components/practice/modeKit/useTimeline'
import { createTranslator } from '@/i18n'
import { useCompetitionStore } from '@/store/competition'
import '@/style/index.css'
import type { AnswerObj } from '../../src/questions/types/answerObj'
import type { CalcOptions } from '../../src/questions/types/calcOptions'
import type { ExerciseConfig } from '../../src/questions/types/exerciseConfig'
import { newQa } from '../../src/questions/types/qa'
import { hostWith } from '@/testing/hostWith'
import { pageScale } from '@/utils/pageScale'

/*
 * A screen that plays exercises, without the contest around it. The address can ask for
 * that of a student, who has no paper: practice.html?student.
 */

const pinia = createPinia()
/**
 * The store is needed before there is an app, so it gets its pinia by hand. The app uses the same
 * instance at the end, which is why the components share this store.
 */
const store = useCompetitionStore(pinia)
const isStudent = location.search === '?student'
hostWith(store, { isContest: !isStudent })
const scale = String(pageScale(innerWidth, innerHeight))
store.setScaleNum(scale)
store.SET_REMAIN_DURATION(10)
document.body.style.setProperty('--base-val', scale)

const nothing = { render: () => null }
/**
 * Memory history leaves the address of the page alone, and the one route matches any path, so
 * every navigation finds a route that draws nothing.
 */
const router = createRouter({
  history: createMemoryHistory(),
  routes: [{ path: '/:path(.*)*', component: nothing }],
})

/** An exercise of rows that are shown for `duration` seconds and written down. */
const exercise = (rows: string[], config: Partial<ExerciseConfig> = {}): CalcOptions => ({
  title: '基本功 · 看数写数',
  qa: { ...newQa(), questions: rows.map((row) => [row]), answers: rows },
  data: { exerciseMode: 'basic', calcType: 'timer', options: { duration: 0.2 }, ...config },
})

/** Shows numbers one after another, each for the same time. */
async function flash(count: number, seconds: number) {
  const place = document.body.appendChild(document.createElement('p'))
  place.className = 'number'
  // This runs outside the setup of a component, so the end of the timeline comes as a function,
  // called below after the last number.
  const [{ showFor }, end] = endable(useTimeline)
  // The element stays and only its text changes. Each number waits for the time of the one before,
  // so three numbers of 0.5 seconds take about 1.5 seconds.
  for (let number = 1; number <= count; number++) {
    place.textContent = String(number)
    await showFor(seconds)
  }
  place.remove()
  end()
}

const answers: (AnswerObj & { exercise: number })[] = []

/** As in a contest, every answer joins the queue, which is saved. */
function answerHanle(given: AnswerObj, exercise: number) {
  // Adds the exercise on a copy and leaves the given answer untouched.
  answers.push({ ...given, exercise })
  // The queue gets the times as text, while `answers` keeps them as they were given.
  const [start, end] = [given.startTime, given.endTime].map(String)
  store.addAnswer({ answer: given.answer, start, end, questionId: '', scheduleId: '' })
}

const Screen = defineComponent(() => {
  const frame = usePracticeFrame({ answerHanle })
  // Set during setup, as the frame is made there; it is in place once the mount below has
  // returned.
  window.practice = {
    store,
    answers,
    exercise,
    flash,
    frame,
    start: (list, options) => frame.startCalc(list, options),
  }
  // `isLoading` is read in the render function, so the overlay comes and goes with it, on top of a
  // frame that stays mounted.
  return () => [
    h(PracticeFrame, { frame }, { main: () => h('h1', '主页'), endView: () => h('h1', '结束') }),
    store.isLoading ? h(BusyOverlay) : undefined,
  ]
})

declare global {
  var practice: {
    store: typeof store
    answers: typeof answers
    exercise: typeof exercise
    flash: typeof flash
    frame: ReturnType<typeof usePracticeFrame>
    start(list: CalcOptions[], options?: StartOptions): Promise<boolean>
  }
}

createApp(Screen).use(pinia).use(router).use(createTranslator('zh_CN')).mount('#app')
