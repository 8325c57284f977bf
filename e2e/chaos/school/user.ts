import { errors } from '@playwright/test'
import type { Device } from '../device'
import { createDoor } from '../door'
import type { Journal } from '../journal'
import type { Dice } from '../plan'
import { lookFor, tap, type View } from '../sights'
import { OF_SCHOOL } from './sights'

export interface Surroundings {
  device: Device
  journal: Journal
  dice: Dice
  /** Taps more often than it takes. */
  isImpatient: boolean
}

/** Those who use an app, and what has to be found there afterwards. */
export interface Player {
  /** The tablet in use. */
  readonly device: Device
  /** Looks at the screen, and does what the user would. */
  act(): Promise<View<string>>
  /** Grows with all that gets done. */
  readonly deeds: number
  /** There is nothing left to do but to sign in, and to let the tablet send what it holds. */
  readonly isDone: boolean
  isWaiting(): boolean
  /** A tablet had no place to write anything down, and has started anew. */
  forget(device: Device): void
  /** The server has ended all sign-ins. */
  expire(): void
  /** All that went wrong. */
  reckon(): string[]
}

/** What everybody does in an app of the school. */
export function createUser({ device, journal, dice, isImpatient }: Surroundings) {
  const times = () => (isImpatient ? dice.pick([1, 2, 4]) : 1)
  const press = (selector: string, text?: string) => tap(device.page, selector, times(), text)

  const door = createDoor(device, journal)
  let sight = ''

  /** Types into a field, if it is still there. */
  async function fill(label: string, text: string) {
    try {
      await device.page.getByLabel(label, { exact: true }).fill(text, { timeout: 2000 })
      return true
    } catch (error) {
      if (!(error instanceof errors.TimeoutError)) throw error
      return false
    }
  }

  return {
    times,
    press,
    fill,
    openMenu: (entry: string) => press('nav button', entry),
    /** What fails is told once. */
    async look<Seen extends string>(things: Record<Seen, string>) {
      const view = await lookFor(device.page, things)
      const { errors } = view
      const what = view.sight === 'nothing' ? view.text.slice(0, 100) : ''
      if (view.sight !== sight) journal.note(`sees: ${view.sight} ${what}`)
      sight = view.sight
      door.see(sight)
      if (new Set(errors).size < errors.length) journal.fail(`Told twice: ${errors.join(', ')}`)
      return view
    },
    question: () => press(`.el-message-box__btns .el-button${dice.onceIn(3) ? '' : '--primary'}`),
    /** One that asks for what can't be had has to be closed. */
    dialog: () => press(dice.onceIn(6) ? OF_SCHOOL.window : OF_SCHOOL.dialog),
    window: () => press(OF_SCHOOL.window),
    async signIn(account: string) {
      door.knock()
      await press('.consent:not(.is-checked) input')
      const isFilled = (await fill('账号', account)) && (await fill('密码', '123456'))
      if (isFilled) await press(OF_SCHOOL.account)
    },
  }
}
