import type { Page } from '@playwright/test'
import { SIGHTS, tap } from '../sights'

/** What both apps of a school show. */
const ofSchool = {
  busy: '.busy',
  question: '.el-message-box__btns .el-button--primary',
  dialog: '[aria-modal] footer .push-button:last-child',
  account: '.sign-in .submit',
}

export const STUDENT_SIGHTS = {
  ...ofSchool,
  secondOfTwo: SIGHTS.secondOfTwo,
  firstOfTwo: SIGHTS.firstOfTwo,
  keypad: SIGHTS.keypad,
  practice: '.practiceFrame .modeFrame',
  result: '.result-main',
  works: '.work-list',
  parts: '.work-info',
  subStages: '.circle-row:has(.above)',
  stages: '.circle-row',
  drill: '.footer-main .push-button, .practiceFrame .footer > .push-button',
  screen: '.side-menu-layout .screen',
}

export type StudentSight = keyof typeof STUDENT_SIGHTS

/** The first dialog of a fresh device is gone by then. */
export async function signInAtSchool(page: Page, account: string, times?: number) {
  const fill = (label: string, text: string) =>
    page.getByLabel(label, { exact: true }).fill(text, { timeout: 10_000 })
  await tap(page, '.consent:not(.is-checked) input')
  await fill('账号', account)
  await fill('密码', '123456')
  await tap(page, '.sign-in .submit', times)
}
