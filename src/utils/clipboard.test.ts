/*
 * Copies a text by the browser's old command and checks both outcomes, and that the helper field
 * is gone afterwards.
 */
import { expect, it, vi } from 'vitest'
import { copyText } from './clipboard'

it.each([
  ['resolves', true],
  ['rejects', false],
])('on a plain HTTP page it %s as the old command tells', async (_, copied) => {
  let selected: string | undefined
  // The selection has to be read while the command runs, since the field is removed right after
  // it.
  document.execCommand = vi.fn(() => {
    const field = document.querySelector('textarea')
    selected = field?.value.slice(field.selectionStart, field.selectionEnd)
    return copied
  })

  const outcome = copyText('诊断').then(
    () => true,
    () => false,
  )
  expect(await outcome).toBe(copied)
  expect(selected).toBe('诊断')
  expect(document.querySelector('textarea')).toBeNull()
})
