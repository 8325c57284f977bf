/*
 * Guards against one press too many, in two ways. A double tap on a button must act once, and a
 * slower second press must not hit the row that has moved up, for which useStillRows and the table
 * work together under fake timers.
 */
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { mountApp, runInApp } from '@/testing/mountApp'
import BinButton from './BinButton.vue'
import DataTable from './DataTable.vue'
import { useStillRows } from './useStillRows'

const press = vi.fn()
const links = () => [{ text: '撤销', look: 'loss' as const, press }]
/**
 * Plain objects with a value stand in for refs, which is enough where nothing changes.
 */
const [rows, one, text] = [{ value: ['周一'] }, { value: 1 }, { value: '' }]
const list = { limit: 8, rows, total: one, page: one, missing: text, none: text, repeat: vi.fn() }

it.each([
  ['homework', DataTable, { title: '', columns: [{ title: '操作', links }], list }, 'td button'],
  ['student', BinButton, { onPress: press }, '.bin-button'],
])('a double tap takes away one %s, not the next one too', (_, part, props, button) => {
  press.mockReset()
  const { element } = mountApp(part, { props }).wrapper.get(button)
  // The detail of a click counts the taps in a row, so 2 marks the second half of a double tap.
  for (const detail of [1, 2]) element.dispatchEvent(new MouseEvent('click', { detail }))
  expect(press).toHaveBeenCalledOnce()
})

it('a second, unhurried press does not reach the row that has come up meanwhile', async () => {
  vi.useFakeTimers()
  const rows = ref(['周一'])
  const { mustWait, notePress } = runInApp(() => useStillRows(() => rows.value)).result
  // The press has to be noted before the rows change: the watcher runs at once on the assignment
  // and ignores rows that come before a first press.
  const again = () => {
    notePress()
    rows.value = rows.value.slice(1)
  }
  const links = () => [
    { text: '重做', look: 'link' as const, mustWait: mustWait.value, press: again },
  ]
  const columns = [{ title: '操作', links }]
  const { wrapper } = mountApp(DataTable, {
    props: { title: '', columns, list: { ...list, rows } },
  })
  // These clicks have a detail of 0, so they don't pass for a double tap and only mustWait can
  // hold them back. Advancing the timers also lets the table render before the click.
  const press = async (wait: number) => {
    await vi.advanceTimersByTimeAsync(wait)
    wrapper.get('td button').element.dispatchEvent(new MouseEvent('click'))
  }
  // Rows that have only just come make nobody wait who has not pressed yet.
  rows.value = ['周一', '周二', '周三']
  await press(0)
  // Falls 900 ms after the rows changed, within the 1000 ms of settling, and so takes nothing
  // away.
  await press(900)
  expect(rows.value).toEqual(['周二', '周三'])
  // Another 100 ms complete the second, the wait ends and this press counts.
  await press(100)
  expect(rows.value).toEqual(['周三'])
  vi.useRealTimers()
})
