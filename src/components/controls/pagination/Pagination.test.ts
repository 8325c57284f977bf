/*
 * Puts each bar under a list that owns the page number and notes which page it would slice by when
 * it hears pagination. Were that event sent before update:page, the list would still slice by the
 * old number.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref, type Component } from 'vue'
import Pagination from './Pagination.vue'
import StudentPagination from './StudentPagination.vue'

/** A list that slices by its own page number when it hears `pagination`. */
function owner(bar: Component, start: number, props: object) {
  const page = ref(start)
  const sliced: number[] = []
  const wrapper = mount(() =>
    h(bar, {
      ...props,
      page: page.value,
      'onUpdate:page': (picked: number) => (page.value = picked),
      onPagination: () => sliced.push(page.value),
    }),
  )
  return { wrapper, sliced }
}

it.each([
  ['the kit’s bar', Pagination, { total: 45, limit: 20 }, '.btn-prev', '.btn-next'],
  ['the student’s bar', StudentPagination, { total: 3 }, '[aria-label=上一页]', '.next'],
])('%s tells the new page before it asks for its items', async (_, bar, props, back, on) => {
  const { wrapper, sliced } = owner(bar, 3, props)
  await wrapper.get(on).trigger('click')
  await wrapper.get(back).trigger('click')
  await wrapper.get(back).trigger('click')
  await wrapper.get(back).trigger('click')
  // Page 3 is the last one, as 45 items by 20 make three pages, so the click forward leaves no
  // trace. The clicks back give 2 and 1, and the third stops at the first page.
  expect(sliced).toEqual([2, 1])
})

it('shows an empty list with both arrows off', () => {
  const { wrapper } = owner(StudentPagination, 0, { total: 0 })
  expect(wrapper.text()).toBe('0 / 0')
  expect(wrapper.findAll('button:disabled')).toHaveLength(2)
})
