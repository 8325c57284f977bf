/*
 * Manages classes and their students as a teacher, with lists that show six cards to a page. Each
 * test first fills the school object behind the served world, so that a page is full or nearly so,
 * and then works through the dialogs. Requests noted by the service show what was really sent, and
 * a single refused reply shows that a dialog can be confirmed again.
 */
import type { Page } from '@playwright/test'
import { range } from 'es-toolkit'
import { createSchool, longId, person, type School } from '../sandbox/school/school'
import { createWorld } from '../sandbox/world'
import { button } from './fingers'
import { expect, signInAtSchool, test as base } from './fixtures'

/** A school with one class, seen by its teacher. */
const test = base.extend<{ school: School }>({
  school: async ({}, use) => use(createSchool(Date.now, longId)),
  world: async ({ school }, use) => use(createWorld({ school })),
})
test.use({ frontEnd: 'teacher' })

const cards = (page: Page) => page.getByRole('article')
const confirm = (page: Page) => button(page, '确定').click()
const refused = { code: 7, data: null, msg: '' }

test('classes come and go, and each has room for one more', async ({ page, service, school }) => {
  const changes = async () =>
    (await service.arrivals('/teacher/classes', '/school')).filter(({ method }) => method !== 'GET')
  const [{ teacher }] = school.classes
  // The end of range is left out, so 2 to 6 make five classes, and six with the one already there:
  // exactly a full page.
  for (const number of range(2, 7)) {
    school.classes.push({ id: school.nextId(), name: `第${number}班`, teacher, students: [] })
  }
  await signInAtSchool(page, 't01')
  await button(page, '班级管理').click()
  await expect(cards(page)).toHaveCount(6)
  await expect(page.getByText('1 / 2')).toBeVisible()
  // The button to create a class stands after the last card, which here means alone on the second
  // page.
  await expect(button(page, '创建班级')).toHaveCount(0)
  await button(page, '下一页').click()
  await expect(cards(page)).toHaveCount(0)

  await button(page, '创建班级').click()
  const name = page.getByLabel('班级名称')
  await name.fill('  ')
  await confirm(page)
  await expect(page.getByText('请输入班级名称')).toBeVisible()
  // A name of blanks is emptied and refused on the device, without a request.
  await expect(name).toHaveValue('')
  expect(await changes()).toEqual([])
  await name.fill('新班')
  await button(page, '取消').click()
  await button(page, '创建班级').click()
  // Cancelling keeps the typed name for the next opening.
  await expect(name).toHaveValue('新班')
  await confirm(page)
  await expect(name).toBeHidden()
  // There are seven classes now. The new one comes first and pushes another to the second page.
  await expect(cards(page)).toHaveCount(6)
  await expect(cards(page).first()).toContainText('新班')

  // Only the first deletion is refused. The dialog stays open after it, so the second tap on the
  // same button succeeds.
  await service.disturb({ path: '/teacher/classes/delete', times: 1, envelope: refused }, '/school')
  await cards(page).first().getByRole('button', { name: '删除' }).click()
  await confirm(page)
  await expect(page.getByText('删除班级失败，请稍后再试！')).toBeVisible()
  await confirm(page)
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(cards(page).first()).toContainText('启蒙一班')
})

test('students join a class, leave it and take other names', async ({ page, service, school }) => {
  const [{ students }] = school.classes
  const add = (number: number) => person(school.nextId(), `s20${number}`, `学生${number}`)
  // Students 11 to 14 join the two already in the class and fill the first page with six.
  students.push(...range(11, 15).map(add))
  const newcomer = add(15)
  // The account exists but belongs to no class, which sets it apart from 'nobody' below.
  school.students.accounts.push(newcomer)
  await signInAtSchool(page, 't01')
  await button(page, '班级管理').click()
  await button(page, '管理').click()
  await expect(cards(page)).toHaveCount(6)
  await button(page, '下一页').click()

  await button(page, '添加学生').click()
  await page.getByLabel('学生账号').fill('nobody')
  await confirm(page)
  await expect(page.getByText('学生账号不存在')).toBeVisible()
  // The blanks around the account must not matter.
  await page.getByLabel('学生账号').fill(' s2015 ')
  await confirm(page)
  await expect(page.getByText('添加成功')).toBeVisible()
  // Adding leads back to the first page, so the seventh student has to be looked for on the
  // second.
  await expect(page.getByText('1 / 2')).toBeVisible()
  await button(page, '下一页').click()
  await expect(cards(page)).toContainText(['学生15'])

  await button(page, '更换姓名').click()
  await expect(page.getByLabel('学生姓名')).toHaveValue('学生15')
  await page.getByLabel('学生姓名').fill('新名')
  await confirm(page)
  await expect(cards(page)).toContainText(['新名'])
  await button(page, '编辑班级').click()
  await page.getByLabel('班级名称').fill('提高班')
  await confirm(page)
  await expect(page.getByRole('heading', { name: '提高班' })).toBeVisible()
  // The opening, the new student and the two new names would make four loads, so at least one
  // change is shown without loading the class again.
  expect(await service.arrivals('/teacher/classes/detail', '/school')).toHaveLength(3)

  await button(page, '删除新名').click()
  await expect(page.getByText('删除成功')).toBeVisible()
  // The second page has lost its only student, and the list falls back to the full first one.
  await expect(cards(page)).toHaveCount(6)
  expect(students).not.toContain(newcomer)
  await button(page, '返回').click()
  await expect(cards(page)).toContainText(['提高班人数:6'])
})
