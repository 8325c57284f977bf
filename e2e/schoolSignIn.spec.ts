/*
 * Drives the student and the teacher front end in a browser, from the login form to the first
 * screen and out again, along with the terms, the update notice and faults of the server. Each
 * group names its front end, and the fixtures supply the page and the service. The service lists
 * the requests that arrived and can be told to answer some of them badly. The tests compare what
 * the screen shows with what was sent, so a fault or an offer has to be set up before the step
 * that meets it.
 */
import { devices, type Page } from '@playwright/test'
import { acceptTerms, expect, fillIn, signInAtSchool, test } from './fixtures'

const terms = (page: Page) => page.getByRole('dialog', { name: '用户信息保护及隐私政策' })
const box = (page: Page) => page.getByRole('checkbox', { name: '我已阅读并同意' })

test.describe('a student', () => {
  test.use({ frontEnd: 'student' })

  test('signs in once, with what was typed, and stays signed in', async ({ page, service }) => {
    // Asks the service afresh at each call, because more requests arrive between the two checks
    // below.
    const calls = async () =>
      (await service.arrivals('/student', '/school')).map(({ path }) => path)
    await acceptTerms(page)
    // The spaces around both values are deliberate: the fields must read s1001 and 123456
    // afterwards. The box is not ticked yet, so this attempt ends in a message.
    await fillIn(page, ' s1001 ', '123456 ')
    await expect(page.getByText('请先阅读并同意协议')).toBeVisible()
    await expect(page.getByLabel('账号')).toHaveValue('s1001')
    await expect(page.getByLabel('密码', { exact: true })).toHaveValue('123456')

    await page.getByRole('link', { name: '《隐私权政策》' }).click()
    // Agreeing in the dialog closes it but must not tick the box, and no login request may have
    // gone out so far.
    await terms(page).getByRole('button', { name: '同意', exact: true }).click()
    await expect(terms(page)).toBeHidden()
    await expect(box(page)).not.toBeChecked()
    expect((await calls()).filter((path) => path.includes('/login'))).toEqual([])

    await page.getByText('我已阅读并同意').click()
    // Two quick clicks must still lead to one login request, which is counted below.
    await page.getByRole('button', { name: '登录', exact: true }).dblclick()
    await expect(page).toHaveURL(/#\/student\/myWork$/)
    await expect(page.getByText('林小满')).toBeVisible()
    // Requests about upgrades are left out, so that they cannot disturb the order compared next.
    // After the first three, the order is left open.
    const sent = (await calls()).filter((path) => !path.includes('/upgrade/'))
    expect(sent.slice(0, 3)).toEqual([
      '/school/student/login/login',
      '/school/student/setting/getPersonal',
      '/school/student/user/getInfo',
    ])
    expect(sent.filter((path) => path.endsWith('/login/login'))).toHaveLength(1)
    expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('123456')

    await page.reload()
    await expect(page.getByText('林小满')).toBeVisible()
    await page.goto('/#/login')
    await expect(page).toHaveURL(/#\/student\/myWork$/)
  })

  test('signs in again at each start of the desktop shell, which offers the accounts', async ({
    page,
  }) => {
    // Runs before the page's own scripts at every load, so the reload below also finds the Node
    // version that marks the desktop shell.
    await page.addInitScript(() => {
      Object.assign(window, { global: { process: { versions: { node: '20.0.0' } } } })
    })
    await signInAtSchool(page, 's1001')
    await expect(page.getByText('林小满')).toBeVisible()
    await page.reload()
    await page.getByRole('button', { name: '登录记录' }).click()
    await page.getByRole('button', { name: 's1001', exact: true }).click()
    await expect(page.getByLabel('密码', { exact: true })).toHaveValue('123456')
    // Choosing a remembered account fills in the password, but consent to the terms has to be
    // given again.
    await expect(terms(page)).toBeHidden()
    await expect(box(page)).not.toBeChecked()
  })

  test('reads the terms beside the app, and comes back', async ({ page, service }) => {
    await page.goto('/')
    const link = terms(page).getByRole('link', { name: '隐私政策', exact: true })
    // The wait begins before the click, since a popup that opens at once would otherwise be
    // missed.
    const opened = page.waitForEvent('popup')
    await link.click()
    const beside = await opened
    await beside.waitForURL(`${service.url}/packages/privacy.html`)
    expect(await beside.evaluate(() => window.opener)).toBeNull()
    const closed = beside.waitForEvent('close')
    // The page is gone before the click has ended.
    await beside
      .getByRole('button', { name: '返回' })
      .click()
      .catch(() => {})
    await closed

    // A web view that shows one page alone.
    await page.evaluate(() => (window.open = () => null))
    // With window.open yielding null, the same link has to load the terms in the app's own page,
    // and the button there has to lead back to the form.
    await link.click()
    await page.waitForURL(`${service.url}/packages/privacy.html`)
    await page.getByRole('button', { name: '返回' }).click()
    await expect(page.getByLabel('账号')).toBeVisible()
  })

  test.describe('on an Android tablet', () => {
    // Just the user agent is borrowed from the device; its screen size and touch settings are not.
    test.use({ userAgent: devices['Galaxy Tab S4'].userAgent })

    test('hears of a new version', async ({ page, service, context }) => {
      const url = `${service.url}/packages/services.html`
      // Offered before the sign-in, so that the app, at 1.0.531, finds 1.0.600 when it asks.
      await service.offer({ android: { version: '1.0.600', url } })
      const notice = page.getByText('发现android新版！ 点击下载1.0.600')
      await signInAtSchool(page, 's1001')
      await page.getByRole('button', { name: '设置' }).click()
      await expect(page.getByText('当前版本 1.0.531 - 下载新版本 1.0.600')).toBeVisible()
      await expect(notice).toHaveCount(1)
      await page.locator('.el-message__closeBtn').click()
      await expect(notice).toBeHidden()

      // The download opens as a page of its own in the context, while the app stays on its
      // settings.
      const opened = context.waitForEvent('page')
      await page.getByRole('link', { name: '下载新版本' }).click()
      expect((await opened).url()).toBe(url)
      await expect(page).toHaveURL(/#\/student\/set$/)

      await page.reload()
      await expect(notice).toBeVisible()
      // After a reload the notice has no close button and must vanish by itself.
      await expect(page.locator('.el-message__closeBtn')).toHaveCount(0)
      await expect(notice).toBeHidden()
    })
  })
})

test.describe('a teacher', () => {
  test.use({ frontEnd: 'teacher' })

  test('whose sign-in stops half-way is let in by the next one alone', async ({
    page,
    service,
  }) => {
    // The failure lies in the envelope's code, not in the HTTP status, and times: 1 lets the next
    // request through.
    const envelope = { code: 7, data: null, msg: '用户信息暂时无法读取' }
    await service.disturb({ path: '/teacher/user/getInfo', times: 1, envelope }, '/school')
    await signInAtSchool(page, 't01')
    // Given a list, toHaveText also checks the number of elements: exactly one message may be on
    // the screen.
    await expect(page.locator('.el-message')).toHaveText([envelope.msg])
    // The login step had succeeded before getInfo failed. The reload shows that this half of a
    // sign-in does not let anybody in.
    await page.reload()
    await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()

    // Nobody stays outside for want of the school's record.
    await service.disturb({ path: '/teacher/setting/getPersonal', times: 1, envelope }, '/school')
    await page.getByText('我已阅读并同意').click()
    await fillIn(page, 't01')
    await expect(page.getByText('沈青老师')).toBeVisible()
    await page.getByRole('button', { name: '设置' }).click()
    await expect(page.getByText('400-000-0000')).toBeVisible()
  })

  test('leaves the tablet although the server is away', async ({ page, service }) => {
    await signInAtSchool(page, 't01')
    await page.getByRole('button', { name: '设置' }).click()
    // Set after the settings are open, so that the sign-out is what meets the 503.
    await service.disturb({ path: '/', status: 503 }, '/school')
    await page.getByRole('button', { name: '退出登录' }).click()
    await expect(page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
    // The request must still carry the teacher's identity, so the app may not forget the sign-in
    // before it tells the server.
    const told = await service.arrivals('/teacher/login/logout', '/school')
    expect(told.map(({ user }) => user)).toEqual(['t01'])
    await page.goBack()
    await expect(page.getByLabel('账号')).toBeVisible()
  })
})
