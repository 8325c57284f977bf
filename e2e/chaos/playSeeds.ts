import { test } from '@playwright/test'

/** Seeds written as "3,10-12". */
const seedsFrom = (text: string) =>
  text.split(',').flatMap((part) => {
    const [first, last = first] = part.split('-').map(Number)
    return Array.from({ length: last - first + 1 }, (_, index) => first + index)
  })

type Play = (seed: number, isPressed: boolean) => Promise<{ faults: string[]; story: string }>

/** A test for each seed: the usual ones, or those that `npm run chaos` names. */
export function playSeeds(promise: string, usual: string, play: Play) {
  // The journal tells more, and costs nothing.
  test.use({ trace: 'off' })

  for (const seed of seedsFrom(process.env.CHAOS_SEEDS ?? usual)) {
    test(`${promise}: seed ${seed}`, async () => {
      // Some runs are long, and many play at once.
      test.setTimeout(600_000)
      // The runner looks for the step around each call: without one, among all calls so far.
      const { faults, story } = await test.step('play', () =>
        play(seed, Boolean(process.env.CHAOS_PRESSES)))
      if (faults.length > 0) throw new Error(story)
    })
  }
}
