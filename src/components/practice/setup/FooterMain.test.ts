/*
 * Presses the footer's buttons and checks which settings it asks for before it submits a game
 * type. `open` mounts it with a reactive record that it edits in place, and `press`, `dialog` and
 * `rows` work on the whole document.
 */
import { expect, it, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { mountApp } from '@/testing/mountApp'
import FooterMain from './FooterMain.vue'

/**
 * Labels repeat within the dialog, so `nth` picks among equal ones. The ticks let Vue render
 * before the next look.
 */
const press = async (label: string, nth = 0) => {
  const buttons = [...document.querySelectorAll('button')]
  buttons.filter(({ textContent }) => textContent.trim() === label)[nth].click()
  await nextTick()
  await nextTick()
}
const dialog = () => document.querySelector('[role=dialog]')
const rows = () => [...document.querySelectorAll('.setting')].map((row) => row.textContent.trim())

function open(props: object = {}) {
  const newmodeparams = reactive({ duration: 5, numberOfQuestion: 9995 })
  const submit = vi.fn()
  mountApp(FooterMain, { props: { newmodeparams, onSubmit: submit, ...props } })
  return { newmodeparams, submit }
}

// From 5, the first `-10` stops at 1 and the second changes nothing; 9995 plus 10 stops at 9999.
// The second `+10` button belongs to the number of questions. Submitting leaves the dialog open.
it('keeps the settings of the screen’s own record within their limits', async () => {
  const { newmodeparams, submit } = open()
  await press('闯关')
  expect(dialog()?.ariaLabel).toBe('闯关模式')
  await press('-10')
  await press('-10')
  await press('+10', 1)
  expect(newmodeparams).toEqual({ duration: 1, numberOfQuestion: 9999 })
  await press('开始')
  expect(submit).toHaveBeenCalledExactlyOnceWith('emigrated')
  expect(dialog()).not.toBeNull()
})

it('asks only for what the game type leaves open', async () => {
  const { submit } = open()
  await press('练习')
  expect(rows()).toEqual([expect.stringMatching(/^题数：/)])
  expect(submit).not.toHaveBeenCalled()
})

// With the number fixed a practice has nothing left to ask, so no dialog comes. The other game
// type still needs its time.
it('starts a practice at once when its paper fixes the number of questions', async () => {
  const { submit } = open({ visibleNumberOfQuestion: false })
  await press('练习')
  expect(submit).toHaveBeenCalledWith('practice')
  expect(dialog()).toBeNull()
  await press('竞技')
  expect(rows()).toEqual([expect.stringMatching(/^时间：/)])
})
