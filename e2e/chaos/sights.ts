import type { Page } from '@playwright/test'

/** What a child knows to look for. The first that lies open to a finger counts. */
export const SIGHTS = {
  busy: '.busy',
  signedOut: '.el-message-box__btns .el-button--primary',
  consent: '[aria-modal] footer .push-button:last-child',
  names: '.login .optionRow .name',
  account: '.login .submit',
  picker: '.picker .push-button',
  speechMissing: '.download-fail .redo',
  soundTest: '.testSound .btn',
  silence: '.practiceFrame h1 ~ .push-button',
  countdown: 'section.sign',
  trainingOver: '.result footer .quiet',
  number: '.number',
  secondOfTwo: '.answerPane .textBox + .textActive',
  firstOfTwo: '.answerPane .prompt + .textBox',
  keypad: '.input-unit .keypad',
  waiting: '.waiting',
  report: '.report .closeBtn',
  settings: '.setting .logout',
  trainings: '.trainings',
  day: '.day',
  practice: '.practiceFrame',
}

/** A value and a remainder, each with a point. */
const LONGEST_ANSWER = 44

type Known = keyof typeof SIGHTS
type Scripted = Pick<Page, 'evaluate'>
export type Sight = Known | 'nothing'

/** What is seen and heard at one moment. */
export interface View<Seen extends string = Sight> {
  sight: Seen | 'nothing'
  text: string
  /** Messages that something went wrong. */
  errors: string[]
  /** Messages that something has worked. */
  news: string[]
  /** Who is signed in to an app of the school. */
  user?: string
  /** What is being practised. */
  title?: string
  /** What stands for the first answer to a pair. */
  given?: string
  /** Minutes and seconds on the clock of a paper. */
  clock?: string
  /** Sounds heard since the page was loaded. */
  sounds: number
}

/** Runs in the page. */
function perceive(things: [name: string, selector: string][]) {
  function seeFirst() {
    for (const [sight, selector] of things) {
      for (const element of document.querySelectorAll(selector)) {
        const { left, top, width, height } = element.getBoundingClientRect()
        const open = document.elementFromPoint(left + width / 2, top + height / 2)
        if (element.contains(open)) return { sight, text: element.textContent.trim() }
      }
    }
    return { sight: 'nothing', text: document.body.innerText }
  }
  const messages = (kind: string) =>
    [...document.querySelectorAll(`.el-message--${kind}:not([class*=leave])`)].map(
      ({ textContent }) => textContent.trim(),
    )
  const textOf = (selector: string) => document.querySelector(selector)?.textContent
  return {
    ...seeFirst(),
    errors: messages('error'),
    news: messages('success'),
    user: textOf('.side-menu-layout .user')?.trim(),
    title: textOf('.modeFrame h1, .modeFrame .competition-name'),
    given: textOf('.answerPane .textBox')?.trim(),
    clock: textOf('.footer-info .clock'),
    sounds: (window as unknown as { speaker?: { sounds: number } }).speaker?.sounds ?? 0,
  }
}

/**
 * Runs in the page: touches an element for each text, the first one for an empty text. Gives the
 * time of the last touch, unless something was not there.
 */
function touch([selector, ...texts]: string[]) {
  for (const text of texts) {
    const target = [...document.querySelectorAll(selector)].find(
      ({ textContent, ariaLabel }) => !text || (textContent.trim() || ariaLabel) === text,
    )
    if (!target) return undefined
    for (const type of ['pointerdown', 'pointerup']) {
      target.dispatchEvent(new PointerEvent(type, { bubbles: true }))
    }
    target.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  }
  return Date.now()
}

/** Gives nothing while the page loads anew. */
async function inPage<Given, Result>(
  page: Scripted,
  run: (given: Given) => Result,
  given: Given,
): Promise<Result | undefined> {
  try {
    return await page.evaluate(run as (given: unknown) => Result, given)
  } catch (error) {
    if (String(error).includes('context was destroyed')) return undefined
    throw error
  }
}

/** Looks for the things of an app. */
export async function lookFor<Seen extends string>(
  page: Scripted,
  things: Record<Seen, string>,
): Promise<View<Seen>> {
  const view = await inPage(page, perceive, Object.entries<string>(things))
  return (
    (view as View<Seen> | undefined) ?? {
      sight: 'nothing',
      text: '',
      errors: [],
      news: [],
      sounds: 0,
    }
  )
}

export const look = (page: Scripted): Promise<View> => lookFor(page, SIGHTS)

/** Taps something, or does so many times in the same moment. A text tells it from its neighbours. */
export const tap = (page: Page, selector: string, times = 1, text = '') =>
  inPage(page, touch, [selector, ...Array<string>(times).fill(text)])

export const press = (page: Page, sight: Known, times?: number) => tap(page, SIGHTS[sight], times)

/**
 * Types an answer, whatever stands there already, and no stray press comes in between. Gives the moment at
 * which it is confirmed.
 */
export const confirm = (page: Page, text: string, times = 1) =>
  inPage(page, touch, [
    '.keypad .key',
    ...Array<string>(LONGEST_ANSWER).fill('删除'),
    ...text,
    ...Array<string>(times).fill('确定'),
  ])

export async function signIn(page: Page, phone: string, times?: number) {
  const fill = (label: string, text: string) =>
    page.getByLabel(label, { exact: true }).fill(text, { timeout: 10_000 })
  await fill('账号', phone)
  await fill('密码', '123456')
  await press(page, 'account', times)
}
