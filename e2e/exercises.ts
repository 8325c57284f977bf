/*
 * Opens the practice page and starts exercises put together from short strings. `exercise` splits
 * each question at its blanks, so "12 -5" becomes the rows "12" and "-5". Its mode and three lives
 * are defaults that the config overrides, and the answers stay empty unless `qa` brings some.
 * `start` needs a page that `open` has prepared.
 */
import type { Page } from '@playwright/test'
import type { ExerciseConfig } from '../src/questions/types/exerciseConfig'
import type { Qa } from '../src/questions/types/qa'
import type {} from './pages/practice'

export type Config = Pick<ExerciseConfig, 'calcType'> & Partial<ExerciseConfig>

export async function open(page: Page, app = '') {
  await page.goto(`/e2e/pages/practice.html?${app}`)
  await page.waitForFunction(() => 'practice' in window)
}

/** An exercise of these questions, their rows parted by blanks. */
export const exercise = (config: Config, questions: string[], qa: Partial<Qa> = {}) => ({
  title: '练习',
  data: { exerciseMode: 'settopic', gameType: 'emigrated', lifeNumbers: 3, ...config } as const,
  qa: {
    questions: questions.map((rows) => rows.split(' ')),
    answers: [],
    ...qa,
  } as Partial<Qa> as Qa,
})

/**
 * The exercises are copied into the page, so they may hold only data that can be serialised.
 */
export const start = (page: Page, ...list: ReturnType<typeof exercise>[]) =>
  page.evaluate((exercises) => window.practice.start(exercises), list)

export const speedBar = {
  speedControl: true,
  speedControlParam: 'rollupduration',
  rollupdurationList: [1, 2, 3, 4, 5, 6],
}
