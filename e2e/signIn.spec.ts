/*
 * Tests the way in for contestants: consent to the terms, the choice among accounts, a first
 * password by SMS, failures half-way and remembered passwords. The fixtures accept the terms and
 * fill in the form, after which each test follows the cards or messages that appear. The service's
 * list of arrivals shows which requests went out, in what order and for whom, and the stored state
 * shows what the page has kept.
 */
import { acceptTerms, expect, fillIn, signIn, signOut, stored, storedText, test } from './fixtures'

test('nothing is sent before the terms are accepted', async ({ page, service }) => {
  await page.goto('/')
  const dialog = page.getByRole('dialog', { name: '用户信息保护及隐私政策' })
  await dialog.getByRole('button', { name: '不同意' }).click()
  await fillIn(page, '13800000001')
  // A trial: the toast must not lie behind the dialog.
  await page.getByText('请先同意用户协议以及隐私协议').click({ trial: true })
  // Refusing the terms must hold back the account lookup, and not even the device object may exist
  // yet.
  expect(await service.arrivals('/user')).toEqual([])
  expect(await page.evaluate(() => window.device)).toBeUndefined()

  await dialog.getByRole('button', { name: '同意', exact: true }).click()
  // The device gets its id some time after the consent, hence the polling.
  await expect.poll(() => page.evaluate(() => window.device?.uuid)).toBeTruthy()
  await page.reload()
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
  await expect(dialog).toBeHidden()
})

test('a person with two accounts picks one', async ({ page, service }) => {
  await acceptTerms(page)
  await fillIn(page, '13800000001')
  await expect(page.getByText('选择比赛')).toBeVisible()

  const logos = page.locator('img[src*="/files/"]')
  // Waits for both pictures first, because all() takes the elements present at that moment without
  // waiting.
  await expect(logos).toHaveCount(2)
  for (const logo of await logos.all()) {
    // An image that failed to load has a natural width of 0, although its element is there.
    expect(await logo.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0)
  }
  const text = await storedText(page)
  expect(text).not.toContain('123456')
  // The accounts are kept for the choice, but without the login name that was typed.
  expect(JSON.stringify((await stored(page)).accountList)).not.toContain('13800000001')

  await page.getByRole('button', { name: '点击进入' }).first().click()
  await page.waitForURL(/competition\/info/)
  const paths = (await service.arrivals('/')).map(({ path }) => path)
  // Takes the place of the first request of each kind in the list of arrivals.
  const [signedIn, user, avatar, area] = [
    '/auth/app/login',
    '/user/getInfo',
    '/file/local',
    '/competitionArea',
  ].map((part) => paths.findIndex((path) => path.includes(part)))
  // Equal to its own sorted copy means already in order: 2, 3, 5, 8 passes, 3, 2, 5, 8 does not.
  // The comparator matters, as the default sort compares text and puts 10 before 9.
  expect([signedIn, user, avatar, area]).toEqual(
    [signedIn, user, avatar, area].sort((a, b) => a - b),
  )
  const [lookup] = await service.arrivals('/user/getAccountByLoginNameAndPassword/open')
  // The whole body is compared, and the password in it must not be the text that was typed.
  expect(lookup.body).toEqual({ loginName: '13800000001', password: 'ZlBZXmc29E5rFubYY07F4A==' })
})

test('a single account signs in without a tap, a refused one can try again', async ({
  page,
  service,
}) => {
  await signIn(page)

  await signOut(page)
  await fillIn(page, '13800000004')
  await expect(page.getByText('账号已停用')).toBeVisible()
  await page.getByRole('button', { name: '点击进入' }).click()
  // Three in all: the one from signIn, the refused one that went out without a tap, and the second
  // try.
  await expect.poll(async () => (await service.arrivals('/auth/app/login')).length).toBe(3)
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
})

