/*
 * Runs the teacher's certificate screen against a sandbox school: making, giving, paging and
 * deleting certificates, with slow or failing replies in between. The school fixture feeds the
 * world fixture, so a test can change the school object directly and see the effect on screen. The
 * first test also starts a student front end on the same world to see the certificate arrive.
 */
import type { Page } from '@playwright/test'
import { range } from 'es-toolkit'
import { clockText } from '../sandbox/school/dates'
import { createSchool, longId, type School } from '../sandbox/school/school'
import { createWorld } from '../sandbox/world'
import { box, button } from './fingers'
import { createService, expect, signInAtSchool, test as base } from './fixtures'

/** A school without certificates, seen by its teacher. */
const test = base.extend<{ school: School }>({
  school: async ({}, use) => use({ ...createSchool(Date.now, longId), rewards: [] }),
  world: async ({ school }, use) => use(createWorld({ school })),
})
test.use({ frontEnd: 'teacher' })

const tiles = (page: Page) => page.getByRole('article')

async function pickClass(page: Page, name: string) {
  await page.locator('.select-box').click()
  await page.getByRole('option', { name, exact: true }).click()
}

test('a certificate is made and given, and its student finds it', async ({
  page,
  browser,
  world,
}) => {
  await signInAtSchool(page, 't01')
  await button(page, '奖状管理').click()
  await button(page, '创建奖状').click()
  await page.getByLabel('奖项名称').fill(' 明日之星')
  // Pressed with the description still missing: the dialog must stay open with its title, since
  // only the other two fields are filled before the next press.
  await button(page, '创建').click()
  await expect(page.getByText('请输入获奖描述')).toBeVisible()
  await page.getByLabel('获奖描述').fill('在春季班荣获')
  await page.getByLabel('结束语').fill('特颁此证')
  await button(page, '创建').click()
  await expect(page.getByText('创建成功')).toBeVisible()
  await expect(tiles(page).locator('img')).toHaveCount(1)

  // Presses the button and waits for the message it brings. The newest match is taken because an
  // earlier message with the same words may still be on screen.
  const publish = async (told: string) => {
    await button(page, '发布').click()
    await expect(page.getByText(told).last()).toBeVisible()
  }
  await publish('请选勾选奖状')
  await box(page, '选择明日之星').click()
  // Ticking a certificate must not open its preview; a press on its name does that further down.
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await publish('请选择班级')
  await pickClass(page, '启蒙一班')
  await publish('请选勾选学生')
  await box(page, '林小满').click()
  await expect(box(page, '全选')).toHaveAttribute('aria-checked', 'mixed')
  await publish('颁发成功')
  // The next message has the same words as the first one, so the old ones must be gone before it
  // can prove anything. It shows that giving clears the chosen certificate, while the student
  // stays ticked.
  await expect(page.locator('.el-message')).toHaveCount(0)
  await publish('请选勾选奖状')
  await expect(box(page, '林小满')).toBeChecked()

  await button(page, '明日之星').click()
  await page.getByRole('dialog').getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  const studentApp = await createService({ frontEnd: 'student', world })
  // A page made from the browser gets its own context, so the student's sign-in does not touch the
  // teacher's.
  const student = await browser.newPage({ baseURL: studentApp.url })
  await signInAtSchool(student, 's1001')
  await student.getByRole('navigation').getByRole('button', { name: '林小满' }).click()
  await expect(button(student, '明日之星').locator('img')).toBeVisible()
  await student.close()
  await studentApp.stop()
})

