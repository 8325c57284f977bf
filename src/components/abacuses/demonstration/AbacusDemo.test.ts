/*
 * Drives AbacusDemo with a stubbed PAbacus and fake timers, so that each test decides when a
 * demonstration starts, reports ready and ends. The stub's `parse` stays pending until `end` is
 * called, and mountDemo gives the tests their way to press buttons by label and to emit `ready`.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { hostWith } from '@/testing/hostWith'
import AbacusDemo from './AbacusDemo.vue'

const parse = vi.fn()
const reset = vi.fn()
/** Ends the demonstration. */
let end = () => {}

const PAbacus = defineComponent({
  emits: ['ready'],
  setup: () => ({ parse, reset }),
  template: '<div />',
})

beforeEach(() => {
  vi.useFakeTimers()
  hostWith({ scaleNum: '1' })
  // Each call replaces `end`, so it finishes the latest demonstration only.
  parse.mockReset().mockImplementation(() => new Promise<void>((resolve) => (end = resolve)))
  reset.mockReset()
})
afterEach(() => vi.useRealTimers())

function mountDemo(question: string) {
  const demo = mount(AbacusDemo, {
    props: { question, text: question, settings: {} },
    global: { stubs: { PAbacus } },
  })
  // Does nothing if no button has that label, so a press alone does not prove that the button was
  // there.
  const press = (label: string) =>
    demo
      .findAll('button')
      .find((button) => button.text() === label)
      ?.trigger('click')
  return {
    demo,
    press,
    ready: (value: boolean) => demo.getComponent(PAbacus).vm.$emit('ready', value),
  }
}

it('can be interrupted while beads move, not before or while a number is spoken', async () => {
  const { demo, press, ready } = mountDemo('3x4')
  demo.vm.startAbacusAction()
  expect(reset).toHaveBeenCalledOnce()
  // Pressed during the second before the start, this must not keep `parse` from being called.
  await press('清盘')
  vi.advanceTimersByTime(999)
  expect(parse).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(parse).toHaveBeenCalledExactlyOnceWith('3x4', true)

  // The stop button follows each `ready` value at once, while the demonstration is still running.
  const states = [false, true, true, false].map((value) => {
    ready(value)
    return demo.vm.showStopBtn
  })
  expect(states).toEqual([false, true, true, false])
  end()
  // The async variant also lets the promise that `end` settled run its callbacks.
  await vi.advanceTimersByTimeAsync(1000)
  expect(demo.vm.showStopBtn).toBe(true)
  await press('清盘')
  expect(reset).toHaveBeenCalledTimes(2)
})

it('starts again on the first of several presses', async () => {
  const { demo, press } = mountDemo('3')
  demo.vm.startAbacusAction()
  vi.advanceTimersByTime(1000)
  end()
  // No time passes here; it only lets the component notice the end.
  await vi.advanceTimersByTimeAsync(0)
  await press('指法演示')
  vi.advanceTimersByTime(900)
  await press('指法演示')
  vi.advanceTimersByTime(900)
  await press('指法演示')
  // One call from the start and one from the first press, due 1000 ms after it. Had the second
  // press begun the wait anew, the call would be due at 1900 ms, and only 1800 have passed.
  expect(parse).toHaveBeenCalledTimes(2)
  expect(document.body.textContent).not.toContain('请等待算盘动画结束')
  vi.advanceTimersByTime(1000)
  await press('指法演示')
  // The second demonstration was never ended, so this press meets one that is still running.
  expect(document.body.textContent).toContain('请等待算盘动画结束')
})

it('never starts once it has gone', () => {
  const { demo } = mountDemo('3')
  demo.vm.startAbacusAction()
  // Unmounting falls within the second of waiting, so the pending start has to be dropped with the
  // component.
  demo.unmount()
  vi.advanceTimersByTime(2000)
  expect(parse).not.toHaveBeenCalled()
})
