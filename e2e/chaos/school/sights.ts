/*
 * Tells the pages of the school's apps apart by one selector for each sight. The names are the
 * keys under which students and teachers keep their acts, and a few of the selectors are also
 * pressed as they stand.
 */
import { SIGHTS } from '../sights'

/** What every app of a school shows. */
export const OF_SCHOOL = {
  busy: '.busy',
  question: '.el-message-box__btns .el-button--primary',
  dialog: '[aria-modal] footer .push-button:last-child',
  window: '[aria-modal] :is(.close, .quiet, .van-picker__cancel, [aria-label="返回"])',
  account: '.sign-in .submit',
}

/**
 * Whatever matches subStages matches stages as well, so the narrower selector stands before the
 * wider one, and the general screen comes last.
 */
export const STUDENT_SIGHTS = {
  staysBehind: '[role=alertdialog] footer .push-button',
  ...OF_SCHOOL,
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

export const TEACHER_SIGHTS = {
  ...OF_SCHOOL,
  form: '.class-student-picker',
  tabs: '.choice-question',
  preview: '.step-card:has(h1)',
  published: '.layout-complete',
  leftover: '.leftover-work',
  comment: '.sub-page:has(.comment-box)',
  students: '.sub-page:has(.homework-bar)',
  home: '.home',
  screen: '.side-menu-layout .screen',
}

export type TeacherSight = keyof typeof TEACHER_SIGHTS
