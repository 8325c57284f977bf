/*
 * Mounts the stepper in a host that writes each input event back into the bound value, then checks
 * values, events and the shown text. The same host serves number steppers and, with the props in
 * list, a stepper through three entries. Both kinds of event go into one array, so their order can
 * be checked as well.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, it, vi } from 'vitest'
import { h, nextTick, ref, type Component } from 'vue'
import InputNumber from './InputNumber.vue'

/** A stepper in a host that binds it two ways, with the events in their order. */
function host(start: unknown, props: object = {}) {
  const value = ref(start)
  const events: unknown[][] = []
  const onInput = (changed: unknown) => {
    events.push(['input', changed])
    value.value = changed
  }
  const onChange = (...carried: unknown[]) => void events.push(['change', ...carried])
  const wrapper = mount(() =>
    h(InputNumber as Component, { value: value.value, onInput, onChange, ...props }),
  )
  const press = (name: '加' | '减') => wrapper.get(`[aria-label="${name}"]`).trigger('click')
  return { wrapper, value, events, press, field: () => wrapper.get('input') }
}

/**
 * The index becomes the value, so the first entry has the value 0, which must count as an entry
 * although it is falsy.
 */
const [A, B, C] = ['甲', '乙', '丙'].map((label, value) => ({ label, value }))
const list = { inputType: 'text', configList: [A, B, C] }

it.each([
  ['a number below the range', -5, { min: 1, max: 9999 }, 1],
  ['null', null, { min: 1 }, 1],
  ['a text', '7', {}, 7],
  ['a number off the steps', 0.36, { step: '0.1' }, 0.4],
  ['a sum with a rounding error', 0.1 + 0.2, { step: 0.1 }, 0.3],
  ['an upper bound off the steps', 15, { step: 2, max: 15 }, 15],
  ['too many decimals', 1.005, { stepStrictly: false, precision: 2 }, 1.01],
  ['bounds that exclude each other', 8, { min: 3, max: 2 }, 3],
])('brings %s into range, now and later', async (_, given, props, expected) => {
  // Here the value is wrong from the start. For 15 with step 2 the nearest multiple is 16, which
  // the upper bound cuts to 15, though that lies on no step.
  const created = host(given, props)
  expect(created.value.value).toBe(expected)

  // Here the stepper exists already and the wrong value reaches it through the binding.
  const { value, events, field } = host(2, props)
  events.length = 0
  value.value = given
  await nextTick()
  expect(value.value).toBe(expected)
  expect(field().element.value).toBe(String(expected))
  // The user has done nothing, so the correction may send input but no change.
  expect(events.every(([name]) => name === 'input')).toBe(true)
})

it.each([
  ['no number', 'abc', {}, '0'],
  ['an entry that the list has not', 'B', list, ''],
])('ignores %s', (_, given, props, shown) => {
  const { wrapper, events } = host(given, props)
  expect(events).toEqual([])
  expect(wrapper.find('input').exists() ? wrapper.get('input').element.value : wrapper.text()).toBe(
    shown,
  )
})

it.each([
  [0.7, '加', { step: '0.1' }, 0.8],
  [14.9, '加', { step: 0.1, max: 15 }, 15],
  [14.95, '加', { step: 0.1, max: 15, stepStrictly: false }, 14.95],
  [1, '减', { min: 1 }, 1],
  [5, '加', { disabled: true }, 5],
  [undefined, '加', {}, 1],
  [2, '加', list, 0],
  [0, '减', list, 2],
  [7, '加', list, 0],
  [7, '减', list, 7],
  [1, '加', { ...list, disabled: true }, 1],
] as const)('steps from %s with %s (%o) to %s', async (start, button, props, expected) => {
  const { value, press } = host(start, props)
  // At 14.95 a step of 0.1 leads to 15.05, above the bound of 15, so it is refused and not cut to
  // 15. In the list, 2 goes on to 0 by (2 + 1) % 3, and 0 goes back to the last entry by the index
  // -1. The value 7 is not in the list: forward leads to the first entry, back does nothing.
  await press(button)
  expect(value.value).toBe(expected)
})

it('reports a change with what was there before, and only the user’s', async () => {
  const number = host(5)
  const entries = host(2, list)
  await number.press('减')
  await entries.press('加')
  // The first input is the report on creation. The step sends input before change, and the last
  // input comes when the new value returns through the binding.
  expect(number.events).toEqual([
    ['input', 5],
    ['input', 4],
    ['change', 4, 5],
    ['input', 4],
  ])
  // The slice skips the report on creation. An entry stepper gives the whole previous entry, not
  // just its value.
  expect(entries.events.slice(1, 3)).toEqual([
    ['input', 0],
    ['change', 0, C],
  ])
})

describe('a typed text', () => {
  async function type(text: string, props: object = {}) {
    const { field, events, value } = host(6, { min: 1, max: 99, step: 2, ...props })
    events.length = 0
    field().element.value = text
    await field().trigger('input')
    // While the user types, nothing is reported; the text waits for the change event.
    expect(events).toEqual([])
    await field().trigger('change')
    return { first: events[0], change: events[1], value: value.value, shown: field().element.value }
  }

  it.each([
    ['120', 99, '99'],
    ['', undefined, ''],
  ])('%j becomes %s', async (text, value, shown) => {
    // 120 is cut to the bound of 99 and stays there, though the step is 2.
    expect(await type(text)).toMatchObject({ change: ['change', value, 6], value, shown })
  })

  it('that is no number is dropped', async () => {
    expect(await type('1x')).toEqual({ first: undefined, change: undefined, value: 6, shown: '6' })
  })

  it('lies on a step before it is reported, where a number is required', async () => {
    // 10.6 lies nearest to 10 among the multiples of 2, and only this 10 is reported.
    expect(await type('10.6', { required: true })).toMatchObject({
      first: ['input', 10],
      change: ['change', 10, 6],
    })
    expect(await type('', { required: true })).toMatchObject({ first: undefined, shown: '6' })
  })
})

it('shows the unit while nobody types', async () => {
  const { wrapper, field } = host(5, { unit: '分' })
  expect(wrapper.text()).toBe('分')
  await field().trigger('focus')
  expect(wrapper.text()).toBe('')
})

it('warns of steps finer than its precision', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  // The step has two decimals where the precision keeps one.
  host(1, { step: 0.01, precision: 1 })
  expect(warn).toHaveBeenCalledWith('精度不应小于步的小数点后位数')
})
