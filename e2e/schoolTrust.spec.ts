/*
 * Walks through the screens of both front ends while the school's answers are filled with markup
 * and broken records, then checks that no secret stays in the console or on the device. The first
 * two journeys call distrust before the sign-in; it rewrites answers on their way to the page
 * through spoil and collects errors in a list that is read at the end. The last journey runs once
 * for each front end with plain answers, and compares what noteSecrets heard with what keptBy
 * finds.
 */
import type { Page } from '@playwright/test'
import { isPlainObject, mapValues } from 'es-toolkit'
import { button } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'
import { keptBy, noteSecrets } from './secrets'

/**
 * Shows in three ways that text was taken for code: the opening quote and bracket would end an
 * attribute, the failing image would change the page's title, and the braces would read 42 in a
 * compiled template. Rendered as plain text it stays whole, which is why the tests can search for
 * it.
 */
const MARKUP = `"><img src="nowhere" onerror="document.title = 'taken'"><b>{{ 7 * 6 }}</b>`

/** Turns every text into markup, and begins every list of records with broken ones. */
function spoil(value: unknown): unknown {
  // Numbers, booleans and null pass through unchanged, so ids and counts still work.
  if (typeof value === 'string') return MARKUP
  if (isPlainObject(value)) return mapValues(value, spoil)
  if (!Array.isArray(value)) return value
  const spoilt = value.map(spoil)
  // The first member decides whether this is a list of records. [{ id: 1, name: 'a' }] becomes
  // [null, {}, { id: null, name: null }, { id: 1, name: MARKUP }]; a list of strings gets no extra
  // members, and an empty list stays empty.
  return isPlainObject(spoilt[0]) ? [null, {}, mapValues(spoilt[0], () => null), ...spoilt] : spoilt
}

/** Only the sign-in is as it should be. Resolves with the list of the page's errors. */
async function distrust(page: Page) {
  const errors: string[] = []
  page.on('console', (message) => {
    // Other console messages are ignored; these two names point to code that tripped over a value
    // of the wrong shape.
    if (/TypeError|RangeError/.test(message.text())) errors.push(message.text())
  })
  await page.route('**/school/**', async (route) => {
    const response = await route.fetch()
    // Answers to the sign-in and those that are not JSON, such as pictures, are passed on as they
    // came.
    const isSpoilt =
      !response.url().includes('/login/') && response.headers()['content-type']?.includes('json')
    if (!isSpoilt) return route.fulfill({ response })
    // The envelope keeps its code and message, so the page takes the answer for a success and goes
    // on to use the spoilt data.
    const { data, ...envelope } = await response.json()
    await route.fulfill({ response, json: { ...envelope, data: spoil(data) } })
  })
  // The list goes on filling after the return, so callers must look at it when the journey is
  // over.
  return errors
}

test.describe('a student', () => {
  test.use({ frontEnd: 'student' })

  test('sees every screen, whatever the server sends', async ({ page }) => {
    const errors = await distrust(page)
    await signInAtSchool(page, 's1001')
    const screen = page.getByRole('main')
    const open = (name: string) => page.goto(`/#/student/${name}`)

    await expect(page.getByRole('article').filter({ hasText: MARKUP })).not.toHaveCount(0)
    // The broken records stand at the beginning of each list, so the last button belongs to a
    // record that still has its numbers.
    await button(screen, '开始做题').last().click()
    await expect(page.getByRole('article').filter({ hasText: /共[1-9]\d*题/ })).not.toHaveCount(0)
    await button(screen, '开始做题').last().click()
    await expect(page.getByText('未知异常')).toBeVisible()

    await open('pastWork')
    const done = page.getByRole('row').filter({ hasText: '已完成' })
    await button(done.first(), '查看').click()
    await expect(page.getByText(`老师评语：${MARKUP}`)).toBeVisible()
    // The counts are numbers, which spoil leaves alone, so they must show as digits even here.
    await expect(page.getByText(/共 \d+ 题，做对 \d+ 题/)).toBeVisible()
    await button(page, '查看错题').click()
    await button(page, '显示所有题目').click()
    await page.locator('.question-card').first().click()
    await expect(page.locator('p.answer')).toContainText('我的答案：')

    await open('oneLessonOnePractice')
    await button(screen, MARKUP).first().click()
    await expect(page.getByRole('heading', { name: MARKUP })).toBeVisible()
    await open('abacusApplication')
    await expect(button(screen, '口诀训练')).toBeVisible()
    await open('set')
    await expect(screen.getByText(`${MARKUP}，你好！`)).toBeVisible()
    await open('personal')
    await expect(page.locator('.diploma img')).toHaveCount(12)

    expect(errors).toEqual([])
    // The title would contain this word if the image's error handler had run on the last document.
    expect(await page.title()).not.toContain('taken')
  })
})

