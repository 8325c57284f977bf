import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { mountApp } from '@/testing/mountApp'
import BinButton from './BinButton.vue'
import DataTable from './DataTable.vue'

const press = vi.fn()
const links = () => [{ text: '撤销', look: 'loss' as const, press }]
const [rows, one, text] = [{ value: ['周一'] }, { value: 1 }, { value: '' }]
const list = { limit: 8, rows, total: one, page: one, missing: text, none: text, repeat: vi.fn() }

it.each([
  ['homework', DataTable, { title: '', columns: [{ title: '操作', links }], list }, 'td button'],
  ['student', BinButton, { isStill: true, onPress: press }, '.bin-button'],
])('a double tap takes away one %s, not the next one too', (_, part, props, button) => {
  press.mockReset()
  const { element } = mountApp(part, { props }).wrapper.get(button)
  for (const detail of [1, 2]) element.dispatchEvent(new MouseEvent('click', { detail }))
  expect(press).toHaveBeenCalledOnce()
})

it('a second, unhurried press does not reach the row that has come up meanwhile', () => {
  vi.useFakeTimers()
  const rows = ref(['周一', '周二', '周三'])
  const withdraw = () => void (rows.value = rows.value.slice(1))
  const grave = () => [{ text: '撤销', look: 'loss' as const, isGrave: true, press: withdraw }]
  const columns = [{ title: '操作', links: grave }]
  const { wrapper } = mountApp(DataTable, {
    props: { title: '', columns, list: { ...list, rows } },
  })
  const press = () => wrapper.get('td button').element.dispatchEvent(new MouseEvent('click'))
  press()
  vi.advanceTimersByTime(900)
  press()
  expect(rows.value).toEqual(['周二', '周三'])
  vi.advanceTimersByTime(100)
  press()
  expect(rows.value).toEqual(['周三'])
  vi.useRealTimers()
})
