/*
 * Presses the buttons of the developer page and reads the results from its rendered text. The
 * steps share one mounted page, so each expectation builds on what the earlier presses left there.
 */
import { expect, it, vi } from 'vitest'
import { useStudentStore } from '@/store/student'
import { mountApp } from '@/testing/mountApp'
import GeneratorTest from './GeneratorTest.vue'

it('prints what the generators make', async () => {
  // Each exercise run logs its questions.
  vi.spyOn(console, 'info').mockReturnValue()
  const { wrapper } = mountApp(GeneratorTest, {
    useStore: useStudentStore,
    prepare: (store) => store.SET_USERINFO({ userInfo: { name: '林小满', action_order: 1 } }),
  })
  const lines = () => wrapper.findAll('p').map((line) => line.text())
  const questions = () => wrapper.findAll('.question').map((line) => line.text())
  const press = (name: string) =>
    wrapper
      .findAll('button')
      .find((button) => button.text() === name)!
      .trigger('click')

  expect(questions()).toEqual(['1 = 1'])
  // As many as `newSetUps` returns: 4 + 1 + 1 + 1 + 2.
  expect(wrapper.findAll('.set-up')).toHaveLength(9)
  expect(lines()).toContain('1-5 11,22')

  await press('除算')
  const quotients = questions()
  expect(quotients).toHaveLength(10)
  expect(quotients[0]).toMatch(/^\d\d,÷\d = \d+$/)
  await press('乘算')
  // This run and the one before have `isShown: false`, so the quotients stay.
  await press('口诀出题')
  expect(questions()).toEqual(quotients)
  await press('级别出题')
  expect(questions()).toHaveLength(30)

  // Seven presses lead to rows of nine digits; the eighth starts again at one.
  for (let time = 0; time < 7; time++) await press('测试直加直减 位数递增')
  expect(lines().find((line) => line.startsWith('6-9'))).toMatch(/^6-9 \d{9}(,-?\d{9}){14}$/)
  await press('测试直加直减 位数递增')
  expect(lines().find((line) => line.startsWith('6-9'))).toMatch(/^6-9 \d(,-?\d){14}$/)

  await press('单测参数2')
  expect(lines().filter((line) => line.includes('数值分布'))).toHaveLength(10)
  await press('重新初始化')
  // One line for each of the 45 formulas.
  expect(wrapper.findAll('.columns > div > p')).toHaveLength(45)
})
