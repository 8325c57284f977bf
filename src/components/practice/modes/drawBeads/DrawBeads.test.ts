/*
 * Plays whole sets of the bead mode on fake timers: draw mounts it, set moves beads on one row's
 * abacus, and check presses the button that has them judged. The tests then read the recorded
 * answers, the verdict picture and the sounds with their times.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import DrawBeads from './DrawBeads.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

function draw(questions: string[][], record?: object) {
  const app = playMode(DrawBeads, {
    config: { calcType: 'drawbead', gameType: 'emigrated', lifeNumbers: 1 },
    qa: { questions, answers: questions.map(() => '') },
    record,
  })
  const button = () => app.wrapper.get<HTMLButtonElement>('.btnInner')
  return {
    ...app,
    button,
    check: () => button().trigger('click'),
    /** Sets digits from 0 to 5 on the abacus of a row. */
    async set(row: number, digits: string) {
      const rods = app.wrapper.findAll('.quRow')[row].findAll('.abacusContent')
      expect(rods).toHaveLength(digits.length)
      for (const [index, rod] of rods.entries()) {
        const digit = Number(digits[index])
        // A 0 leaves its rod alone. For the rest, digit % 5 picks the icon: 5 takes icon 0, and 1
        // to 4 take the icon of their own number.
        if (digit) await rod.findAll('.beadIcon')[digit % 5].trigger('pointerup')
      }
    },
  }
}

const picture = () => document.querySelector('.stage')?.classList[1]

it('judges every total on the way, then goes on with fresh abacuses', async () => {
  // The totals are 12, 45 and 40, so 41 on the last row makes the whole question fail.
  const { play, heard, button, check, set, qa, emitted } = draw([
    ['12', '33', '-5'],
    ['3', '1'],
  ])
  await play(1)
  await set(1, '45')
  expect(button().element.disabled).toBe(true)
  await set(0, '12')
  await set(2, '41')
  expect(button().element.disabled).toBe(false)
  await check()
  // A second press while the verdict shows must not record or judge the question again.
  await check()
  expect([qa.userAnswers, picture()]).toEqual([['t_12__t_45__f_41'], 'fail'])
  await play(1.4)
  expect(picture()).toBe('fail')

  await play(0.2)
  expect([picture(), button().element.disabled]).toEqual([undefined, true])
  await set(0, '3')
  await set(1, '4')
  await check()
  await play(1.6)
  expect(qa.userAnswers[1]).toBe('t_3__t_4')
  expect(emitted('endcalc')).toHaveLength(1)
  expect(heard).toEqual(['1 fail', '2.6 win'])
})

it('ends once when the time runs out while a verdict shows', async () => {
  // The set has 0.05 minutes, which is 3 seconds.
  const { play, check, set, emitted } = draw([['1', '1']], { pattern: 1, remainDuration: 0.05 })
  await play(3.5)
  await set(0, '1')
  await check()
  await play(1)
  expect(document.querySelectorAll('.stage')).toHaveLength(1)
  expect(document.body.textContent).toContain('时间到')
  await play(5)
  expect(emitted('endcalc')).toEqual([[3]])
})
