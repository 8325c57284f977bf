export function toBase64(bytes: Uint8Array): string {
  // One by one: a sound has more bytes than a call takes arguments.
  let binary = ''
  for (const byte of bytes) binary += String.fromCharCode(byte)
  return btoa(binary)
}

/** Throws when the text is no Base64. */
export const fromBase64 = (text: string) =>
  Uint8Array.from(atob(text), (char) => char.charCodeAt(0))
