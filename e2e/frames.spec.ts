/*
 * Walks through what surrounds the exercises in the student app: settings, signing in and out, and
 * the menu beside the screens. Both tests begin with a sign-in at the sandbox school; the first
 * also counts the requests that reached the service.
 */
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

test('a new password is remembered, and a sign-out happens once', async ({ page, service }) => {
  await signInAtSchool(page, 's1001')
  await page.getByRole('button', { name: '设置' }).click()

  await page.getByRole('button', { name: '修改密码' }).click()
  await page.getByLabel('旧密码').fill('123456')
  await page.getByLabel('新密码').fill('654321')
  await page.getByLabel('确认密码').fill('654321')
  await page.getByRole('button', { name: '更改密码' }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await page.getByRole('button', { name: '修改密码' }).click()
  // Opened again, the form must not still hold the password typed before.
  await expect(page.getByLabel('旧密码')).toHaveValue('')
  await page.getByRole('button', { name: '关闭' }).click()

  // Two quick clicks must lead to one request and leave no dialog over the sign-in form.
  await page.getByRole('button', { name: '退出登录' }).dblclick()
  await expect(page.getByRole('textbox', { name: '账号' })).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await service.arrivals('/student/login/logout', '/school')).toHaveLength(1)

  // Choosing an account used before fills in its password, which has to be the changed one. The
  // consent isn't remembered, so it is given again.
  await page.getByRole('textbox', { name: '账号' }).click()
  await page.getByRole('button', { name: 's1001', exact: true }).click()
  await expect(page.getByLabel('密码', { exact: true })).toHaveValue('654321')
  await expect(page.getByRole('checkbox')).not.toBeChecked()
  await page.getByText('我已阅读并同意').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByText('林小满')).toBeVisible()
})

test('each address shows its screen beside the menu, an unknown one the homework', async ({
  page,
}) => {
  await signInAtSchool(page, 's1002')
  const current = page.locator('nav [aria-current=page]')
  await expect(current).toHaveText('我的作业')
  await page.getByRole('button', { name: '启智游戏' }).click()
  await expect(page.getByText('敬请期待')).toBeVisible()
  await expect(current).toHaveText('启智游戏')

  await page.goto('/#/student/bdzyz')
  await expect(page.getByRole('heading', { name: '病毒遭遇战' })).toBeVisible()
  await expect(page.getByText('unknown')).toBeVisible()
  // This screen has no entry in the menu, so none is marked.
  await expect(current).toHaveCount(0)

  // Only the hash changes, so the page isn't loaded again and the running app has to redirect.
  await page.goto('/#/nowhere')
  await expect(page).toHaveURL(/#\/student\/myWork$/)
})
