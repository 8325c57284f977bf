/*
 * Mounts the settings panel on a real drill and checks both directions: what is pressed or typed
 * must arrive in `drill.settings`, and the inputs must show what was stored rather than what was
 * typed. The tests act through the visible Chinese labels, so renaming a button or field breaks
 * them.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { Role } from './role'
import DrillSettings from './DrillSettings.vue'
import { openDrill } from './openDrill'
import { plminusV2 } from './plminusV2'

/**
 * The kind is chosen before mounting, so the panel starts with the fields of that kind.
 */
function show(kind: string, role: Role = 'teacher') {
  const drill = openDrill(plminusV2, role)
  drill.chooseKind(kind)
  const wrapper = mount(DrillSettings, { props: { drill }, attachTo: document.body })
  // Matches the whole button text; a name that is not on the panel makes the press throw.
  const press = (name: string) =>
    wrapper
      .findAll('button')
      .find((button) => button.text() === name)!
      .trigger('click')
  const input = (label: string) =>
    wrapper.get<HTMLInputElement>(`.form-field[aria-label="${label}"] input`)
  return { drill, wrapper, press, input }
}

it('starts a kind afresh with every press, but an option only when it changes', async () => {
  const { drill, press } = show('易错易混')
  await press('连续退位')
  drill.settings.fallibleMix.maxdigits = 9
  // The option is already chosen, so this press must leave the 9 alone. Pressing the kind below
  // does reset it to 3.
  await press('连续退位')
  expect(drill.settings.fallibleMix.maxdigits).toBe(9)
  await press('易错易混')
  expect(drill.settings.fallibleMix).toMatchObject({ option: 1, maxdigits: 3 })
})

it('shows what is stored, whatever was typed', async () => {
  const { drill, input } = show('易错易混')
  async function type(label: string, text: string) {
    input(label).element.value = text
    await input(label).trigger('input')
    await input(label).trigger('change')
  }
  // 80 is cut to 50, an empty text keeps the 50, and 0 is raised to 1. The second 0 changes
  // nothing in the store, yet the input must still go back from 0 to 1.
  for (const [text, stored] of [
    ['80', 50],
    ['', 50],
    ['0', 1],
    ['0', 1],
  ] as const) {
    await type('1位', text)
    expect([drill.settings.fallibleMix.digits.digit1, input('1位').element.value]).toEqual([
      stored,
      String(stored),
    ])
  }
  expect(input('共').element.value).toBe('4')
})

it('cleans a text when the input method has finished', async () => {
  const { drill, wrapper, press } = show('扩位提速', 'student')
  await press('定数循环')
  const text = wrapper.get<HTMLInputElement>('.text-control input')
  text.element.value = '12，'
  // While the input method is composing, the text must not be taken over; the full-width comma is
  // turned into a plain one at `compositionend`.
  text.element.dispatchEvent(new InputEvent('input', { isComposing: true }))
  expect(drill.texts).toEqual({})
  await text.trigger('compositionend')
  expect(text.element.value).toBe('12,')

  // The letter is dropped. The trailing comma stays in the text so that typing can go on, but adds
  // no empty entry to the array.
  await text.setValue('12,a')
  expect([text.element.value, drill.settings.extendDigit.array]).toEqual(['12,', ['12']])
})
