import { writeFile } from 'node:fs/promises'
import { setTimeout as sleep } from 'node:timers/promises'
import type { CalcOptions } from '../../src/questions/types/calcOptions'
import type {} from '../pages/practice'
import { createChild } from './child'
import { exercises } from './exercises'
import { record, type Sight } from './record'
import { expect, test, type View } from './views'

/** Heard with the built-in words: only an app without recordings speaks them. */
const HEARD = ['listenheartcal', 'tingshuxieshu', 'tingshubozhu']

/** Plays an exercise until its answer is typed, and tells what was seen. */
async function play(view: View, url: string, keyboardLayout: number, exercise: CalcOptions) {
  const app = HEARD.includes(exercise.data.calcType) ? 'student' : ''
  await view.goto(`${url}/e2e/pages/practice.html?${app}`)
  while (!(await view.evaluate(() => 'practice' in window))) await sleep(50)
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
  await view.evaluate(record)
  await sleep(200)
  return [...question, ...(await view.evaluate(() => window.sights()))]
}

/** A number that is shown for its time alone, before anything can be answered. */
const isFlashed = (text: string) => /\d[\d,]{4}/.test(text) && !text.includes('确定')

const textOf = ({ things }: Sight) => things.map(({ what }) => what).join(' ')

/** Pixels and milliseconds that fonts and frames may make. */
const [MOVED, LATE] = [6, 70]

/** What one view shows otherwise than the other, or for another time. */
function differences(one: readonly Sight[], other: readonly Sight[]): string[] {
  if (one.map(textOf).join('\n') !== other.map(textOf).join('\n')) {
    return [one, other].map((sights) => sights.map(textOf).join(' | '))
  }
  return one.flatMap((sight, index) => {
    const twin = other[index]
    const moved = sight.things.flatMap(({ what, place }, thing) => {
      const twinPlace = twin.things[thing].place
      const isMoved = place.some((side, at) => Math.abs(side - twinPlace[at]) > MOVED)
      return isMoved ? `${what}: ${[place, twinPlace].map((sides) => sides.map(Math.round))}` : []
    })
    const [lasts, twinLasts] = [one, other].map((all) => all[index + 1]?.at - all[index].at)
    const isOff = isFlashed(textOf(sight)) && Math.abs(lasts - twinLasts) > LATE
    return isOff ? [...moved, `${textOf(sight)}: ${lasts} ms, not ${twinLasts}`] : moved
  })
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

        expect.soft(differences(old, today), calcType).toEqual([])
      }
      for (const { faults } of views) expect(faults).toEqual([])
    })
  }
}
