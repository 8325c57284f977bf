/*
 * Mounts the side menu layout with a router in memory and a reactive store that `open` fills, then
 * presses its entries. The checks look at where the router ends up, which entry carries
 * `aria-current`, and how often a screen was created, which the shared `opened` counts. `open`
 * settles the route before it mounts the layout, so the first render already knows where the user
 * is.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { hostWith } from '@/testing/hostWith'
import SideMenuLayout from './SideMenuLayout.vue'

vi.mock('@/utils/toast')

/**
 * `later` has no route in `open`, so the menu is expected to leave it out: two entries for three.
 */
const entries = ['myWork', 'set', 'later'].map((type) => ({
  type,
  title: type,
  picture: 'nor.png',
}))

const opened = vi.fn()
beforeEach(() => opened.mockClear())

async function open(path: string, store: object = {}) {
  const user = { userInfo: { userInfo: { name: '周雨' } }, avatar: 'boy.png' }
  // `store` is spread last, so a test can replace the token or the user's record.
  const state = { token: 'token', ...user, rtCtlVisibleAside: true, visibleAside: true, ...store }
  hostWith(reactive(state))
  const screen = { render: () => null, created: opened }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: ['myWork', 'myWork_detail', 'set'].map((name) => ({
      path: `/${name}`,
      name,
      component: screen,
      meta: { beforeRedirectConfirm: name === 'myWork' },
    })),
  })
  await router.push(path)
  const props = { entries, userTitle: '老师' }
  const wrapper = mount(SideMenuLayout, { props, global: { plugins: [router] } })
  await flushPromises()
  return { wrapper, router }
}

it('lists what the app has, marks where the user is and leads elsewhere', async () => {
  // No entry is called `myWork_detail`; its page still counts as part of `myWork`.
  const { wrapper, router } = await open('/myWork_detail')
  const [user, ...shown] = wrapper.findAll('button')
  expect(user.text()).toBe('周雨老师')
  expect(shown.map((entry) => [entry.text(), entry.attributes('aria-current')])).toEqual([
    ['myWork', 'page'],
    ['set', undefined],
  ])
  await shown[1].trigger('click')
  await flushPromises()
  expect(router.currentRoute.value.name).toBe('set')
})

it.each([
  ['opens the present screen anew, as if it had been left', 'set', 2],
  ['keeps the present screen if that asks before it is left', 'myWork', 1],
])('%s', async (_, name, openings) => {
  const { wrapper, router } = await open(`/${name}`)
  await wrapper.get('[aria-current]').trigger('click')
  await flushPromises()
  // `created` runs once in `open`, so 2 means a new instance after the press, and 1 that the old
  // one stayed. Of these two routes, `myWork` has `beforeRedirectConfirm` set.
  expect(opened).toHaveBeenCalledTimes(openings)
  expect(router.currentRoute.value.name).toBe(name)
})

it('asks for a user’s record that is missing, if need be with the next screen', async () => {
  // Only the first call fails: opening makes it, and going to `myWork` makes the second.
  const completeSignIn = vi.fn().mockRejectedValueOnce(new Error('获取用户数据失败'))
  const { wrapper, router } = await open('/set', { userInfo: {}, completeSignIn })
  expect(wrapper.get('button').text()).toBe('')
  await router.push('/myWork')
  await flushPromises()
  expect(completeSignIn).toHaveBeenCalledTimes(2)

  // Also wipes the two calls counted so far, so the check below sees only those made without a
  // token.
  completeSignIn.mockReset()
  await open('/set', { token: '', userInfo: {}, completeSignIn })
  expect(completeSignIn).not.toHaveBeenCalled()
})
