/*
 * Performs the journeys of each front end in an old browser and in today's Chromium, side by side.
 * Each act leaves a screen in the hand, whose picture is saved at once and whose sight is compared
 * after both browsers are done.
 */
import { writeFile } from 'node:fs/promises'
import { createWorld } from '../../sandbox/world'
import { createService } from '../fixtures'
import { differences } from './differences'
import { createHand } from './hand'
import { journeys } from './journeys'
import { expect, test } from './views'

for (const [frontEnd, journey] of Object.entries(journeys)) {
  for (const name of ['Chromium 80', 'WebKit'] as const) {
    test(`the ${frontEnd} app in ${name} as in today's Chromium`, async ({ open }, info) => {
      const [old, today] = await Promise.all(
        [name, 'Chromium of today' as const].map(async (browser, index) => {
          // Each browser has a world and a service of its own, so what one does cannot change what
          // the other sees.
          const world = createWorld()
          const service = await createService({ frontEnd, world })
          const view = await open(browser)
          const hand = createHand(view)
          await view.goto(service.url)
          for (const acts of journey(world)) {
            await hand.act(...acts)
            // This takes the newest screen: with three screens, length is 3, last is item 2 and
            // the file is 03-old.png or 03-today.png.
            const { length, [length - 1]: last } = hand.screens
            const file = `${String(length).padStart(2, '0')}-${['old', 'today'][index]}.png`
            await writeFile(info.outputPath(file), last.picture)
          }
          await service.stop()
          expect(view.faults).toEqual([])
          return hand.screens
        }),
      )
      for (const [place, { after, sight }] of old.entries()) {
        expect
          .soft(differences([sight], [today[place].sight]), `${place + 1}: after ${after}`)
          .toEqual([])
      }
    })
  }
}
