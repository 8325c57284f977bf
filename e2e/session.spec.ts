/*
 * Follows a sign-in through its life: it survives new starts, gives way to another account, ends
 * for good with the sign-out, and can be ordered from the service or refused by it. The tests act
 * through the page and the service, then judge by the address, the form and the stored token or
 * user. Where the service sends orders, the device's id is read from the page first.
 */
import { acceptTerms, expect, fillIn, signIn, signOut, stored, test } from './fixtures'

test('a signed-in player never sees the way in', async ({ page }) => {
  await signIn(page)
  for (const path of ['/', '/login', '/competition/index', '/nowhere']) {
    // The detour forces a full start of the app; going from one hash to another would merely
    // change the route in the running page.
    await page.goto('about:blank')
    await page.goto(`/#${path}`)
    await page.waitForURL(/#\/competition\/info/)
  }
})

test('a person changes to another of their accounts; after the sign-out nobody gets in', async ({
  page,
}) => {
  await acceptTerms(page)
  await fillIn(page, '13800000001')
  const cards = page.getByRole('button', { name: '点击进入' })
  // Reads the id from the stored state, since the address is the same for both accounts.
  const player = async () => ((await stored(page)).userInfo as { id?: unknown }).id
  await cards.first().click()
  await page.waitForURL(/competition\/info/)
  const first = await player()
  await page.getByRole('button', { name: '返回' }).click()
  await cards.last().click()
  await page.waitForURL(/competition\/info/)
  expect(await player()).not.toBe(first)

  await signOut(page)
  const form = page.getByRole('button', { name: '登录', exact: true })
  const isForm = async () => {
    // A screen that opens for a moment would have shown by then.
    await page.waitForTimeout(300)
    await expect(page).toHaveURL(/#\/login$/)
    await expect(form).toBeVisible()
  }
  // The history still holds screens from before the sign-out, and moving through it in either
  // direction must end at the form.
  for (const step of ['goBack', 'goBack', 'goForward'] as const) {
    await page[step]()
    await isForm()
  }
  for (const screen of ['index', 'info', 'setting', 'play', 'play?eventId=1', 'reportCard']) {
    // Each screen is tried twice: here by a new hash inside the running app, then through a blank
    // page, so that the app starts at that address.
    await page.evaluate((path) => location.assign(`#/competition/${path}`), screen)
    await isForm()
    await page.goto('about:blank')
    await page.goto(`/#/competition/${screen}`)
    await isForm()
  }
})

test('the service orders a sign-in', async ({ page, service }) => {
  await signIn(page)
  await signOut(page)
  const device = (await page.evaluate(() => window.device?.uuid)) ?? ''
  // Sends the message again until the service reports one device reached, because the connection
  // may not stand yet.
  const heard = (message: string) =>
    expect.poll(() => service.order(device, message), { timeout: 15_000 }).toEqual({ devices: 1 })

  // To the page, opening a mail looks like its own end.
  await page.goto('/#/services')
  await page.getByRole('link', { name: '@' }).click()
  await heard('hello')
  // The first message is not JSON, the second names an unknown command. Neither may break the
  // channel, which still has to carry the login below.
  await heard('{"command":"dance"}')
  await page.goBack()

  // The restart cuts the connection, so the next message gets through only if the device connects
  // again by itself.
  await service.stop()
  await service.start()
  await heard('hello')
  await expect(page).toHaveURL(/login/)
  // Nothing heard so far was an order to sign in, so the token must still be empty.
  expect((await stored(page)).token).toBe('')

  const reloaded = page.waitForEvent('load')
  await service.order(device, '{"command":"login"}')
  await reloaded
  await page.waitForURL(/#\/competition\/info/)
  expect((await stored(page)).token).not.toBe('')
})

test('a device whose ordered sign-in fails shows the login screen', async ({ page, service }) => {
  // The code of the command channel does not come at once.
  await page.route(/websocket-helper/, (route) => route.abort(), { times: 1 })
  await signIn(page)
  const device = (await page.evaluate(() => window.device?.uuid)) ?? ''
  await service.disturb({ path: '/auth/localDevice/login', times: 1, status: 500 })
  // The polling stops with the first order that reaches the device, so that a later one cannot
  // succeed and hide the failure.
  const ordered = () => service.order(device, '{"command":"login"}')
  await expect.poll(ordered, { timeout: 15_000 }).toEqual({ devices: 1 })
  await expect(page.getByText('服务器异常')).toBeVisible()
  await page.waitForURL(/login/)
})

test('failures are told as they are', async ({ page, service }) => {
  await acceptTerms(page)
  const lookup = '/user/getAccountByLoginNameAndPassword'
  await service.disturb({ path: lookup, times: 1, envelope: { code: '0', body: [] } })
  await fillIn(page, '13800000002')
  await expect(page.getByText('系统错误')).toBeVisible()
  // The account stays in the field, ready for another try.
  await expect(page.getByLabel('账号')).toHaveValue('13800000002')

  await service.disturb({ path: lookup, times: 1, status: 500 })
  await fillIn(page, '13800000002')
  await expect(page.getByText('服务器异常')).toBeVisible()
  // The message of the earlier failure has to go within four seconds, or two different reasons
  // would stand side by side.
  await expect(page.getByText('系统错误')).toHaveCount(0, { timeout: 4000 })

  // This code brings up a dialog instead of a passing message, and its button reloads the page.
  await service.disturb({ path: lookup, times: 1, envelope: { code: 50012 } })
  await fillIn(page, '13800000002')
  await expect(page.getByText('确定登出')).toBeVisible()
  const reloaded = page.waitForEvent('load')
  await page.getByRole('button', { name: '重新登录' }).click()
  await reloaded
})

test('an expired sign-in leads to the login screen without a word', async ({ page, service }) => {
  await signIn(page)
  // Set while the player is signed in, so that the reload is the first to meet the refusal.
  await service.disturb({ path: '/', status: 401, body: { code: '401', msg: '登录已过期' } })
  await page.reload()
  await page.waitForURL(/login/)
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
  await expect(page.locator('.el-message')).toHaveCount(0)
})
