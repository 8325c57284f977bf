/*
 * Checks both steps of reading a number aloud, digits to tokens and tokens to words, under the
 * reading options in the host's store.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ReadingOptions } from './host'
import { convertNum2Word, convertSound } from './speechText'
import { hostWith } from '@/testing/hostWith'

function readWith(readingOptions?: ReadingOptions) {
  hostWith({ readingOptions })
}

// An empty record leaves both options on, since only the number 0 switches one off.
beforeEach(() => readWith({}))

// Zeros on both sides of a 万 give one 0: 200300 is 2十, 万, then 03百. Four zeros in a row leave the
// 万 out, so 100000000 is just 1亿.
it.each([
  ['35', '3十5', '三十五'],
  ['12', '1十2', '一十二'],
  ['110', '1百1十', '一百一十'],
  ['105', '1百05', '一百零五'],
  ['1010', '1千01十', '一千零一十'],
  ['1,234', '1千2百3十4', '一千二百三十四'],
  ['10000', '1万', '一万'],
  ['10010', '1万01十', '一万零一十'],
  ['200300', '2十万03百', '二十万零三百'],
  ['10000100', '1千万01百', '一千万零一百'],
  ['100000000', '1亿', '一亿'],
  ['100010000', '1亿01万', '一亿零一万'],
  ['1000000001', '1十亿01', '一十亿零一'],
  ['3.50', '3点5', '三点五'],
  ['2.00', '2', '二'],
  ['0.05', '零点05', '零点零五'],
  [0.0000001, '零点0000001', '零点零零零零零零一'],
  ['0', '0', '零'],
  ['007', '07', '零七'],
  ['', '', ''],
  [1e15, '', ''],
])('reads the number %s as %s, in words %s', (number, tokens, words) => {
  expect(convertSound(number)).toBe(tokens)
  expect(convertNum2Word(tokens)).toBe(words)
})

// In 150000 the 1 stands first and at a tens place of its group, so it goes. In 112 the second 1
// does not stand first and stays.
it.each([
  ['12', '十2'],
  ['10', '十'],
  ['150000', '十5万'],
  ['1000000001', '十亿01'],
  ['112', '1百1十2'],
  ['110', '1百1十'],
  ['1010', '1千01十'],
])('leaves out only the one of a leading ten: %s', (number, tokens) => {
  readWith({ readTen: 0 })
  expect(convertSound(number)).toBe(tokens)
})

// Commas and the point drop out, and `readTen` has no say here.
it('reads digit by digit', () => {
  readWith({ readTen: 0 })
  expect(convertSound('1,305', true)).toBe('一三零五')
  expect(convertSound(13.5, true)).toBe('一三五')
})

// Just the first plus is handled: switched off, it vanishes and the next one is spoken. The text
// '0' does not switch it off.
it.each<[string, ReadingOptions, string]>([
  ['+1百05', {}, '加一百零五'],
  ['+1百05', { readPlus: 0 }, '一百零五'],
  ['+1百05', { readPlus: '0' }, '加一百零五'],
  ['-1百2十', { readPlus: 0 }, '减一百二十'],
  ['1+2+3', {}, '一加二+三'],
  ['1+2+3', { readPlus: 0 }, '一二加三'],
  ['2x3x4', {}, '二乘以三乘以四'],
  ['8÷2÷2', {}, '八除以二÷二'],
  ['第十2题', {}, '第十二题'],
])('speaks %s with %j as %s', (tokens, options, words) => {
  readWith(options)
  expect(convertNum2Word(tokens)).toBe(words)
})

it('reads without a user record as with both options off, and says so', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  readWith(undefined)
  expect(convertNum2Word(`+${convertSound('12')}`)).toBe('十二')
  // `convertSound` runs first, as part of the argument, so its complaint comes first.
  expect(log.mock.calls).toEqual([['无法读取readTen 采用默认值'], ['无法获取read_plus 采用默认值']])
})
