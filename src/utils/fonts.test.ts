/*
 * Font names that styles accept must pass unchanged, while refused ones come back as quoted text.
 */
import { expect, it } from 'vitest'
import { fontFamily } from './fonts'

it.each([
  ['微软雅黑', '微软雅黑'],
  ['"Noto Sans SC", serif', '"Noto Sans SC", serif'],
  ['2 Kai', '"2 Kai"'],
  ['Kai; color: red', '"Kai; color: red"'],
])('the font %s is %s to styles', (name, expected) => {
  expect(fontFamily(name)).toBe(expected)
})
