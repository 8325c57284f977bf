/*
 * Draws questions with the real generator, wrapped in a spy so that its calls can be counted and
 * their places read. Random numbers are seeded and the clock is a plain variable, so the limits on
 * failures and time lead to exact counts. The last test replaces the generator to let each call
 * cost time.
 */
import { uniq } from 'es-toolkit'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { drawQuestions } from './drawQuestions'
import * as generator from './genQA'

vi.mock('./genQA', { spy: true })
let now = 0
beforeEach(() => {
  vi.clearAllMocks()
  seedRandom()
  now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
})

const twoRows = { order: 0, digits: 2, strokes: 2, sameNum: 0 }
const single = (...names: string[]) => names.map((name) => ({ name, formulas: [name] }))
const GIVEN_UP = '出题失败超过次数限制'

describe('the chosen formulas', () => {
  const placesDrawn = () =>
    uniq(vi.mocked(generator.genQA).mock.calls.map(([{ formulasTestId }]) => formulasTestId))

  it('are mixed, each group drawn as often as the others', () => {
    const fives = { name: 'fives', formulas: ['+1=+5-4', '+2=+5-3'] }
    const { made, missing } = drawQuestions(300, [fives, ...single('-9=-10+1')], twoRows)
    expect([made.length, missing]).toEqual([300, []])
    // The default sort compares as text, which puts 33 before 4.
    expect(placesDrawn().sort()).toEqual([33, 4, 5])
    const tens = vi
      .mocked(generator.genQA)
      .mock.calls.filter(([{ formulasTestId }]) => formulasTestId === 33)
    expect(tens.length / 300).toBeCloseTo(0.5, 1)
  })

  it('say when no question can be made', () => {
    // Two rows can't lead to 100 and back.
    const names = ['10 的分解', '6~9 的分解']
    expect(() => drawQuestions(1, single(...names), twoRows)).toThrow(GIVEN_UP)
    // Five failures close each of the two formulas: 2 * 5 = 10 calls, then nothing is left to
    // draw.
    expect(generator.genQA).toHaveBeenCalledTimes(10)
  })

  it('give way to others where they are impossible, and are named', () => {
    const drawn = drawQuestions(60, single('10 的分解', '+1=+5-4'), twoRows)
    expect([drawn.made.length, drawn.missing]).toEqual([60, ['10 的分解']])
    // 60 questions, and the five failures after which "10 的分解" is dropped.
    expect(generator.genQA).toHaveBeenCalledTimes(65)
  })

  it('are not named where none of their questions was tried', () => {
    const group = { name: 'all', formulas: ['10 的分解', '+1=+5-4'] }
    expect(drawQuestions(20, [group], twoRows).missing).toEqual([])
    // With a count of 1, one of the two is never drawn; having no tries, it isn't missing.
    expect(drawQuestions(1, single('+1=+5-4', '+2=+5-3'), twoRows).missing).toEqual([])
  })

  it('must belong to the order, else nothing is made', () => {
    expect(() => drawQuestions(5, single('+1=+5-4', '加1下9'), twoRows)).toThrow('找不到DeepOrder')
    expect(generator.genQA).not.toHaveBeenCalled()
  })

  it('have ten seconds for all questions', () => {
    vi.mocked(generator.genQA).mockImplementation(() => {
      now += 4000
      return { questions: [1, 2], sum: 3 }
    })
    expect(drawQuestions(2, single('+1=+5-4'), twoRows).made).toHaveLength(2)
    expect(() => drawQuestions(4, single('+1=+5-4'), twoRows)).toThrow(GIVEN_UP)
    // The first set starts calls at 0 and 4000. The second has until 8000 + 10000 = 18000 and
    // starts calls at 8000, 12000 and 16000; at 20000 its fourth question is refused.
    expect(generator.genQA).toHaveBeenCalledTimes(5)
    expect(generator.genQA).toHaveBeenLastCalledWith(expect.anything(), 18_000)
  })
})