test('no students stand below the name of a class whose own could not be loaded', async ({
  page,
  service,
  school,
}) => {
  const [{ teacher }] = school.classes
  school.classes.push({ id: school.nextId(), name: '乙班', teacher, students: [] })
  await signInAtSchool(page, 't01')
  await button(page, '奖状管理').click()
  await pickClass(page, '启蒙一班')
  await box(page, '全选').click()
  await expect(box(page, '林小满')).toBeChecked()
  const envelope = { code: 7, data: null, msg: '' }
  await service.disturb({ path: '/teacher/classes/detail', envelope }, '/school')
  await pickClass(page, '乙班')
  await expect(page.getByRole('status').filter({ hasText: '获取学生列表' })).toBeVisible()
  // The school has no certificates, so a checkbox here could only belong to students left over
  // from the first class.
  await expect(page.getByRole('checkbox')).toHaveCount(0)

  await service.endFaults()
  school.classes[1].students.push(...school.classes[0].students)
  // Nothing is pressed after the fault ends: the app has to ask for the class again by itself.
  await expect(box(page, '林小满')).toBeVisible()
})

test('when the last page is empty, the one before it shows', async ({ page, school }) => {
  const [{ teacher }] = school.classes
  // A page holds 12, so 第13名 stands alone on the second page and deleting it empties that page.
  school.rewards = range(13).map((number) => ({
    id: school.nextId(),
    teacher,
    title: `第${number + 1}名`,
    description: '在春季班荣获',
    conclusion: '特颁此证',
    create_time: clockText(school.now()),
  }))
  await signInAtSchool(page, 't01')
  await button(page, '奖状管理').click()
  await expect(tiles(page)).toHaveCount(12)
  await page.locator('.pager').getByText('2', { exact: true }).click()
  await expect(tiles(page)).toHaveCount(1)
  // A second press finds the question, and is no answer to it.
  const { x, y } = (await button(page, '删除第13名').boundingBox())!
  // Both presses go to the same point by mouse, because a locator would wait for a button the
  // question now covers. The second lands half a second later and must neither confirm nor
  // dismiss, so 取消 is still there to press.
  for (const wait of [0, 500]) {
    await page.waitForTimeout(wait)
    await page.mouse.click(x + 10, y + 10)
  }
  await button(page, '取消').click()
  await button(page, '删除第13名').click()
  await button(page, '确定').click()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(tiles(page).locator('img')).toHaveCount(12)
  await expect(page.locator('.pager')).toHaveCount(0)

  // On the next screen the question would look like one about leaving.
  await button(page, '删除第1名').click()
  await expect(page.getByText('请确认是否删除？')).toBeVisible()
  // Goes back within the app, without a press on the question, which has to vanish together with
  // its screen.
  await page.evaluate(() => history.back())
  await expect(page.getByRole('heading', { name: '最近作业' })).toBeVisible()
  await expect(page.getByText('请确认是否删除？')).toBeHidden()
})

test('a certificate that is slow in the making closes no dialog but its own', async ({
  page,
  service,
}) => {
  await signInAtSchool(page, 't01')
  await button(page, '奖状管理').click()
  const fill = async (title: string) => {
    await button(page, '创建奖状').click()
    await page.getByLabel('奖项名称').fill(title)
    await page.getByLabel('获奖描述').fill('在春季班荣获')
    await page.getByLabel('结束语').fill('特颁此证')
  }
  await fill('明日之星')
  await service.disturb({ path: '/teacher/user/createReward', delay: 2000 }, '/school')
  // The class takes twice as long as the certificate, so the first creation can finish while the
  // class is still loading.
  await service.disturb({ path: '/teacher/classes/detail', delay: 4000 }, '/school')
  await button(page, '创建').click()
  await button(page, '关闭').click()
  await pickClass(page, '启蒙一班')
  await expect(tiles(page)).toHaveCount(1)

  await fill('心算新秀')
  await button(page, '创建').click()
  await button(page, '关闭').click()
  // This dialog opens while 心算新秀 is still being made. The second tile shows that the late reply
  // has come, and the title that is still there shows that it left this dialog alone.
  await fill('珠算能手')
  await expect(tiles(page)).toHaveCount(2)
  await expect(page.getByLabel('奖项名称')).toHaveValue('珠算能手')
})
