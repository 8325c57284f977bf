import { setTimeout as sleep } from 'node:timers/promises'
import { createChild } from './child'
import { record, type Sight } from './record'
import type { View } from './views'

export const KEYPAD = '.keypad'

/** One screen as it stood still, and its picture. */
interface Screen {
  after: string
  sight: Sight
  picture: Buffer
}

/**
 * Runs in the page: the middle of the first thing of this name that lies open to a finger. What the page
 * draws by lot next, it draws in every browser alike.
 */
function reach(name: string) {
  let state = 1
  Math.random = () => (state = (state * 48271) % 2147483647) / 2147483647

  const isNamed = (element: Element) =>
    (/^[.[]./.test(name) && element.matches(name)) ||
    [
      element.textContent,
      ...['aria-label', 'placeholder', 'alt'].map((attribute) => element.getAttribute(attribute)),
    ].some((text) => text?.trim() === name)
  for (const element of [...document.querySelectorAll('body *')].filter(isNamed)) {
    // A wide row may bear the name of its only button.
    if ([...element.children].some(isNamed)) continue
    const { left, top, width, height } = element.getBoundingClientRect()
    const [x, y] = [left + width / 2, top + height / 2]
    const open = document.elementFromPoint(x, y)
    if (element.contains(open) || open === element.parentElement) return { x, y }
  }
  return undefined
}

/** The name or the selector of what is tapped, what is written into it, or milliseconds to wait. */
export type Act = string | number | { into: string; text: string }

/** Goes through an app by what stands on its screens, and keeps a picture of each. */
export function createHand(view: View) {
  const screens: Screen[] = []

  async function look(): Promise<Sight> {
    await view.evaluate(record)
    await sleep(300)
    const [sight, ...later] = await view.evaluate(() => window.sights())
    const isBusy = await view.evaluate(() => Boolean(document.querySelector('.busy, .ready')))
    return isBusy || later.length > 0 || !sight ? look() : sight
  }

  /** Waits until nothing moves, counts down or loads. */
  async function see(after: string) {
    let [before, sight] = [await look(), await look()]
    while (JSON.stringify(before.things) !== JSON.stringify(sight.things)) {
      ;[before, sight] = [sight, await look()]
    }
    screens.push({ after, sight: { ...sight, at: 0 }, picture: await view.screenshot() })
  }

  async function tap(name: string) {
    for (let tries = 0; tries < 200; tries += 1) {
      const place = await view.evaluate(reach, name)
      if (place) return view.tap(place.x, place.y)
      await sleep(50)
    }
    throw new Error(`Nothing is called ${name}`)
  }

  return {
    screens,
    /** Taps one thing after another, or writes into it, and looks at what comes of the last one. */
    async act(...acts: Act[]) {
      for (const act of acts) {
        if (typeof act === 'string') await tap(act)
        else if (typeof act === 'number') await sleep(act)
        else if (act.into === KEYPAD) await createChild(view).type(act.text)
        else {
          await tap(act.into)
          await view.type(act.text)
        }
      }
      await see(JSON.stringify(acts))
    },
  }
}
