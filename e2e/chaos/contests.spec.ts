import { test } from '@playwright/test'
import { playContests } from './run'

/**
 * Among them: a busy server, a full storage, broken rows, missing recordings, a tablet that nobody has
 * touched, halves of a pair, an event cut short, a child ordered to the tablet.
 */
const SEEDS = '5,8,34,56'

/** Seeds written as "3,10-12". */
const seedsFrom = (text: string) =>
  text.split(',').flatMap((part) => {
    const [first, last = first] = part.split('-').map(Number)
    return Array.from({ length: last - first + 1 }, (_, index) => first + index)
  })

// The journal tells more, and costs nothing.
test.use({ trace: 'off' })

for (const seed of seedsFrom(process.env.CHAOS_SEEDS ?? SEEDS)) {
  test(`no answer is lost or changed while things break: seed ${seed}`, async () => {
    test.setTimeout(300_000)
    const { faults, story } = await playContests(seed, Boolean(process.env.CHAOS_PRESSES))
    if (faults.length > 0) throw new Error(story)
  })
}
