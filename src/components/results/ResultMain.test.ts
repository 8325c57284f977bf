/*
 * Mounts the result view with made-up exercises and reads cards, texts and emitted events back
 * from the DOM. `exercise` derives questions and right answers from the position of each user
 * answer, so a test states only what the user typed. `show` mounts the view and hands out helpers
 * that query the wrapper anew at each call, which keeps them valid after a click has rendered
 * other cards.
 */
import { describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa } from '@/questions/types/qa'
import { mountApp } from '@/testing/mountApp'
import ResultMain from './ResultMain.vue'

vi.mock('../abacuses/demonstration/AbacusDemo.vue', () => ({ default: { render: () => null } }))

/** Sums whose right answers are 3, 4 and so on. */
const exercise = (...userAnswers: (string | undefined)[]): CalcOptions => ({
  title: '加减综合',
  data: { exerciseMode: 'plminusV2', calcType: 'watchheartcal' },
  qa: {
    ...newQa(),
    questions: userAnswers.map((_, index) => [String(index + 1), '2']),
    answers: userAnswers.map((_, index) => String(index + 3)),
    userAnswers: userAnswers as string[],
  },
})

function show(data: CalcOptions[], props = {}) {
  const { wrapper } = mountApp(ResultMain, { props: { data, ...props } })
  // Matches the whole text and skips hidden buttons, so the result is undefined where the user
  // would see no such button.
  const button = (text: string) =>
    wrapper.findAll('button').find((found) => found.text() === text && found.isVisible())
  return {
    wrapper,
    button,
    press: (text: string) => button(text)?.trigger('click'),
    cards: () =>
      wrapper
        .findAll('.question-card')
        .map((card) => card.findAll('span').map((part) => part.text())),
  }
}

describe('the result view', () => {
  it('builds the cards of a very long run as they are looked for', async () => {
    // 199 and 2 questions make 201, one more than the 200 cards built at first, so the last card
    // waits for the scroll.
    const { wrapper, cards } = show([exercise(...Array<string>(199).fill('3')), exercise('3', '4')])
    expect(wrapper.text()).toContain('共 201 题')
    expect(cards()).toHaveLength(200)
    await wrapper.get('.question-list').trigger('scroll')
    expect(cards()).toHaveLength(201)
  })

  it('lists every question with its answer, or the wrong ones, numbered in each exercise', async () => {
    // The right answers are 3, 4, 5 and then 3, 4. Of `9--8` the last attempt, 8, counts. Two of
    // five are right, which gives 40%, and the unanswered question is among the three wrong ones.
    const { wrapper, cards, press } = show([exercise('3', undefined, '9--8'), exercise('3', '1')])
    expect(wrapper.text()).toContain('共 5 题，做对 2 题，做错 3题，正确率：40%')
    expect(
      cards().map(([number, text, , answer, , badge]) => [number, text, answer, badge]),
    ).toEqual([
      ['1', '1+2=', '我的答案：3', '正确'],
      ['2', '2+2=', '答案：4', '未做答'],
      ['3', '3+2=', '我的答案：8', '错误'],
      ['1', '1+2=', '我的答案：3', '正确'],
      ['2', '2+2=', '我的答案：1', '错误'],
    ])

    await press('显示所有错题')
    // The unanswered `2+2=` of the first exercise is not listed, although the summary counts it,
    // and numbering starts again at 1 among the cards that remain.
    expect(cards().map(([number, text]) => [number, text])).toEqual([
      ['1', '3+2='],
      ['1', '2+2='],
    ])
    expect(wrapper.emitted('switch')).toHaveLength(1)
    await press('错题重做')
    await press('重做一次')
    expect(wrapper.emitted('again')).toEqual([[true], [false]])
  })

  it('opens a question with all attempts, or with the right answer where there is none', async () => {
    const { wrapper, button } = show([exercise('7--3', undefined)])
    // The last attempt of `7--3` is right and the other question has no answer, so there is
    // nothing to redo.
    expect(button('错题重做')).toBeUndefined()
    const open = async (place: number) => {
      await wrapper.findAll('.question-card')[place].trigger('click')
      return wrapper.get('.answer').text()
    }
    expect(await open(0)).toBe('我的答案：7 , 3')
    await wrapper.findAll('[aria-label=关闭]')[1].trigger('click')
    expect(wrapper.emitted('back')).toBeUndefined()
    expect(await open(1)).toBe('答案：4')
  })

  it('shows what its host knows better, and no day where nothing was finished', async () => {
    // These figures replace what the view would count itself: the exercise holds one question, yet
    // the summary says 0.
    const figures = { totalSmallCount: 0, incorrectTotalCount: 0, correctRate: '-', doneTime: '-' }
    const { wrapper } = show([exercise(undefined)], { ...figures, visibleErrorQu: true })
    await nextTick()
    expect(wrapper.get('h1').text()).toBe('')
    expect(wrapper.get('.summary').text()).toBe('共 0 题，做对 0 题，做错 0题，正确率：-')
    expect(wrapper.get('h2').text()).toBe('我的错题')
  })
})
