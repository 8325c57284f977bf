/*
 * Takes the student's practice menu through the full app: a drill is opened, set up in its form,
 * fetched from the drills service, played and left again. The tests compare what the form shows
 * with what the service was asked for, and work out the right answers from the service's own
 * reply. Delays and replaced replies are arranged beforehand, to see that a late or different
 * answer from the server leaves the screen in order.
 */
import type { Page } from '@playwright/test'
import { practiceCards } from '../src/views/student/abacusApplication/cards'
import { button, write } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'
import { openDrill } from './setUpDrill'

test.use({ frontEnd: 'student' })

const sideMenu = (page: Page) => page.getByRole('navigation')
const busy = (page: Page) => page.getByRole('status', { name: '加载中' })

test('a drill is set up, played to its end, and found as it was left', async ({
  page,
  service,
}) => {
  // Every answer is shown for a moment.
  test.slow()
  await openDrill(page, '加减综合')
  await button(page, '练习').click()
  // Waits from before the click, since the reply may come at once.
  const reply = page.waitForResponse('**/student/addSubtract/comprehensive')
  await button(page, '开始').click()
  const { data } = await (await reply).json()
  const [{ body }] = await service.arrivals('/student/addSubtract/comprehensive', '/drills')
  // `several` has twelve places, one for each number box of the form; the 2 in the second place is
  // the same one that the box must show again after the drill.
  expect(body).toMatchObject({ number: 15, several: [0, 2, ...Array(10).fill(0)] })

  await expect(page.getByText('加减综合 · 均匀题型 · 看珠算')).toBeVisible()
  await expect(sideMenu(page)).toBeHidden()
  // The rows of a question are signed numbers in text, so adding them up gives the answer that the
  // drill expects.
  const sums = (data.process as { list: string[] }[]).map(({ list }) =>
    String(list.reduce((sum, row) => sum + Number(row), 0)),
  )
  expect(sums).toHaveLength(15)
  // One wrong answer and fourteen right ones make 14 / 15, shown as 93%. The replay then asks for
  // that one question alone, and once it is right there is nothing left to do again.
  await write(page, '0')
  for (const sum of sums.slice(1)) await write(page, sum)
  await expect(page.getByText('做对 14 题，做错 1题，正确率：93%')).toBeVisible()

  await button(page, '错题重做').click()
  await write(page, sums[0])
  await expect(page.getByText('你太优秀了！')).toBeVisible()
  await expect(button(page, '错题重做')).toBeHidden()

  await button(page, '返回').click()
  await button(page, '确定').click()
  await expect(page.getByRole('spinbutton')).toHaveCount(12)
  await expect(page.getByRole('spinbutton').nth(1)).toHaveValue('2')
  await expect(sideMenu(page)).toBeVisible()
})

test('what can’t be asked for sends no request, and leaves the dialog open', async ({
  page,
  service,
}) => {
  await openDrill(page, '加减综合')
  await button(page, '扩位提速').click()
  await page.getByRole('radio', { name: '定数循环' }).click()
  await button(page, '练习').click()
  await button(page, '开始').click()
  await expect(page.getByText('数组不能为空')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeVisible()
  expect(await service.arrivals('/student/addSubtract', '/drills')).toEqual([])

  await button(page, '关闭').click()
  const numbers = page.getByPlaceholder('可输入任意一组数')
  // Typed key by key, so that each one passes the field's filter: the wide comma turns into a
  // plain one and the letter goes. The empty place between two commas stays in the field, but is
  // left out of the request, which has 12,34,5.
  await numbers.pressSequentially('12，3a4,,5')
  await expect(numbers).toHaveValue('12,34,,5')
  await button(page, '练习').click()
  await button(page, '开始').click()
  await expect(page.getByText('加减综合 · 扩位提速 · 看珠算')).toBeVisible()
  const [{ body }] = await service.arrivals('/student/addSubtract/fixedLoop', '/drills')
  expect(body).toMatchObject({ num_array: '12,34,5' })
})

test('a practice does not start once its screen is left', async ({ page, service }) => {
  await openDrill(page, '加减综合')
  // Holds the questions back long enough to leave the screen while they are on their way. After
  // they have come, half a second is given to a drill that might still open; the side menu, which
  // is hidden during play, must stay in sight.
  await service.disturb({ path: '/student/addSubtract', delay: 1500 }, '/drills')
  await button(page, '练习').click()
  const reply = page.waitForResponse('**/student/addSubtract/comprehensive')
  await button(page, '开始').click()
  await expect(busy(page)).toBeVisible()
  await page.goBack()
  await expect(button(page, '例题讲解')).toBeVisible()
  await expect(busy(page)).toBeHidden()

  await reply
  await page.waitForTimeout(500)
  await expect(sideMenu(page)).toBeVisible()
  await button(page, '例题讲解').click()
  await expect(page.getByRole('heading', { name: '例题讲解' })).toBeVisible()
})

test('the practice menu has two pages, and is fetched anew on each return', async ({
  page,
  service,
}) => {
  await openDrill(page, '加减综合')
  await page.getByRole('main').getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('1 / 2')).toBeVisible()
  await expect(button(page, '影像连连看')).toBeVisible()
  // One request was made on the way to the drill and one on the way back.
  expect(await service.arrivals('/student/modular/list', '/school')).toHaveLength(2)

  await button(page, '下一页').click()
  const cards = page.getByRole('main').getByRole('button', { name: /^(?!上一页|下一页)/ })
  // Cards with the same top edge form a row. The second page has a row of five and one of all
  // cards but fifteen, which leaves ten for the first page.
  const places = await cards.evaluateAll((all) => all.map((card) => card.getBoundingClientRect().y))
  const rows = [...new Set(places)].map((y) => places.filter((other) => other === y).length)
  expect(rows).toEqual([5, practiceCards.length - 15])

  // The next fetch names one entry, and that one is not to be shown. Going into a drill and back
  // brings the fetch about, after which just the cards marked `isAlwaysShown` are left, and they
  // fit on one page.
  const list = [{ name: '时钟', is_show: 0 }]
  await service.disturb(
    { path: '/student/modular', times: 1, envelope: { code: 0, data: { list } } },
    '/school',
  )
  await button(page, '加减综合').click()
  await page.getByRole('main').getByRole('button', { name: '返回' }).click()
  await expect(cards).toHaveCount(practiceCards.filter((card) => card.isAlwaysShown).length)
  await expect(page.getByText('1 / 1')).toBeVisible()
})

