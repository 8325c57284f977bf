/*
 * Covers the settings screen: saving choices and a password, copying the diagnostic text and
 * changing the server. diagnosticText gathers the copied slices into one string, which two tests
 * search for secrets and for questions. Most checks pair the screen with the stored state or with
 * the requests that reached a service.
 */
import type { Page } from '@playwright/test'
import { arrive, expect, test } from './contestDay'
import { signIn, signOut, stored } from './fixtures'

test('settings are saved, and the password fields emptied', async ({ page, service }) => {
  await signIn(page)
  await page.getByRole('button', { name: '个人设置' }).click()
  const password = page.getByLabel('新密码')
  // A button bears the same label, so the role is needed to find the field.
  const again = page.getByRole('textbox', { name: '确认' })

  await password.fill('abacus1')
  await again.fill('abacus2')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('两次密码输入不一致')).toBeVisible()
  // Passwords that differ are stopped in the page, before anything is sent.
  expect(await service.arrivals('/tqaUser/updateSetting')).toEqual([])

  await again.fill('abacus1')
  // Picking a keyboard layout saves at once, without the confirm button, and must leave both
  // password fields empty.
  await page.getByRole('button', { name: '小键盘' }).click()
  await expect(page.getByText('已设置')).toBeVisible()
  await expect(password).toHaveValue('')
  await expect(again).toHaveValue('')
  await page.getByRole('button', { name: '简体中文' }).click()
  // One request for the layout and one for the language; the refused passwords added none. Polled,
  // as the second may still be under way.
  await expect.poll(async () => (await service.arrivals('/tqaUser/updateSetting')).length).toBe(2)
  expect((await stored(page)).userInfo).toMatchObject({ keyboardLayout: 2, language: 'zh_CN' })

  await signOut(page)
  expect((await stored(page)).token).toBe('')
  await page.getByRole('button', { name: '登录记录' }).click()
  // The remembered entry must still sign in after the changes, without any typing.
  await page.getByRole('button', { name: '13800000002', exact: true }).click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.waitForURL(/competition\/info/)
})

/** All slices of the diagnostic text. The state goes on between two: together they are no record. */
async function diagnosticText(page: Page) {
  // Without these permissions the page could not read back what the button has copied.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.getByRole('button', { name: '个人设置' }).click()
  let text = ''
  // Each press copies the next slice. The message containing "over" marks the end, and the loop
  // stops before it would add the clipboard once more.
  for (;;) {
    await page.getByRole('button', { name: '复制日志' }).click()
    const note = page.locator('.el-message').last()
    await expect(note).toContainText('copied: ')
    if ((await note.textContent())?.includes('over')) break
    text += await page.evaluate(() => navigator.clipboard.readText())
  }
  // Proves that state was copied at all; an empty text would pass every check for absence.
  expect(text).toContain('"competitionStatus"')
  return text
}

test('the diagnostic text tells no secret', async ({ page }) => {
  await signIn(page)
  // Looks for the quoted key names, so a field counts as told even if its value is empty.
  expect(await diagnosticText(page)).not.toMatch(
    /"(token|password|accountList|cosCredentials|device_code|uuid|AC)"/,
  )
})

test('nobody reads the paper in the diagnostic text before it begins', async ({
  page,
  contest,
}) => {
  await contest.start({ pattern: 2, questions: 9, modes: ['listenheartcal'] })
  await contest.change({ stage: 'CHECKING' })
  await arrive(page)
  const numbers = /"list":\[/
  // The paper must already lie on the device, or its absence from the text would prove nothing.
  await expect.poll(async () => JSON.stringify(await stored(page))).toMatch(numbers)
  await expect(page.getByRole('button', { name: '个人设置' })).toBeVisible()
  await page.clock.resume()

  const text = await diagnosticText(page)
  expect(text).not.toMatch(numbers)
  expect(text).not.toContain('"questionId"')
})

test('another server takes over, the terms pages stay', async ({ page, service, otherService }) => {
  await signIn(page)
  await signOut(page)
  await page.getByRole('button', { name: '选择服务器' }).click()
  const reloaded = page.waitForEvent('load')
  await page.getByText('赛场局域网').click()
  await page.keyboard.press('Escape')
  await reloaded

  expect((await stored(page)).domain).toBe(otherService.url)
  await page.getByLabel('账号').fill('13800000002')
  await page.getByLabel('密码', { exact: true }).fill('123456')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.waitForURL(/competition\/info/)
  // The sign-in has to reach the chosen server, while the terms page below still comes from the
  // first one.
  expect(await otherService.arrivals('/auth/app/login')).toHaveLength(1)
  expect((await stored(page)).token).not.toBe('')

  await page.getByRole('button', { name: '个人设置' }).click()
  const opened = page.waitForEvent('popup')
  await page.getByRole('button', { name: '儿童隐私政策' }).click()
  await (await opened).waitForURL(`${service.url}/packages/childPrivacy.html`)
})
