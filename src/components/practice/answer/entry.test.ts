/*
 * Types strings of keys through applyKey, starting from EMPTY, and checks the text shown, the
 * limits on its length, the answer handed over and which entries count as malformed.
 */
import { describe, expect, it } from 'vitest'
import { answerOf, applyKey, EMPTY, entryText, isMalformed, type EntryKey } from './entry'

const actions: Record<string, EntryKey> = { '<': 'revocation', C: 'empty' }

/** Types characters; "<" deletes one, "C" all. */
const type = (keys: string, needed?: number) =>
  [...keys].reduce(
    (entry, key) => applyKey(entry, actions[key] ?? (key as EntryKey), needed),
    EMPTY,
  )
const typed = (keys: string) => entryText(type(keys))

/**
 * 21 digits are the usual limit, and more than a JavaScript number holds exactly, so a detour
 * through one would show.
 */
const DIGITS = '123456789012345678901'

describe('what the answer box shows', () => {
  // Deleting works on the text without separators: 12345.6 loses the 6, the point and the 5, and
  // is grouped anew as 1,234.
  it.each([
    ['1234.5', '1,234.5'],
    ['..7', '0.7'],
    ['0005', '5'],
    ['0.50', '0.50'],
    ['12345.6<', '12,345.'],
    ['12345.6<<<', '1,234'],
    ['.5<<<', ''],
    ['1.2.3', '1.23'],
    ['5余余3', '5余3'],
    ['5余3<<', '5'],
    ['5余3<<<', ''],
    ['余', '余'],
    ['1234余5C', ''],
  ])('%s gives %s', (keys, shown) => {
    expect(typed(keys)).toBe(shown)
  })
})

describe('the length of an answer', () => {
  // The limit is the larger of 21 and what the exercise needs: 23 raises it, 5 does not. Before a
  // point, the 1 uses up one place, so 20 digits follow.
  it.each([
    ['21 digits stay exact, and the next one is dropped', `${DIGITS}2`, DIGITS],
    ['a point takes no place', `1.${DIGITS}`, `1.${DIGITS.slice(0, -1)}`],
    ['no point comes where nothing could follow it', `${DIGITS}.5`, DIGITS],
    ['the remainder has its own limit', `${DIGITS}余${DIGITS}2`, `${DIGITS}余${DIGITS}`],
    ['an exercise can need more', `${DIGITS}234`, `${DIGITS}23`, 23],
    ['but takes no less', `${DIGITS}2`, DIGITS, 5],
  ])('%s', (_, keys, answer, needed?: number) => {
    expect(answerOf(type(keys, needed), 0)).toBe(answer)
  })
})

it.each([
  ['1234.5', 0, '1234.5'],
  ['', 0, ''],
  ['5余0.5', 0, '5余0.5'],
  ['1234余3', 1, '1234......3'],
])('hands %s over, remainder mark %s, as %s', (keys, remType, answer) => {
  expect(isMalformed(type(keys))).toBe(false)
  expect(answerOf(type(keys), remType)).toBe(answer)
})

it.each(['.', '5.', '余', '5余', '5.余3', '5余.', '5余3.'])('finds %s malformed', (keys) => {
  expect(isMalformed(type(keys))).toBe(true)
})
