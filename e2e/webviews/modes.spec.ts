/*
 * Plays every listed exercise in an old Chromium and in today's, and expects both to show the same
 * things. Each test opens two views and keeps them for all exercises. For each one, play loads the
 * page anew, starts the exercise, types its first answer and returns what was recorded before and
 * after. Both lists go to differences, and a screenshot of each view is kept.
 */
import { writeFile } from 'node:fs/promises'
import { setTimeout as sleep } from 'node:timers/promises'
import type { CalcOptions } from '../../src/questions/types/calcOptions'
import type {} from '../pages/practice'
import { createChild } from './child'
import { differences } from './differences'
import { exercises } from './exercises'
import { record } from './record'
import { expect, test, type View } from './views'

/** Heard with the built-in words: only an app without recordings speaks them. */
const HEARD = ['listenheartcal', 'tingshuxieshu', 'tingshubozhu']

/** Plays an exercise until its answer is typed, and tells what was seen. */
async function play(view: View, url: string, keyboardLayout: number, exercise: CalcOptions) {
  const app = HEARD.includes(exercise.data.calcType) ? 'student' : ''
  await view.goto(`${url}/e2e/pages/practice.html?${app}`)
  while (!(await view.evaluate(() => 'practice' in window))) await sleep(50)
  // The record begins before the exercise, so that its first frames are noted too.
  await view.evaluate(record)
  await view.evaluate(
    ({ exercise, keyboardLayout }) => {
      Object.assign(window.practice.store.userInfo, { keyboardLayout })
      void window.practice.start([exercise])
    },
    { exercise, keyboardLayout },
  )
  const isAsked = () => Boolean(document.querySelector('.keypad, .beadAnswer, .quRow'))
  while (!(await view.evaluate(isAsked))) await sleep(50)
  await sleep(1000)
  const question = await view.evaluate(() => window.sights())

  await createChild(view).type(exercise.qa.answers[0])
  // sights() ended the first record, so a second is needed. It compares with an empty text at
  // first, so its first frame notes the whole screen, answer included.
  await view.evaluate(record)
  await sleep(200)
  return [...question, ...(await view.evaluate(() => window.sights()))]
}

for (const name of ['Chromium 80', 'Chromium 92'] as const) {
  for (const keypad of [1, 2]) {
    test(`every practice mode in ${name} as in today's, keypad ${keypad}`, async ({
      open,
      parts,
    }, info) => {
      const views = [await open(name), await open('Chromium of today')]
      for (const exercise of exercises) {
        const { calcType } = exercise.data
        const [old, today] = await Promise.all(
          views.map((view) => play(view, parts, keypad, exercise)),
        )
        for (const [index, view] of views.entries()) {
          const file = `${calcType}-${['old', 'today'][index]}.png`
          await writeFile(info.outputPath(file), await view.screenshot())
        }

        // A soft check lets the remaining exercises run after a difference, which is reported
        // under its calcType.
        expect.soft(differences(old, today), calcType).toEqual([])
      }
      for (const { faults } of views) expect(faults).toEqual([])
    })
  }
}
