/*
 * Checks the order in which the result dialog speaks to its parent, and how `gameTime` pads and
 * carries.
 */
import { expect, it, vi } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import { gameTime } from './gameTime'
import VictoryFail from './VictoryFail.vue'

it.each([
  ['再玩一次', 'again'],
  ['返回菜单', 'menu'],
])('asks to be closed before it reports %s', (label, answer) => {
  const heard = vi.fn()
  // One spy hears all three listeners, since separate spies would not show which call came first.
  const props = {
    visible: true,
    'onUpdate:visible': (visible: boolean) => heard('visible', visible),
    onAgainCallback: () => heard('again'),
    onMenuCallback: () => heard('menu'),
  }
  mountApp(VictoryFail, { props })
  const buttons = [...document.querySelectorAll('button')]
  buttons.find(({ textContent }) => textContent.trim() === label)?.click()
  expect(heard.mock.calls).toEqual([['visible', false], [answer]])
})

it('writes times of any length', () => {
  // 61,234 ms are 1 minute, 61 % 60 = 1 second and 234 ms.
  expect([0, 5, 61_234, 6_000_000].map(gameTime)).toEqual([
    '00:00.000',
    '00:00.005',
    '01:01.234',
    '100:00.000',
  ])
})
