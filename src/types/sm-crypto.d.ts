/**
 * SM4 on bytes: with padding off, the input must fill whole blocks of 16.
 */
declare module 'sm-crypto/src/sm4/index.js' {
  interface Options {
    padding: 'none'
    output: 'array'
  }
  type Cipher = (
    blocks: ArrayLike<number> & Iterable<number>,
    key: Uint8Array,
    options: Options,
  ) => number[]

  const sm4: { encrypt: Cipher; decrypt: Cipher }
  export default sm4
}
