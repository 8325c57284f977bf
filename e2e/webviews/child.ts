import { setTimeout as sleep } from 'node:timers/promises'
import type { Contest } from '../contestDay'
import { look, SIGHTS, type Sight } from '../chaos/sights'
import type { View } from './views'

/** Runs in the page: the middle of the first element that shows this text, or any text. */
function find([selector, text]: string[]) {
  const element = [...document.querySelectorAll(selector)].find(
    ({ textContent }) => !text || textContent?.trim() === text,
  )
  if (!element) return undefined
  const { left, top, width, height } = element.getBoundingClientRect()
  return { x: left + width / 2, y: top + height / 2 }
}

/** Who taps what is on the screen, and never anything else. */
export function createChild(view: View) {
  /** What has gone meanwhile is not tapped. */
  async function tap(selector: string, text = '') {
    const place = await view.evaluate(find, [selector, text])
    if (place) await view.tap(place.x, place.y)
  }

  async function type(text: string) {
    for (const key of text) await tap('.keypad .key', key)
  }

  /** Sets a number on the abacus, its units on the last rod. */
  async function setBeads(text: string) {
    const rods = await view.evaluate(() => document.querySelectorAll('.abacusContent').length)
    for (const [index, digit] of [...text].map(Number).entries()) {
      const rod = `.abacusContent:nth-child(${rods - text.length + index + 1})`
      if (digit >= 5) await tap(`${rod} .head-bead img`)
      if (digit % 5) await tap(`${rod} .bottomBead :nth-child(${digit % 5})`)
    }
  }

  return { tap, type, setBeads }
}

/**
 * Plays a contest day up to its report card. The organisers go on as soon as the paper is handed in.
 * `note` hears of everything that comes to be seen.
 */
export async function playDay(
  view: View,
  contest: Contest,
  note: (sight: string) => Promise<unknown>,
) {
  const child = createChild(view)

  async function leave(sight: Sight) {
    while ((await look(view)).sight === sight) await sleep(50)
  }

  async function signIn() {
    await child.tap('input')
    await view.type('13800000002')
    await child.tap('input[type=password]')
    await view.type('123456')
    await child.tap(SIGHTS.account)
    await leave('account')
  }

  const open = async () => (await contest.records()).filter(({ arrivals }) => !arrivals.length)

  /** Answers the next question, and waits until its answer has arrived. */
  const answer = (give: (text: string) => Promise<void>, confirm: string) => async () => {
    const questions = await open()
    await give(questions[0].rightAnswer)
    await child.tap(confirm)
    while ((await open()).length === questions.length) await sleep(50)
  }
  const type = answer(child.type, '.keypad .confirm')

  const acts: Partial<Record<Sight | 'abacus', () => Promise<unknown>>> = {
    account: signIn,
    firstOfTwo: type,
    secondOfTwo: type,
    keypad: type,
    abacus: answer(child.setBeads, '.beadAnswer .push-button'),
    async waiting() {
      await contest.next()
      await leave('waiting')
    },
  }
  for (const name of ['consent', 'picker', 'soundTest'] as const) {
    acts[name] = () => child.tap(SIGHTS[name])
  }

  let last = ''
  while (last !== 'report') {
    const { sight } = await look(view)
    const isAbacus = await view.evaluate(() => Boolean(document.querySelector('.beadAnswer')))
    const seen = isAbacus && sight === 'practice' ? 'abacus' : sight
    if (seen !== last) await note(seen)
    last = seen
    await acts[seen]?.()
    await sleep(50)
  }
}
