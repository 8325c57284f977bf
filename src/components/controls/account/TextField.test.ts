/*
 * Replays the ways in which a password gets into the field and checks when its eye is offered. The
 * host writes each update back into the value, so typed text returns as a new value just as
 * filled-in text arrives. Only the inputType of the event tells the two apart.
 */
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import TextField from './TextField.vue'

function start(value = '') {
  const { wrapper } = mountApp(TextField, {
    props: {
      value,
      showPassword: true,
      'onUpdate:value': (text: string) => wrapper.setProps({ value: text }),
    },
  })
  const input = wrapper.get('input').element
  const eye = () => wrapper.find('.reveal')

  return {
    input,
    eye,
    /** The browser tells how the text has changed. */
    async change(text: string, inputType?: string) {
      input.value = text
      // A plain Event has no inputType, which stands for a browser that fills the field by itself.
      input.dispatchEvent(inputType ? new InputEvent('input', { inputType }) : new Event('input'))
      await nextTick()
    },
    fillIn: (text: string) => wrapper.setProps({ value: text }),
  }
}

it('shows what was typed, also by way of an input method', async () => {
  const { input, eye, change, fillIn } = start()
  await change('ab', 'insertText')
  await change('abc', 'insertCompositionText')
  // The value is abc already, so this event without an inputType changes nothing and must not
  // count as filling in.
  await change('abc')
  await change('ab ', 'deleteContentBackward')
  // Differs from the typed text by its last space only, which the comparison ignores.
  await fillIn('ab')
  await eye().trigger('click')
  expect([input.type, input.value]).toEqual(['text', 'ab'])
})

it.each<[string, (field: ReturnType<typeof start>) => Promise<unknown>]>([
  ['a remembered account', ({ fillIn }) => fillIn('secret')],
  ['the browser', ({ change }) => change('secret')],
  ['a paste', ({ change }) => change('secret', 'insertFromPaste')],
  ['an undo', ({ change }) => change('secret', 'historyUndo')],
])('hides what came by %s until the field is empty, though the eye is open', async (_, fill) => {
  const field = start()
  await field.change('a', 'insertText')
  await field.eye().trigger('click')
  expect(field.input.type).toBe('text')

  await fill(field)
  expect([field.input.type, field.eye().exists()]).toEqual(['password', false])
  // Keys that alter a filled-in text do not bring the eye back; the field has to become empty
  // first.
  await field.change('secre', 'deleteContentBackward')
  await field.change('x', 'insertText')
  expect([field.input.type, field.eye().exists()]).toEqual(['password', false])

  await field.change('', 'deleteContentBackward')
  await field.change('b', 'insertText')
  // The filling in has also switched the earlier reveal off, so a newly typed letter stays hidden
  // until the eye is clicked again.
  expect(field.input.type).toBe('password')
  await field.eye().trigger('click')
  expect(field.input.type).toBe('text')
})

it('hides what it held before it showed', () => {
  expect(start('secret').eye().exists()).toBe(false)
})
