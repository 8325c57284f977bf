/*
 * Signs a student in and out while the contest server replies 401 to everything, and checks that
 * the session survives a reload.
 */
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

test('a student stays signed in, whatever the contest server says', async ({ page, service }) => {
  await service.disturb({ path: '/', status: 401, body: { code: '401', msg: '登录已过期' } })
  await signInAtSchool(page, 's1001')
  const name = page.getByText('林小满')
  await expect(name).toBeVisible()
  const [{ body }] = await service.arrivals('/student/login', '/school')
  expect(body).toEqual({ account: 's1001', password: '123456' })

  // The wait is set up before the reload, as a quick reply could otherwise be missed.
  const record = page.waitForResponse('**/student/user/getInfo*')
  await page.reload()
  expect((await record).status()).toBe(200)
  await expect(name).toBeVisible()
  // The student app has not called the contest server at all.
  expect(await service.arrivals('/')).toEqual([])

  await page.getByRole('button', { name: '设置' }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
})
