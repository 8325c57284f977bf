/*
 * Drives the student front end through the division drill, from the settings form to the result
 * screen and back. The first test follows real questions: the form's choices must turn up in the
 * request body, the questions in the reply must obey them, and the form must still hold them
 * afterwards. The other two replace the reply through service.disturb before the drill opens, so
 * that remainder and rounding can be checked on known numbers.
 */
import type { Page } from '@playwright/test'
import { button, write } from './fingers'
import { expect, test } from './fixtures'
import { openDrill } from './setUpDrill'

test.use({ frontEnd: 'student' })

const row = (page: Page, name: string) => page.getByRole('group', { name, exact: true })

interface Division {
  dividend: string
  divisor: string
  quotient: string
}

test('divisions come as they were set, and the form stays as it was', async ({ page, service }) => {
  // Every answer is shown for a moment.
  test.slow()
  await openDrill(page, '除算训练')
  await button(page, '1位数除').click()
  await page.getByRole('radio', { name: '模式二' }).click()
  const divisors = row(page, '选择除数')
  // 5 is pressed before 3 on purpose: the request below lists the divisors as pressed, [1, 5, 3],
  // while the form at the end shows them in row order, 1, 3, 5.
  for (const name of ['全选', '5', '3']) {
    await divisors.getByRole('checkbox', { name, exact: true }).click()
  }
  await row(page, '商').getByLabel('加').click()
  await page.getByRole('radio', { name: '不含“0”' }).click()

  await button(page, '竞技').click()
  // The wait is set up before the press and awaited after it; begun later, it could miss a quick
  // reply.
  const reply = page.waitForResponse('**/student/division/one_digit_division')
  await button(page, '开始').click()
  const { data } = await (await reply).json()
  const [{ body }] = await service.arrivals('/student/division/one_digit_division', '/drills')
  expect(body).toMatchObject({
    model: 2,
    bcs_count: 3,
    quotient: 3,
    cs_list: [1, 5, 3],
    question_count: 15,
    options: { no_zero: 1, zero: 0 },
  })
  const divisions = data.top_ic as Division[]
  expect(divisions).toHaveLength(15)
  for (const { divisor, quotient } of divisions) {
    // "5 134" passes; "5 104" fails for its zero, "5 34" for having two digits, and "7 134" for a
    // divisor that was not chosen.
    expect(`${divisor} ${quotient}`).toMatch(/^[135] [1-9]{3}$/)
  }

  await expect(page.getByText('除算训练 · 1位数除 · 看珠算')).toBeVisible()
  // The answers come from the reply itself, in its order, so the run has no mistakes and offers no
  // repeat of wrong ones.
  for (const { quotient } of divisions) await write(page, quotient)
  await expect(button(page, '重做一次')).toBeVisible()
  await expect(button(page, '错题重做')).toBeHidden()

  await button(page, '返回').click()
  await button(page, '确定').click()
  await expect(button(page, '1位数除')).toHaveAttribute('aria-pressed', 'true')
  await expect(divisors.getByRole('checkbox', { checked: true })).toHaveText(['1', '3', '5'])
  await expect(row(page, '商').getByRole('spinbutton')).toHaveValue('3')
})

test('what is left over is asked for, in rows and in a line', async ({ page, service }) => {
  // 7 × 8 = 56 and 59 - 56 = 3, so the only answer to write is 3.
  const item = { dividend: '59', divisor: '7', quotient: '8', remainder: '3', lines: ['59', '-56'] }
  await service.disturb(
    { path: '/student/division', envelope: { code: 0, data: { top_ic: [item] } } },
    '/drills',
  )
  await openDrill(page, '除算训练')
  await button(page, '错位相减').click()
  for (const [mode, ...shown] of [
    ['马拉松', '59÷7=8......( )'],
    ['闪电算', '59', '-56'],
  ]) {
    // One press in each round is enough because the form keeps its mode: the second round steps
    // back from 马拉松 to 闪电算.
    await button(page, '上一个模式').click()
    await button(page, '练习').click()
    await button(page, '开始').click()
    await expect(page.getByText(`除算训练 · 错位相减 · ${mode}`)).toBeVisible()
    for (const text of shown) await expect(page.getByText(text, { exact: true })).toBeVisible()
    await write(page, '3')
    await expect(button(page, '重做一次')).toBeVisible()
    await expect(button(page, '错题重做')).toBeHidden()
    await button(page, '返回').click()
    await button(page, '确定').click()
  }
})

test('who rounds as the screen says is right, and the result says why another answer is not', async ({
  page,
  service,
}) => {
  // 799 ÷ 6 = 133.166…, which is 133 as a whole number. 133.17 is rounded properly to two places,
  // yet wrong here.
  const item = { dividend: '799', divisor: '6', quotient: '133', answer_str: '133' }
  await service.disturb(
    { path: '/student/division', envelope: { code: 0, data: { top_ic: [item, item] } } },
    '/drills',
  )
  await openDrill(page, '除算训练')
  await button(page, '除算综合').click()
  for (let press = 0; press < 3; press++) await button(page, '上一个模式').click()
  await button(page, '练习').click()
  await button(page, '开始').click()
  await expect(page.getByText('除算训练 · 除算综合 · 听心算')).toBeVisible()
  for (const answer of ['133', '133.17']) {
    await expect(page.getByText('保留整数')).toBeVisible()
    await write(page, answer)
  }
  await expect(page.getByText('正确', { exact: true })).toHaveCount(1)
  await page.getByText('错误', { exact: true }).click()
  await expect(page.getByText('我的答案：133.17 保留整数')).toBeVisible()
})
