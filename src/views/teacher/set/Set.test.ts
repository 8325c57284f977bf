/*
 * Mounts the settings view with a mocked API and drives its select of teaching orders. The select
 * works with a position in a list that holds the server's names twice, while the store and the
 * server keep a family and an order from 1 to 6. The tests check the way from order to position on
 * opening, and back again on picking.
 */
import { flushPromises } from '@vue/test-utils'
import { ElSelect } from 'element-plus'
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/teacher'
import { useTeacherStore } from '@/store/teacher'
import { mountApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import Set from './Set.vue'

// Vitest lifts these calls above the imports, so the view gets the mocked functions too.
vi.mock('@/api/teacher')
vi.mock('@/utils/toast')

const { getActionLists, updateUserInfo } = vi.mocked(api)

beforeEach(() => {
  vi.mocked(api.getVersion).mockResolvedValue({ code: 0, data: null })
  vi.mocked(toast).mockReset()
  updateUserInfo.mockReset().mockResolvedValue({ code: 0, data: null })
})

async function start(formulaType: 'old' | 'new', action_order: unknown, orders = 6) {
  // Ids start at 70, so none of them can pass for a position or an order.
  const list = Array.from({ length: orders }, (_, id) => ({ id: id + 70, name: `顺序${id + 1}` }))
  getActionLists.mockResolvedValue({ code: 0, data: { list } })
  const { wrapper, store } = mountApp(Set, {
    useStore: useTeacherStore,
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ userInfo: { name: '周雨', action_order: action_order as number } })
      store.SET_FORMULA_TYPE(formulaType)
    },
  })
  await flushPromises()
  const select = wrapper.getComponent(ElSelect)
  // Emits the change event directly, so no dropdown has to be opened.
  return { store, select, pick: (position: number) => select.vm.$emit('change', position) }
}

// The new family lies six places further on: order 3 is entry 9, also when it comes as text.
// Without an order the select gets undefined, not 0.
it.each([
  ['new', 3, 9],
  ['old', 6, 6],
  ['new', '3', 9],
  ['new', undefined, undefined],
  ['new', null, undefined],
] as const)('shows for the %s order %s the entry %s, and saves nothing', async (...given) => {
  const [formulaType, order, position] = given
  const { select } = await start(formulaType, order)
  expect(select.props('modelValue')).toBe(position)
  expect(updateUserInfo).not.toHaveBeenCalled()
})

// Entry 8 is beyond six, so it is new, with order (8 - 1) % 6 + 1 = 2. Its name is the eighth of
// the doubled list, 顺序2.
it.each([
  [8, 6, 'new', 2, '顺序2'],
  [6, 6, 'old', 6, '顺序6'],
  // The family changes at six, however many the server lists.
  [7, 8, 'new', 1, '顺序7'],
] as const)('saves entry %i of a list of %i', async (position, orders, family, order, name) => {
  const { store, select, pick } = await start('new', 3, orders)
  pick(position)
  await flushPromises()
  expect(updateUserInfo.mock.calls).toEqual([[{ action: name }], [{ action_order: order }]])
  expect([store.formulaType, select.props('modelValue')]).toEqual([family, position])
})

it('shows what was picked after a refusal, which it tells once', async () => {
  updateUserInfo.mockRejectedValue(new ServerFailure('', { code: 2 }))
  const { select, pick } = await start('new', 3)
  pick(1)
  await flushPromises()
  expect(select.props('modelValue')).toBe(1)
  // Both saves are refused, but they are awaited together and only the first failure is passed on,
  // so one message appears.
  expect(vi.mocked(toast).mock.calls).toEqual([['error', '更新用户数据失败', {}]])
})
