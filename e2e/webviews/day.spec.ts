/*
 * Plays a contest day in each of the views and keeps a picture of every sight that playDay notes.
 */
import { writeFile } from 'node:fs/promises'
import { MODES } from '../../sandbox/contest/exercises'
import { playDay } from './child'
import { expect, test, views } from './views'

for (const name of Object.keys(views) as (keyof typeof views)[]) {
  test(`a contest day in ${name}`, async ({ service, contest, open }, info) => {
    await contest.start({ pattern: 2, questions: 1, modes: MODES })
    const view = await open(name)
    await view.goto(service.url)
    // Numbers the pictures from 1, so a sight that comes back gets a file of its own.
    let shots = 0
    await playDay(view, contest, async (sight) =>
      writeFile(info.outputPath(`${(shots += 1)}-${sight}.png`), await view.screenshot()),
    )

    const wrong = (await contest.records()).filter(
      ({ arrivals, rightAnswer }) => arrivals.length !== 1 || arrivals[0].answer !== rightAnswer,
    )
    expect(wrong).toEqual([])
    expect(view.faults).toEqual([])
  })
}
