/*
 * Summarises tasks whose data is empty or full of nulls, and expects no 'undefined', 'null' or
 * blank parts in the text.
 */
import { expect, it } from 'vitest'
import { TASK_KINDS } from './taskKinds'

it.each(TASK_KINDS)('a task of $title that has lost its settings shows none', ({ drill }) => {
  const lost = { mode: null, level: null, calc: null, data: { mode: null, level: null } }
  for (const data of [{}, { params: { ...lost, apiParams: { params: lost } }, options: {} }]) {
    expect(drill.summary(data as never).join()).not.toMatch(/undefined|null|^,|,,/)
  }
})
