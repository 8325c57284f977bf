import { button } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

const LIST = { path: '/student/homework/list', status: 503 }

test('a list that could not be loaded says so until it comes by itself', async ({
  page,
  service,
}) => {
  await service.disturb({ ...LIST, times: 3 }, '/school')
  await signInAtSchool(page, 's1001')
  const sentence = page.getByRole('status').filter({ hasText: '获取我的作业失败' })
  await expect(sentence).toBeVisible()
  await expect(page.getByRole('article')).toHaveCount(3)
  await expect(sentence).toBeHidden()
})

test('a page that could not be had leaves the former one under its own number', async ({
  page,
  service,
}) => {
  await signInAtSchool(page, 's1001')
  await button(page, '过往作业').click()
  const current = page.locator('.pages .is-active')
  const first = page.getByRole('cell', { name: '第19次练习' })
  await expect(first).toBeVisible()

  await service.disturb({ ...LIST, times: 1 }, '/school')
  const second = page.locator('.pages .number').filter({ hasText: '2' })
  await second.click()
  await expect(page.getByText('与服务器断开连接')).toBeVisible()
  await expect(current).toHaveText('1')
  await expect(first).toBeVisible()
  await second.click()
  await expect(current).toHaveText('2')
  await expect(first).toBeHidden()
})
