import { createSchool, type School } from '../sandbox/school/school'
import { createWorld } from '../sandbox/world'
import { box, button } from './fingers'
import { expect, signInAtSchool, test as base, type Service } from './fixtures'
import { give, sumsToSee } from './givenHomework'
import { pickClass } from './publishing'

const test = base.extend<{ school: School }>({
  school: async ({}, use) => use(createSchool()),
  world: async ({ school }, use) => use(createWorld({ school })),
})
test.use({ frontEnd: 'teacher' })

/** The server does what the next call asks for, and its reply is lost. */
const loseReply = (service: Service, path: string) =>
  service.disturb({ path: `/teacher${path}`, times: 1, drop: 'after' }, '/school')

test('where a reply is lost, a teacher reads where to look before a second press', async ({
  page,
  service,
  school,
}) => {
  const [teacher] = school.teachers.accounts
  const texts = { title: '明日之星', description: '在春季班荣获', conclusion: '特颁此证' }
  school.rewards.push({ ...texts, id: school.nextId(), teacher, create_time: '2024-05-06' })
  give(school, '周一', [sumsToSee(1)])
  await signInAtSchool(page, 't01')
  const told = page.locator('.el-message')

  await button(page, '班级管理').click()
  await button(page, '创建班级').click()
  await page.getByLabel('班级名称').fill('新班')
  await loseReply(service, '/classes/save')
  await button(page, '确定').click()
  await expect(told).toHaveText(['还不能确认班级是否已创建，请稍等片刻，先在列表中查看！'])
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page.getByRole('article').first()).toContainText('新班')

  await button(page, '查看作业').click()
  await loseReply(service, '/homework/redoHomework')
  await button(page, '重做').click()
  await expect(told.last()).toHaveText('还不能确认作业是否已重新发布，请稍等片刻，先在列表中查看！')
  await expect(page.getByRole('row').filter({ hasText: '周一' })).toHaveCount(2)

  await button(page, '奖状管理').click()
  await box(page, '选择明日之星').click()
  await pickClass(page, '启蒙一班')
  await box(page, '林小满').click()
  await loseReply(service, '/student/awards')
  await button(page, '发布').click()
  await expect(told.last()).toHaveText('还不能确认是否已颁发，学生可能已经收到奖状！')
  await button(page, '发布').click()
  await expect(told.last()).toHaveText('请选勾选奖状')
  expect(school.diplomas).toHaveLength(1)
})
