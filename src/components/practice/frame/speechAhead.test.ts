/*
 * Checks which recordings are requested before their questions come up. A helper numbers the
 * questions through the whole list, plays it from a given place and notes what was loaded. In the
 * expected steps the first text belongs to the start and each later one to an answer; an empty
 * text means that nothing was fetched.
 */
import { expect, it, vi } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import type { CalcType } from '@/questions/types/calcTypes'
import { newQa } from '@/questions/types/qa'
import { createSpeechAhead } from './speechAhead'

/**
 * A character's position is its digit, which turns a recording's name back into a question number.
 * This holds for lists of up to ten questions.
 */
const DIGITS = '零一二三四五六七八九'

/** Exercises of so many questions each; question n of the whole list reads the digit n. */
function open(exercises: [CalcType, number][]) {
  let digit = 0
  const list = exercises.map(([calcType, count]) => {
    const questions = Array.from({ length: count }, () => [String(digit++)])
    const data = { calcType, exerciseMode: 'settopic' } as const
    return { title: '', qa: { ...newQa(), questions }, data }
  })
  const recordings = [...DIGITS].map((text) => ({ text, options: { speed: 1 }, key: text }))
  const fetched: string[] = []
  const load = vi.fn((items: { name: string }[]) => {
    fetched.push(items.map(({ name }) => name).join())
    return Promise.resolve()
  })
  const { result } = runInApp(() => createSpeechAhead(list, recordings), {
    prepare: (store) => {
      // The store's audio import is replaced by the log, so no sound is loaded and the requested
      // names can be compared.
      store.AC.importCosAudioRes = load as never
    },
  })
  /** Plays the list from a place, and tells what was fetched at the start and by each answer. */
  async function play(exercise = 0, question = 0) {
    const steps: string[] = []
    const note = () =>
      steps.push(
        fetched
          .splice(0)
          .map((name) => DIGITS.indexOf(name[0]))
          .join(),
      )
    await result.begin(exercise, question)
    note()
    for (let e = exercise; e < list.length; e++) {
      for (let q = e === exercise ? question : 0; q < list[e].qa.questions.length; q++) {
        await result.goOn(e, q)
        note()
      }
    }
    return steps
  }
  return { play, load, result }
}

// In the first list the start fetches questions 0 and 1, and each answer the question two places
// on, across the border between exercises: answering 1 fetches 3.
it.each<[[CalcType, number][], string[]]>([
  [
    [
      ['listenheartcal', 3],
      ['listenheartcal', 2],
    ],
    ['0,1', '2', '3', '4', '', ''],
  ],
  // A single question stands before the ones that are read aloud.
  [
    [
      ['timer', 1],
      ['listenheartcal', 3],
    ],
    ['1', '2', '3', '', ''],
  ],
  [
    [
      ['listenheartcal', 1],
      ['listenheartcal', 1],
      ['listenheartcal', 1],
    ],
    ['0,1', '2', '', ''],
  ],
  [
    [
      ['listenheartcal', 1],
      ['timer', 2],
    ],
    ['0,1', '', '', ''],
  ],
  [[['timer', 3]], ['', '', '', '']],
])('fetches %j as it comes near', async (exercises, steps) => {
  expect(await open(exercises).play()).toEqual(steps)
})

it('begins where play resumes, and goes on after a failure', async () => {
  const { play, load } = open([
    ['timer', 2],
    ['listenheartcal', 4],
  ])
  // The rejected call bypasses the logging body, so question 3, where play resumes, does not
  // appear in the steps; 4 and 5 still come.
  load.mockRejectedValueOnce(new Error('列表未全部缓存成功'))
  expect(await play(1, 1)).toEqual(['4', '5', '', ''])
})
