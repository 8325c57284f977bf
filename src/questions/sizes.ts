import { isPrimitive } from 'es-toolkit'

/** What generators loop by, named as in all settings. Forms stay below these limits. */
const LIMITS: readonly [names: RegExp, most: number][] = [
  // The digits of a number, and those behind its point.
  [/^(min|max|\w*digits|param2|frac|mode)$/, 99],
  // Questions, rows, and numbers that are counted up.
  [/^(numberOfQuestion|number|count|strokes|digit\d+|start|end)$/, 9999],
]

const limitOf = (name: string) => LIMITS.find(([names]) => names.test(name))?.[1] ?? Infinity

/**
 * A stored record may hold any number: with a huge size, a generator would never come to its end.
 * The entries of a list count as the list does.
 */
export function isEndless(settings: unknown, name = ''): boolean {
  if (isPrimitive(settings)) return Math.abs(Number(settings)) > limitOf(name)
  return Object.entries(settings as object).some(([key, value]) =>
    isEndless(value, Array.isArray(settings) ? name : key),
  )
}
