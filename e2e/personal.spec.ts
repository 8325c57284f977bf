/*
 * Plays a student's own page against the sandbox: certificates are paged through and shared, the
 * name is changed although its first save fails, and a portrait is uploaded. What should go wrong
 * is arranged before the step that meets it, and the result is read from the page or from the
 * device bridge's list of shares.
 */
import { expect, signInAtSchool, test } from './fixtures'

test.use({ frontEnd: 'student' })

test('a student shows a certificate around, and takes another name', async ({ page, service }) => {
  await signInAtSchool(page, 's1001')
  const menu = page.getByRole('navigation')
  await menu.getByRole('button', { name: '林小满' }).click()

  const certificates = page.locator('.diploma')
  await expect(certificates.locator('img')).toHaveCount(12)
  await certificates.first().click()
  await page.getByRole('button', { name: '好友' }).click()
  const shared = await page.evaluate(
    () => (window as unknown as { deviceBridge: { shared: object[] } }).deviceBridge.shared,
  )
  expect(shared).toMatchObject([{ message: '分享', subject: '荣誉证书', files: [{}] }])
  await page.getByRole('dialog').getByRole('button', { name: '返回' }).click()

  // Thirteen certificates come as twelve and one. The pager's button is found by its label or by
  // the bare number, and a click on the thirteenth picture opens no dialog.
  await page
    .getByRole('button', { name: 'page 2' })
    .or(page.getByText('2', { exact: true }))
    .click()
  await expect(certificates.locator('img')).toHaveCount(1)
  await certificates.click()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  // Just the first save fails, so the form must still hold 林大满 for the second press.
  await service.disturb({ path: '/student/user/save', times: 1, status: 500 }, '/school')
  await page.getByRole('button', { name: '更换姓名' }).click()
  const name = page.getByLabel('学生名字')
  await name.fill('林大满')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.locator('.el-message')).toBeVisible()
  await expect(name).toHaveValue('林大满')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(menu.getByText('林大满')).toBeVisible()

  // Listening starts before the click, or the event could pass unheard.
  const picker = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '点击更换' }).click()
  await (await picker).setFiles('src/scenes/student/friend_ic.png')
  await expect(page.getByText('已替换头像')).toBeVisible()
  await expect(menu.locator('img').first()).toHaveAttribute('src', /uploads/)
})

test('a device without a share sheet says so', async ({ page }) => {
  const contentType = 'text/javascript'
  // Has to be in place before signing in loads the page, or the real script would run.
  await page.route('**/bridge/share.js', (route) => route.fulfill({ contentType, body: '' }))
  await signInAtSchool(page, 's1001')
  await page.getByRole('navigation').getByRole('button', { name: '林小满' }).click()
  await page.locator('.diploma').first().click()
  await page.getByRole('button', { name: '动态' }).click()
  await expect(page.getByText('这台设备暂时不能分享')).toBeVisible()
})
