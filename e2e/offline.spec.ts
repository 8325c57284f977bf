import { expect, signIn, test } from './fixtures'

test('a screen that the network has kept away opens when it is back', async ({ page, context }) => {
  // Else all screens are loaded in advance.
  await page.clock.install()
  await signIn(page)
  const settings = page.getByRole('button', { name: '个人设置' })
  await expect(settings).toBeVisible()
  await page.clock.pauseAt(Date.now() + 1000)
  await context.setOffline(true)
  await settings.click()
  await expect(page).toHaveURL(/competition\/info/)
  await context.setOffline(false)
  await page.clock.resume()
  const signOut = page.getByRole('button', { name: '退出登录' })
  await expect(signOut).toBeVisible()
  await expect(signOut).toHaveCSS('position', 'absolute')
})
