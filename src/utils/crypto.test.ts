/*
 * Checks the cipher against a text made by the openssl command, then its round trips, its answers
 * to unusable input and the random texts.
 */
import { expect, it } from 'vitest'
import { crypto } from './crypto'

// printf '选手Abc123' | openssl enc -aes-256-cbc -md md5 -base64 -pass pass:7315026
const FROM_OPENSSL = 'U2FsdGVkX1/koGznykK7xM8DvvnhrL7jpewjqdImpUc='

it('reads what OpenSSL enciphered', () => {
  expect(crypto.decrypt(FROM_OPENSSL, crypto.key)).toBe('选手Abc123')
})

// Covers no bytes, less than one block of 16, and 200 bytes of multi-byte characters.
it.each(['', '123456', '选手😀'.repeat(20)])('enciphers "%s" differently each time', (text) => {
  const [one, other] = [crypto.encrypt(text, 'key'), crypto.encrypt(text, 'key')]
  expect(one).not.toBe(other)
  expect([one, other].map((word) => crypto.decrypt(word, 'key'))).toEqual([text, text])
})

// The cut text keeps 18 bytes: marker, salt and two more, which is no whole block. The other form
// decodes but lacks the marker.
it.each([
  ['another key', FROM_OPENSSL, '7315027'],
  ['another form', btoa('0123456789abcdef0123456789abcdef'), '7315026'],
  ['a cut text', FROM_OPENSSL.slice(0, 24), '7315026'],
  ['a plain text', '选手', '7315026'],
  ['nothing', '', '7315026'],
])('gives the empty text for %s', (_, word, key) => {
  expect(crypto.decrypt(word, key)).toBe('')
})

it('refuses to work without a key', () => {
  expect(() => crypto.encrypt('123456', '')).toThrow('加密未传入密匙!')
  expect(() => crypto.decrypt(FROM_OPENSSL)).toThrow('解密未传入密匙!')
})

it('makes random texts of letters and digits', () => {
  expect(crypto.generatekey(300)).toMatch(/^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[A-Za-z0-9]{300}$/)
  expect(crypto.generatekey(0)).toBe('')
})
