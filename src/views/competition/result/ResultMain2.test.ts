import { expect, it } from 'vitest'
import type { Pattern, TrainResult } from '@/api/competition/types'
import { mountApp } from '@/testing/mountApp'
import ResultMain2 from './ResultMain2.vue'

const show = (data: TrainResult, pattern: Pattern = 1) =>
  mountApp(ResultMain2, {
    props: { data, eventId: 7 },
    prepare(store) {
      store.SET_PATTERN(pattern)
      store.SET_AVATAR('/files/7.png')
    },
  })

const runs = [
  { eventId: 7, finishTime: '10:00', duration: 3725, totalScore: 90, doneNum: 20, rightNum: 18 },
  { eventId: 7, finishTime: '09:00', duration: 59, totalScore: 80, doneNum: 19, rightNum: 16 },
]

it('shows the runs of an event, and starts it again', async () => {
  const player = { num: 12, userName: '林小禾', teamName: '海棠队' }
  const { wrapper, store, router } = show({ player, results: runs })
  expect(wrapper.text()).toContain('NO.12 林小禾 海棠队')
  expect(wrapper.get('img').attributes('src')).toBe(`${store.domain}/files/7.png`)
  const rows = wrapper.findAll('tbody tr').map((row) => row.findAll('td').map((td) => td.text()))
  expect(rows).toEqual([
    ['10:00', '62分5秒', '90', '20', '18'],
    ['09:00', '0分59秒', '80', '19', '16'],
  ])

  await wrapper.get('button:last-of-type').trigger('click')
  await router.isReady()
  expect(router.currentRoute.value.fullPath).toBe('/competition/info?again=7')
})

it('stands empty until the result arrives, then follows it', async () => {
  const { wrapper } = show({}, 3)
  expect(wrapper.findAll('th')).toHaveLength(6)
  expect(wrapper.findAll('td')).toHaveLength(0)
  await wrapper.setProps({ data: { results: [] } })
  expect(wrapper.get('td').text()).toBe('还没有训练记录')
  await wrapper.setProps({ data: { results: [{ maxRound: 2 }] } })
  expect(wrapper.get('tbody td:last-child').text()).toBe('2')
})