test.describe('a teacher', () => {
  test.use({ frontEnd: 'teacher' })

  test('sees every screen, whatever the server sends', async ({ page }) => {
    const errors = await distrust(page)
    await signInAtSchool(page, 't01')
    // Another page: to the one that is open, a changed address is the back key.
    const open = (name: string) => page.goto(`/?${name}#/teacher/${name}`)
    // Keeps to rows that show the text, so first() and last() do not pick a header.
    const rows = page.getByRole('row').filter({ hasText: MARKUP })
    const questions = page.locator('.question-card')

    await button(page.getByRole('article').last(), '查看作业').click()
    await button(page, '查看题目').click()
    await expect(questions).not.toHaveCount(0)
    await button(page, '返回').click()
    await button(rows.last(), '已评').click()
    await page.getByRole('tab', { name: '全部题目' }).click()
    await expect(questions).not.toHaveCount(0)

    await open('chakanxuesheng')
    await button(rows.first(), '查看').click()
    // A locator is resolved at each click, so the same line can act on the rows that the first
    // click brought up.
    await button(rows.first(), '查看').click()
    await expect(page.getByRole('heading', { name: MARKUP }).first()).toBeVisible()
    await open('chakanzuoye')
    await expect(rows).not.toHaveCount(0)
    await open('banjiguanli')
    await button(page.getByRole('article').last(), '管理').click()
    await expect(page.getByRole('article').filter({ hasText: MARKUP })).not.toHaveCount(0)
    await open('rewardManage')
    await expect(page.locator('.diploma img')).not.toHaveCount(0)
    await open('set')
    await expect(page.getByRole('heading', { name: `${MARKUP}老师` })).toBeVisible()

    await open('publishWork')
    // The teacher's own input is markup too, not just what the server sends.
    await page.getByLabel('作业标题').fill(MARKUP)
    await page.getByText('请选择班级').click()
    await page.getByRole('option', { name: MARKUP }).first().click()
    await page.getByRole('checkbox', { name: '全选' }).click()
    await button(page, '下一步').click()
    await button(page, '自选').click()
    const task = page.getByRole('article').filter({ hasText: MARKUP }).first()
    await button(task, MARKUP).click()
    await button(task, '添加作业').click()
    await button(page, '下一步').click()
    // The journey is expected to end in this message, not in an exception.
    await expect(page.getByText('无效参数')).toBeVisible()

    expect(errors).toEqual([])
    expect(await page.title()).not.toContain('taken')
  })
})

// as const keeps the names as literal types, which the frontEnd option can accept; plain strings
// would be too wide.
for (const [frontEnd, account] of [
  ['student', 's1001'],
  ['teacher', 't01'],
] as const) {
  test.describe(`the ${frontEnd} app`, () => {
    test.use({ frontEnd })

    test('leaves no secret behind', async ({ page, context, service }) => {
      const lines: string[] = []
      context.on('console', (message) => lines.push(message.text()))
      // Both listeners are in place before the sign-in, because the first tokens travel with it.
      const secrets = noteSecrets(context, 'open-sesame')
      await signInAtSchool(page, account)
      await button(page, '设置').click()
      await button(page, '修改密码').click()
      const fields = page.getByRole('dialog').getByRole('textbox')
      // entries() pairs each text with its place: the current password goes into field 0, the new
      // one into fields 1 and 2.
      for (const [place, text] of ['123456', 'open-sesame', 'open-sesame'].entries()) {
        await fields.nth(place).fill(text)
      }
      // One failure comes first, so that whatever the app logs about an error is searched as well;
      // the second click then succeeds.
      await service.disturb({ path: '/', times: 1, status: 500 }, '/school')
      await button(page, '更改密码').click()
      await expect(page.locator('.el-message')).toBeVisible()
      await button(page, '更改密码').click()
      await expect(page.getByRole('dialog')).toBeHidden()
      const kept = await keptBy(page)

      // The set starts with the new password alone. At least two more entries prove that the
      // listener heard something, without which the loop below would show little.
      expect(secrets.size).toBeGreaterThan(2)
      for (const secret of secrets) expect(lines.join('\n') + kept).not.toContain(secret)
    })
  })
}
