import { vi } from 'vitest'
import type { Component } from 'vue'
import InputUnit from '@/components/practice/answer/InputUnit.vue'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { newQa, type Qa } from '@/questions/types/qa'
import type { Turn } from '@/utils/audio/audioCtrl'
import { callAt, clock, hiddenSince } from '@/utils/hiddenTime'
import { hostWith } from './hostWith'
import { mountApp } from './mountApp'

interface Setting {
  config: Pick<ExerciseConfig, 'calcType'> & Partial<ExerciseConfig>
  qa: Partial<Qa>
  props?: object
  /** Of the contest record; null in the apps that have none. */
  record?: object | null
  /** Spoken texts without a recording. */
  missing?: readonly string[]
}

/** The page of these tests has no animation engine: only what flashes comes and goes, and the end. */
HTMLElement.prototype.animate = function (this: HTMLElement, frames, timing) {
  const duration = Number((timing as KeyframeAnimationOptions).duration)
  const { opacity, offset = [] } = frames as { opacity: number[]; offset?: number[] }
  const show = (step: number) => (this.style.opacity = String(opacity[step]))
  let timers: ReturnType<typeof setTimeout>[] = []
  let startTime = 0

  const animation = {
    playState: 'running',
    onfinish: () => {},
    cancel: () => timers.forEach(clearTimeout),
    get startTime() {
      return startTime
    },
    set startTime(time) {
      startTime = time
      animation.cancel()
      const at = (share: number) => time + share * duration - performance.now()
      timers = offset.map((share, step) => setTimeout(show, at(share), step))
      timers.push(setTimeout(() => animation.onfinish(), at(1)))
    },
  }
  if (offset.length > 0) show(0)
  animation.startTime = performance.now()
  return animation as unknown as Animation
}

/**
 * Plays a practice mode by itself, in a test with fake timers. What is read aloud takes a second;
 * `heard` notes the second at which it begins, and the speed asked for.
 */
export function playMode(mode: Component, { config, qa, props, record = {}, missing }: Setting) {
  const begin = Date.now()
  const heard: string[] = []
  let stopSpeaking = () => {}

  function sound(...[what, speed = 1, , turn]: [string | string[], number?, boolean?, Turn?]) {
    const text = typeof what === 'string' ? what : `${what.join('')}:${speed}`
    heard.push(`${(Date.now() - begin) / 1000} ${text}`)
    if (typeof what === 'string') return Promise.resolve()
    if (missing?.includes(what.join(''))) return Promise.resolve(false)
    return new Promise((resolve) => {
      const end = (turn && hiddenSince(turn.due) > 0 ? turn.due : clock()) + 1000
      stopSpeaking = callAt(end, () => {
        if (turn) turn.due = end
        resolve(true)
      })
    })
  }

  const data: CalcOptions = {
    title: '练习',
    qa: { ...newQa(), ...qa },
    data: { exerciseMode: 'settopic', ...config },
  }
  const app = mountApp(mode, {
    props: { data, initReady: 0, ...props },
    prepare(store) {
      store.AC.sound = sound as typeof store.AC.sound
      store.AC.stopSound = () => stopSpeaking()
      Object.assign(store.competitionStatus, { pattern: 2, ...record })
      if (!record) hostWith(store, { isContest: false })
    },
  })
  return {
    ...app,
    qa: data.qa,
    heard,
    play: (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000),
    /** Confirms an answer on the keypad. */
    answer: (text: string) => app.wrapper.getComponent(InputUnit).vm.$emit('confirmCallback', text),
    emitted: (event: string) => app.wrapper.emitted(event),
  }
}