test('a chain keeps within its limits, and is played as it was set', async ({ page }) => {
  await signInAtSchool(page, 's1001')
  await button(page, '珠算应用').click()
  await button(page, '打百子').click()
  await button(page, '看打').click()
  await button(page, '先奇后偶').click()
  await button(page, '减法').click()
  const row = (name: string) => page.getByRole('group', { name, exact: true }).first()
  const value = (name: string) => row(name).getByRole('spinbutton')
  // The end moves along with the start, to 105. For subtraction the base is the sum of the chain,
  // 101 + 102 + 103 + 104 + 105 = 515, and can't go lower; for addition it is 0.
  await row('百子开始数').getByRole('button', { name: '+100' }).click()
  await expect(value('百子开始数')).toHaveValue('101')
  await expect(value('百子终止数')).toHaveValue('105')
  await expect(value('基础数')).toHaveValue('515')
  await expect(row('基础数').getByRole('button', { name: '-100' })).toBeDisabled()
  await button(page, '加法').click()
  await expect(value('基础数')).toHaveValue('0')
  await button(page, '减法').click()
  await expect(value('基础数')).toHaveValue('515')

  await button(page, '开始').click()
  // Odd numbers come first, then the even ones. Taken from 515 they leave exactly 0, the answer
  // written below.
  for (const shown of ['515', '-101', '-103', '-105', '-102', '-104']) {
    await expect(page.getByText(shown, { exact: true })).toBeVisible()
  }
  await write(page, '0')
  await expect(page.getByText('做对 1 题')).toBeVisible()
  await button(page, '返回').click()
  await button(page, '确定').click()
  await expect(value('百子终止数')).toHaveValue('105')
})

test('two sums at once are set up with buttons alone', async ({ page }) => {
  await openDrill(page, '一脑双算')
  const row = (name: string) => page.getByRole('group', { name, exact: true })
  const lengths = row('最小位').getByRole('spinbutton')
  for (let time = 0; time < 3; time++) await row('最小位').getByLabel('加').first().click()
  await expect(lengths.nth(1)).toHaveValue('4')
  await row('小数点').getByLabel('减').click()
  await expect(row('小数点')).toContainText('2')
  // The 91 after -10 shows that +100 had led to 101. From 91 another -100 would fall below zero,
  // so the value stops at 1.
  await row('笔数').getByRole('button', { name: '+100' }).click()
  await row('笔数').getByRole('button', { name: '-10', exact: true }).click()
  await expect(row('笔数').getByRole('spinbutton')).toHaveValue('91')
  await row('笔数').getByRole('button', { name: '-100' }).click()
  await expect(row('笔数').getByRole('spinbutton')).toHaveValue('1')
  await button(page, '开始').click()
  // Each of the two sums takes an answer of its own, and both are counted as wrong.
  await write(page, '0')
  await write(page, '0')
  await expect(page.getByText('做错 2题')).toBeVisible()
})
