import sm4 from 'sm-crypto/src/sm4/index.js'
import { settings } from '@/config/settings'
import { fromBase64, toBase64 } from './base64'

const BLOCK = 16

/** Whole blocks in, whole blocks out: the fill is this module's. */
const RAW = { padding: 'none', output: 'array' } as const

/** A key text counts as 16 characters; without one the transport key is used. */
const ensureKey = (key?: string) =>
  (key || settings.sm4Key)
    .replace(/[\u0100-\uffff]/g, '00')
    .slice(0, BLOCK)
    .padStart(BLOCK, '0')

const keyBytes = (key?: string) => new TextEncoder().encode(ensureKey(key)).slice(0, BLOCK)

/** Enciphers a password for the contest server: SM4 in ECB mode, filled up with zero bytes. */
export function encryptECB(plainText: string, key?: string): string {
  const text = new TextEncoder().encode(plainText)
  const blocks = new Uint8Array(Math.ceil(text.length / BLOCK) * BLOCK)
  blocks.set(text)
  return toBase64(Uint8Array.from(sm4.encrypt(blocks, keyBytes(key), RAW)))
}

export function decrypt_ECB(cipherText: string, key?: string): string {
  const blocks = fromBase64(cipherText.replace(/[^A-Za-z0-9+/=]/g, ''))
  const text = sm4.decrypt(blocks, keyBytes(key), RAW).filter((byte) => byte !== 0)
  return new TextDecoder().decode(Uint8Array.from(text))
}
