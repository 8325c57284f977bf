import { cbc } from '@noble/ciphers/aes.js'
import { concatBytes, randomBytes } from '@noble/ciphers/utils.js'
import { md5 } from '@noble/hashes/legacy.js'
import { settings } from '@/config/settings'
import { fromBase64, toBase64 } from './base64'

const MARKER = new TextEncoder().encode('Salted__')
const SALT_LENGTH = 8
const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'

/** The cipher of OpenSSL's salted form: AES-256-CBC, key and vector from rounds of MD5. */
function cipher(passphrase: string, salt: Uint8Array) {
  const secret = concatBytes(new TextEncoder().encode(passphrase), salt)
  const first = md5(secret)
  const second = md5(concatBytes(first, secret))
  const vector = md5(concatBytes(second, secret))
  return cbc(concatBytes(first, second), vector)
}

function decipher(word: string, key: string): string {
  const bytes = fromBase64(word)
  const start = MARKER.length + SALT_LENGTH
  if (!MARKER.every((byte, index) => bytes[index] === byte)) return ''
  const text = cipher(key, bytes.slice(MARKER.length, start)).decrypt(bytes.slice(start))
  return new TextDecoder('utf-8', { fatal: true }).decode(text)
}

/** Enciphers what is remembered on the device: account names and passwords. */
export const crypto = {
  get key() {
    return settings.accountKey
  },

  /** Equal texts encipher differently. */
  encrypt(word: string, key?: string): string {
    if (!key) throw new Error('加密未传入密匙!')
    const salt = randomBytes(SALT_LENGTH)
    const text = cipher(key, salt).encrypt(new TextEncoder().encode(word))
    return toBase64(concatBytes(MARKER, salt, text))
  },

  /** Gives "" for a text that was not made under the key, such as one of an older build. */
  decrypt(word: string, key?: string): string {
    if (!key) throw new Error('解密未传入密匙!')
    try {
      return decipher(word, key)
    } catch {
      return ''
    }
  },

  generatekey(num: number): string {
    let text = ''
    // Six bits of a byte, drawn again beyond the alphabet's end, keep all characters equally likely.
    while (text.length < num) text += ALPHABET[randomBytes(1)[0] & 63] ?? ''
    return text
  },
}
