/*
 * Mounts the answer box and works its keys with pointer events, as a finger would, then reads back
 * the answers it emits. Time is faked, so that a test sets how long a touch lasts and how long the
 * pause after it is. Boxes mounted in one test share the moment of the last confirmed answer,
 * which useInputUnit keeps outside any single box.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import InputUnit from './InputUnit.vue'

beforeEach(() => {
  vi.useFakeTimers()
  // The test's document knows no captured pointers.
  Element.prototype.hasPointerCapture ??= () => false
})
afterEach(() => {
  vi.useRealTimers()
})

function show(props?: Record<string, unknown>) {
  const { wrapper } = mountApp(InputUnit, { props })
  const keys = wrapper.findAll('button')
  return {
    names: keys.map((key) => key.attributes('aria-label') ?? key.text()).join(' '),
    async touch(name: string, milliseconds = 50) {
      const key = keys.find((key) => (key.attributes('aria-label') ?? key.text()) === name)!
      key.element.dispatchEvent(new PointerEvent('pointerdown', { pointerId: 1 }))
      await vi.advanceTimersByTimeAsync(milliseconds)
      key.element.dispatchEvent(new PointerEvent('pointerup', { pointerId: 1 }))
    },
    answers: () => wrapper.emitted('confirmCallback')?.flat(),
    emptyVal: () => (wrapper.vm as unknown as { emptyVal(): void }).emptyVal(),
  }
}

it.each([
  [{}, '0 . 删除 确定'],
  [{ isShowRem: true }, '0 . 余 删除 确定'],
  [{ isShowRem: true, remType: 1 }, '0 余 删除 确定'],
])('offers with %o the keys %s', (props, names) => {
  expect(show(props).names).toBe(`1 2 3 4 5 6 7 8 9 ${names}`)
})

it('takes an empty answer, but not from a thumb that bounces off the last one', async () => {
  const { touch, answers, emptyVal } = show()
  await touch('7')
  await touch('确定')
  // The box keeps its 7 after confirming; only once it is emptied does the next touch, 50 ms
  // later, bring the empty answer that counts as a bounce.
  emptyVal()
  await touch('确定')
  expect(answers()).toEqual(['7'])
  const next = show()
  await next.touch('确定')
  expect(next.answers()).toBeUndefined()

  await vi.advanceTimersByTimeAsync(300)
  await touch('确定')
  expect(answers()).toEqual(['7', ''])
})

it('confirms once when the key is held', async () => {
  const { touch, answers } = show()
  await touch('7')
  await touch('确定', 800)
  // Only empty answers are held back, so a second confirmation would show here as another 7.
  expect(answers()).toEqual(['7'])
})
