import sm4 from 'sm-crypto/src/sm4/index.js'
import { setting } from '../settings'

/** The password in a text that was enciphered for transport: SM4, block by block, zero fill. */
export function decipher(text: string): string {
  const plain = sm4.decrypt(Buffer.from(text, 'base64'), Buffer.from(setting('APP_SM4_KEY')), {
    padding: 'none',
    output: 'array',
  })
  return Buffer.from(plain).toString().replace(/\0+$/, '')
}
