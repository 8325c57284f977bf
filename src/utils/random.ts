import { randomInt, shuffle } from 'es-toolkit'
import { plainText } from './decimal'

const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'

/** A whole number between two bounds in either order, all equally likely. */
const draw = (one: number, other: number) =>
  randomInt(Math.min(one, other), Math.max(one, other) + 1)

/** Up to `num` entries in the order drawn, none twice. */
export const getArrayItems = <Item>(
  arr: readonly Item[] | Readonly<Record<string, Item>>,
  num: number,
): Item[] => shuffle(Object.values(arr)).slice(0, Math.max(num, 0))

/** A number between two bounds; each bound comes half as often as the values between them. */
export const randomNumBoth = (Min: number, Max: number) =>
  Min + Math.round(Math.random() * Math.max(Max - Min, 0))

/** With `isRepeat`, draws between the bounds; without, the numbers from 0 in random order. */
export const randomNumList = (len: number, min: number, max: number, isRepeat: boolean) =>
  shuffle(Array.from({ length: len }, (_, index) => (isRepeat ? draw(min, max) : index)))

/** A text of digits that does not begin with 0, from `min` to `max` long. */
export function rndNum(max: number, min: number): string {
  const digits = randomNumList(draw(min, max), 0, 9, true)
  if (digits[0] === 0) digits[0] = draw(1, 9)
  return digits.join('')
}

/** Different digit texts. There must be as many of these lengths. */
export function rndList(n: number, max: number, min: number): string[] {
  const texts = new Set<string>()
  while (texts.size < n) texts.add(rndNum(max, min))
  return [...texts]
}

/** Numbers that look like the value: one digit differs, in a long one neither the first nor last. */
export function rndConfusionList(val: unknown, n?: number): string[] {
  if (typeof val !== 'string' && typeof val !== 'number') return []
  const text = plainText(val)
  const first = text.length > 1 ? 1 : 0
  const end = text.length > 2 ? text.length - 1 : text.length
  const alike = new Set<string>()
  for (let place = first; place < end; place += 1) {
    for (const digit of '123456789') alike.add(text.slice(0, place) + digit + text.slice(place + 1))
  }
  alike.delete(text)
  return getArrayItems([...alike], n || 1)
}

/** `len` random characters, the first `radix` of the alphabet; without `len` a version-4 UUID. */
export function uuid2(len?: number, radix?: number): string {
  const pick = (count: number) => ALPHABET[randomInt(0, count)]
  if (len) return Array.from({ length: len }, () => pick(radix || ALPHABET.length)).join('')
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    place === 'x' ? pick(16) : '89AB'[randomInt(0, 4)],
  )
}
