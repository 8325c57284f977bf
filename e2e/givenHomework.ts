/*
 * Gives homework tests a fresh school and the helpers to fill it. The school fixture also feeds
 * the world fixture, so what a test changes in the school object is what the service works with.
 */
import type { Page } from '@playwright/test'
import type { SelectedTaskRow } from '../src/api/schoolTypes'
import { clockText, DAY } from '../sandbox/school/dates'
import { publish } from '../sandbox/school/homework'
import { createSchool, type School } from '../sandbox/school/school'
import { asTask, sums } from '../sandbox/school/tasks'
import { createWorld } from '../sandbox/world'
import { test as base } from './fixtures'

/** A school in which nothing has happened yet. */
export const test = base.extend<{ school: School }>({
  school: async ({}, use) => use(createSchool()),
  world: async ({ school }, use) => use(createWorld({ school })),
})

/** A homework for s1001. Its last day is counted from today. */
export function give(school: School, title: string, tasks: SelectedTaskRow[], last = 3) {
  const [schoolClass] = school.classes
  // Counted in days from now: by default from yesterday to three days ahead, and with -2 from six
  // to two days ago, which makes it past homework.
  const [start, end] = [last - 4, last].map((days) => clockText(school.now() + days * DAY))
  const students = schoolClass.students.slice(0, 1)
  return publish(school, schoolClass, { title, start, end, tasks, students })
}

export const sumsToSee = (numberOfQuestion: number) => {
  const { mode, data } = sums(3)
  return asTask({ mode, data: { ...data, numberOfQuestion } })
}

/**
 * Matches part of the text. A click through open fails if two cards fit, so parts with equal
 * titles need nth().
 */
export const card = (page: Page, title: string) =>
  page.getByRole('article').filter({ hasText: title })
export const open = (page: Page, title: string) => card(page, title).getByRole('button').click()
