/*
 * Compares ciphertexts with fixed ones, deciphers them back, and checks the block count and the
 * shaping of keys.
 */
import { expect, it } from 'vitest'
import { decrypt_ECB, encryptECB } from './sm4'

// Made with `openssl enc -sm4-ecb -nopad` from the zero-filled text.
it.each([
  ['123456', '', 'ZlBZXmc29E5rFubYY07F4A=='],
  ['0123456789abcdef密', 'abc', 'xf4Vb6ovTIUxTmqqZTWUQugcGfU4xt0O5iStT7BuZRM='],
  ['', '', ''],
])('enciphers "%s" under the key "%s" as the server expects it', (text, key, cipherText) => {
  expect(encryptECB(text, key)).toBe(cipherText)
  expect(decrypt_ECB(cipherText, key)).toBe(text)
})

// 16 bytes make 24 base64 characters; a further block would make 44.
it('adds no block to a text that fills its blocks', () => {
  expect(encryptECB('0123456789abcdef')).toHaveLength(24)
})

// The first key is cut after 16 characters. In the second '钥' becomes '00', and '001' is filled
// with zeros in front.
it.each([
  ['0123456789abcdef0123', '0123456789abcdef'],
  ['钥1', '0000000000000001'],
])('takes 16 characters of the key %s', (key, used) => {
  expect(encryptECB('123456', key)).toBe(encryptECB('123456', used))
})
