/*
 * Clicks one button of the dialog and checks that update:visible with false is heard first and the
 * answer second.
 */
import { expect, it, vi } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import RulesDialog from './RulesDialog.vue'

it.each([
  ['不同意', true, 'disagree'],
  ['同意', true, 'agree'],
  ['关闭', false, 'close'],
])('asks to be closed before it reports %s', (label, showBtn, answer) => {
  const heard = vi.fn()
  // All listeners write to one mock, which keeps the order across different events.
  const listeners = Object.fromEntries(
    ['Update:visible', 'Agree', 'Disagree', 'Close'].map((name) => [
      `on${name}`,
      (...values: unknown[]) => heard(name.toLowerCase(), ...values),
    ]),
  )
  mountApp(RulesDialog, { props: { visible: true, showBtn, ...listeners } })
  const buttons = [...document.querySelectorAll('button')]
  buttons.find((button) => button.textContent.trim() === label)?.click()
  expect(heard.mock.calls).toEqual([['update:visible', false], [answer]])
  // showBtn decides between the two answers and a single button to close.
  expect(buttons).toHaveLength(showBtn ? 2 : 1)
})
