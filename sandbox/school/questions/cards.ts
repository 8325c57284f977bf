import { shuffle } from 'es-toolkit'

/** So many cards; none comes again before all have come. */
export const dealt = <Card>(cards: readonly Card[], count: number): Card[] =>
  Array.from({ length: Math.ceil(count / cards.length) }, () => shuffle(cards))
    .flat()
    .slice(0, count)

/** All pairs of two lists. */
export const pairs = <One, Other>(ones: readonly One[], others: readonly Other[]) =>
  ones.flatMap((one) => others.map((other): [One, Other] => [one, other]))
