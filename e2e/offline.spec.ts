/*
 * Blocks scripts of the app by their address, checks what the user sees meanwhile, then lifts the
 * block and checks that the app recovers: without a reload in the first test, after one in the
 * second.
 */
import { expect, signIn, test } from './fixtures'

test('a screen that the network has kept away opens when it is back', async ({ page }) => {
  const code = /\/assets\/Setting-/
  await page.route(code, (route) => route.abort('internetdisconnected'))
  await signIn(page)
  await page.getByRole('button', { name: '个人设置' }).click()
  await expect(page).toHaveURL(/competition\/info/)
  // Nothing is pressed after this, so the screen has to fetch its code again by itself.
  await page.unroute(code)
  const signOut = page.getByRole('button', { name: '退出登录' })
  await expect(signOut).toBeVisible({ timeout: 15_000 })
  await expect(signOut).toHaveCSS('position', 'absolute')
})

test('an app that cannot run says what to do', async ({ page }) => {
  const code = /\.js$/
  await page.route(code, (route) => route.abort())
  await page.goto('/')
  const hint = page.getByText('应用还没有打开')
  await expect(hint).toBeHidden()
  // The hint turns visible through an animation; finishing it here spares the test the wait.
  await page.evaluate(() => document.getAnimations().forEach((motion) => motion.finish()))
  await expect(hint).toBeVisible()

  await page.unroute(code)
  await page.reload()
  await expect(page.getByRole('button', { name: '同意', exact: true })).toBeVisible()
  await expect(hint).toHaveCount(0)
})
