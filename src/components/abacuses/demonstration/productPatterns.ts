import { rodPattern } from './rodPattern'

/** Factors keep their leading zeros; where their points stood plays no part. */
const digitsOf = (factor: string) => Array.from(factor.replace('.', ''), Number)

/**
 * A product as a sum of one-digit products, each at its place: from the left end of the abacus, or
 * with "lastMulti" from the right one.
 */
export function productPatterns(first: string, second: string, multiOrder: string): string[] {
  const isFront = multiOrder === 'frontMulti'
  const [ofFirst, ofSecond] = [first, second].map((factor) =>
    isFront ? digitsOf(factor) : digitsOf(factor).reverse(),
  )
  const patterns = ofSecond.flatMap((by, i) =>
    ofFirst.map((digit, j) => rodPattern(digit * by, isFront ? i + j + 1 : 10 - i - j)),
  )
  return patterns.map((pattern, index) => (index === 0 ? pattern : `+${pattern}`))
}
