/*
 * Lets a test flash numbers, in the app's flash mode or in jsPsych, and show the distraction layer
 * by itself. The import of `./practice` mounts the practice screen and sets `window.practice`,
 * through which `flashMode` starts its exercise. Both ways take their numbers from `numbers`, so
 * that they can be compared, and both give a promise that resolves when the run is over.
 */
import HtmlKeyboardResponse from '@jspsych/plugin-html-keyboard-response'
import { initJsPsych } from 'jspsych'
import { createApp, h, shallowReactive } from 'vue'
import type { DisturbLayout } from '@/components/practice/distraction/disturb'
import Disturb from '@/components/practice/distraction/Disturb.vue'
import { newQa } from '../../src/questions/types/qa'
import './practice'

/* The distraction layer alone, and numbers that flash in the flash mode or, to compare, in jsPsych. */

/** Shows a layer; `completed` notes when it reports an end. */
function show(given: object) {
  const region = document.body.appendChild(document.createElement('section'))
  region.style.cssText = 'position: fixed; inset: 0; background: #293241; color: #fff'
  const completed: number[] = []
  const onComplete = () => void completed.push(performance.now())
  // A copy, so that `change` leaves the caller's object as it was.
  const props = shallowReactive({ ...given })
  const app = createApp(() => h(Disturb, { ...props, onComplete }))
  app.mount(region)
  return {
    completed,
    change: (changed: object) => void Object.assign(props, changed),
    remove: () => {
      app.unmount()
      region.remove()
    },
  }
}

/**
 * Counts up from 100000, so neighbours differ: a count of 3 gives 100000, 100001 and 100002.
 */
const numbers = (count: number) =>
  Array.from({ length: count }, (_, index) => String(100000 + index))

/**
 * Finds the key by its label and presses it with pointer events. While there is no such key it
 * does nothing, so it can be called before an answer is due.
 */
function confirm() {
  const key = [...document.querySelectorAll('.key')].find(
    ({ textContent }) => textContent.trim() === '确定',
  )
  for (const type of ['pointerdown', 'pointerup']) {
    key?.dispatchEvent(new PointerEvent(type, { pointerId: 1, bubbles: true }))
  }
}

/** Questions of one number each, answered as soon as they can be. */
async function flashMode(count: number, seconds: number, disturb: DisturbLayout) {
  const { frame, start, store } = window.practice
  store.SET_PATTERN(2)
  const questions = numbers(count).map((number) => [number])
  const options = { disturb, stayduration: seconds, duration: 0 }
  const data = { exerciseMode: 'settopic', calcType: 'lightningcal', options } as const
  await start([{ title: '', qa: { ...newQa(), questions }, data }])
  // Tries to confirm every 50 ms, since nothing here tells when an answer is due. The loop ends
  // when the frame has gone on to another page.
  while (frame.currentPageOrder === 'calcModeView') {
    await new Promise((resolve) => setTimeout(resolve, 50))
    confirm()
  }
}

/**
 * A trial lasts 200 ms longer than its number is shown: at 0.1 seconds the number goes after 100
 * ms and the trial ends after 300. No key is accepted, so time alone moves it on.
 */
function jsPsych(count: number, seconds: number) {
  const place = document.body.appendChild(document.createElement('div'))
  return initJsPsych({ display_element: place }).run(
    numbers(count).map((stimulus) => ({
      type: HtmlKeyboardResponse,
      stimulus,
      choices: 'NO_KEYS',
      stimulus_duration: seconds * 1000,
      trial_duration: seconds * 1000 + 200,
    })),
  )
}

/** Shows numbers, and resolves when the last one is answered. */
const flash = (count: number, seconds: number, by: DisturbLayout | 'jsPsych') =>
  by === 'jsPsych' ? jsPsych(count, seconds) : flashMode(count, seconds, by)

declare global {
  interface Window {
    flash: typeof flash
    disturb: typeof show
  }
}

Object.assign(window, { flash, disturb: show })
