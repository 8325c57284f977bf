import { expect, it, vi } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import BinButton from './BinButton.vue'
import DataTable from './DataTable.vue'

const press = vi.fn()
const links = () => [{ text: '撤销', look: 'loss' as const, press }]
const [rows, one, text] = [{ value: ['周一'] }, { value: 1 }, { value: '' }]
const list = { limit: 8, rows, total: one, page: one, missing: text, none: text, repeat: vi.fn() }

it.each([
  ['homework', DataTable, { title: '', columns: [{ title: '操作', links }], list }, 'td button'],
  ['student', BinButton, { onPress: press }, '.bin-button'],
])('a double tap takes away one %s, not the next one too', (_, part, props, button) => {
  press.mockReset()
  const { element } = mountApp(part, { props }).wrapper.get(button)
  for (const detail of [1, 2]) element.dispatchEvent(new MouseEvent('click', { detail }))
  expect(press).toHaveBeenCalledOnce()
})
