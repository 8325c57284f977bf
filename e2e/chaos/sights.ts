import type { Page } from '@playwright/test'

/** What a child knows to look for. The first that lies open to a finger counts. */
const SIGHTS = {
  busy: '.busy',
  signedOut: '.el-message-box__btns .el-button--primary',
  consent: '[aria-modal] footer .push-button:last-child',
  account: '.login .submit',
  picker: '.picker .push-button',
  speechMissing: '.download-fail .redo',
  soundTest: '.testSound .btn',
  countdown: 'section.sign',
  trainingOver: '.result footer .quiet',
  number: '.number',
  firstOfTwo: '.answerPane .textBox:not(.textActive)',
  keypad: '.input-unit .keypad',
  waiting: '.waiting',
  report: '.report .closeBtn',
  settings: '.setting .logout',
  trainings: '.trainings',
  day: '.day',
  practice: '.practiceFrame',
}

const LONGEST_ANSWER = 21

type Known = keyof typeof SIGHTS
export type Sight = Known | 'nothing'

/** Runs in the page. */
function seeFirst(things: [name: string, selector: string][]) {
  for (const [name, selector] of things) {
    for (const element of document.querySelectorAll(selector)) {
      const { left, top, width, height } = element.getBoundingClientRect()
      const open = document.elementFromPoint(left + width / 2, top + height / 2)
      if (element.contains(open)) return { name, text: element.textContent.trim() }
    }
  }
  return { name: 'nothing', text: document.body.innerText }
}

/**
 * Runs in the page: touches an element for each text, the first one for an empty text. Gives the
 * time of the last touch, unless something was not there.
 */
function touch([selector, ...texts]: string[]) {
  for (const text of texts) {
    const target = [...document.querySelectorAll(selector)].find(
      ({ textContent }) => !text || textContent.trim() === text,
    )
    if (!target) return undefined
    for (const type of ['pointerdown', 'pointerup']) {
      target.dispatchEvent(new PointerEvent(type, { bubbles: true }))
    }
    target.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  }
  return Date.now()
}

export const look = async (page: Page) =>
  (await page.evaluate(seeFirst, Object.entries(SIGHTS))) as { name: Sight; text: string }

export const tap = (page: Page, selector: string) => page.evaluate(touch, [selector, ''])

export const press = (page: Page, sight: Known) => tap(page, SIGHTS[sight])

/** Types an answer, whatever stands there already. Gives the moment at which it is confirmed. */
export async function confirm(page: Page, text: string) {
  await page.evaluate(touch, ['.keypad .delete', ...Array<string>(LONGEST_ANSWER).fill('')])
  return page.evaluate(touch, ['.keypad .key', ...text, '确定'])
}

export async function signIn(page: Page, phone: string) {
  await page.getByLabel('账号').fill(phone)
  await page.getByLabel('密码', { exact: true }).fill('123456')
  await press(page, 'account')
}