test('a first password is set with an SMS code', async ({ page, service }) => {
  await acceptTerms(page)
  await fillIn(page, '13800000003')
  await expect(page.getByText('修改密码')).toBeVisible()

  // Installed before the button starts its countdown, so that the minute can be run through
  // without waiting.
  await page.clock.install()
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect.poll(() => service.smsCode('13800000003')).toBeTruthy()
  await page.clock.runFor(1000)
  await expect(page.getByRole('button', { name: '59' })).toBeDisabled()
  // With the second above this makes 60, when the button must offer a new code.
  await page.clock.runFor(59_000)
  await expect(page.getByRole('button', { name: '获取验证码' })).toBeEnabled()

  const submit = page.getByRole('button', { name: '提交' })
  await page.getByLabel('新密码', { exact: true }).fill('abacus1')
  await page.getByLabel('再次输入新密码').fill('abacus2')
  // Two things are wrong at once, a code of five digits and passwords that differ. The length is
  // reported first, the passwords after the code is right.
  await page.getByLabel('验证码', { exact: true }).fill('12345')
  await submit.click()
  await expect(page.getByText('长度为6个字符')).toBeVisible()
  await page
    .getByLabel('验证码', { exact: true })
    .fill((await service.smsCode('13800000003')) ?? '')
  await submit.click()
  await expect(page.getByText('两次密码输入不一致')).toBeVisible()
  // Neither of the two attempts may have reached the server.
  expect(await service.arrivals('/tqaUser/changeInitialPassword')).toEqual([])

  await page.getByLabel('再次输入新密码').fill('abacus1')
  await submit.click()
  await page.waitForURL(/competition\/index/)
})

test('a half-failed sign-in never enters as another account', async ({ page, service }) => {
  await acceptTerms(page)
  await fillIn(page, '13800000001')
  // Set after the accounts were found, so the first one passes its login and fails on a later
  // request.
  await service.disturb({
    path: '/competitionArea',
    times: 1,
    envelope: { code: '9', msg: '稍后再试' },
  })
  const cards = page.getByRole('button', { name: '点击进入' })
  await cards.first().click()
  await expect(page.getByText('稍后再试')).toBeVisible()

  await cards.last().click()
  await page.waitForURL(/competition\/info/)
  const signIns = await service.arrivals('/auth/app/login')
  expect(signIns.map(({ body }) => (body as { loginName: string }).loginName)).toEqual([
    'HT1001',
    'QH1002',
  ])
  // The first account has to be signed out once, or its sign-in would live on beside the second.
  expect(await service.arrivals('/auth/logout')).toHaveLength(1)
  const { userInfo } = await stored(page)
  // The last of these requests belongs to the second card. Its user must match the stored one,
  // which shows that token and user are of the same account.
  const [{ user }] = (await service.arrivals('/competitionArea')).slice(-1)
  expect((userInfo as { id: unknown }).id).toEqual(user)
})

test('a remembered password signs in, and is shown to nobody', async ({ page }) => {
  await signIn(page)
  await signOut(page)
  const password = page.getByLabel('密码', { exact: true })
  const eye = page.getByRole('button', { name: '显示明文' })
  const choose = async () => {
    await page.getByRole('button', { name: '登录记录' }).click()
    await page.getByRole('button', { name: '13800000002', exact: true }).click()
  }

  // What a person typed may be shown, so the field is in plain text when the remembered password
  // replaces it. That choice has to turn it back into dots.
  await password.pressSequentially('my own')
  await eye.click()
  await expect(password).toHaveAttribute('type', 'text')
  await choose()
  await expect(password).toHaveValue('123456')
  await expect(password).toHaveAttribute('type', 'password')
  await expect(eye).toBeHidden()
  await password.press('End')
  // Changing one character does not make the password the person's own: 12345 would still give
  // most of it away.
  await password.press('Backspace')
  await expect(eye).toBeHidden()

  await password.press('ControlOrMeta+a')
  // Once the field is empty there is nothing left to protect, and the button returns.
  await password.press('Delete')
  await expect(eye).toBeVisible()
  // Undo brings back the rest of the remembered password, so the button has to go again.
  await password.press('ControlOrMeta+z')
  await expect(password).toHaveValue('12345')
  await expect(eye).toBeHidden()

  // Chosen once more, because the undo left 12345, which lacks the last digit.
  await choose()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.waitForURL(/competition\/info/)
})
