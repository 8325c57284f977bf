import type { BrowserContext, Page } from '@playwright/test'
import { isPlainObject, mapValues } from 'es-toolkit'
import type { DrillTask } from '../src/api/schoolTypes'
import { createSchool, longId, type School } from '../sandbox/school/school'
import { createWorld } from '../sandbox/world'
import { button, leavePractice, write } from './fingers'
import { anotherApp, expect, signInAtSchool, test as base } from './fixtures'
import { publishFive } from './publishing'
import { stage, task } from './shortStages'

/** A school that has opened today. */
function createNewSchool(): School {
  const school = createSchool()
  return { ...school, classes: [], teachingOrders: [], stages: [] }
}

const test = base.extend<{ school: School; teacher: Page; student: Page }>({
  school: async ({}, use) => use(createNewSchool()),
  world: async ({ school }, use) => use(createWorld({ school })),
  teacher: anotherApp('teacher'),
  student: anotherApp('student'),
})

function withoutEmptyLists(value: unknown): unknown {
  if (isPlainObject(value)) return mapValues(value, withoutEmptyLists)
  if (!Array.isArray(value)) return value
  return value.length > 0 ? value.map(withoutEmptyLists) : null
}

/** The server writes null for every list without rows, as some do; and it has no table of stars. */
async function writeNulls(context: BrowserContext) {
  await context.route('**/school/**', async (route) => {
    const response = await route.fetch()
    if (!response.headers()['content-type']?.includes('json')) return route.fulfill({ response })
    await route.fulfill({ response, json: withoutEmptyLists(await response.json()) })
  })
  await context.route('**/setting/getThrough*', (route) =>
    route.fulfill({ json: { code: 0, data: { through_star: null } } }),
  )
}

const open = (page: Page, title: string) =>
  page.getByRole('article').filter({ hasText: title }).getByRole('button').click()

/** Each screen, and what it says where there is nothing yet. */
async function seeNothing(page: Page, screens: Record<string, string>) {
  for (const [name, text] of Object.entries(screens)) {
    await button(page, name).click()
    await expect(page.getByText(text)).toBeVisible()
  }
  await expect(page.getByText('失败')).toHaveCount(0)
}

async function addClass(teacher: Page, name: string, account: string) {
  const confirm = () => button(teacher, '确定').click()
  await button(teacher, '班级管理').click()
  await button(teacher, '创建班级').click()
  await teacher.getByLabel('班级名称').fill(name)
  await confirm()
  await button(teacher, '管理').click()
  await button(teacher, '添加学生').click()
  await teacher.getByLabel('学生账号').fill(account)
  await confirm()
  await expect(teacher.getByText('添加成功')).toBeVisible()
}

test('a new school begins where the server writes null for an empty list', async ({
  school,
  teacher,
  student,
}) => {
  test.setTimeout(180_000)
  await writeNulls(teacher.context())
  await writeNulls(student.context())
  await signInAtSchool(student, 's1001')
  await seeNothing(student, {
    我的作业: '现在没有作业哦 ~',
    过往作业: '还没有过往作业',
    心算闯关: '还没有关卡',
  })
  await signInAtSchool(teacher, 't01')
  await seeNothing(teacher, {
    首页: '最近没有作业哦 ~',
    查看学生: '没有找到学生',
    查看作业: '没有找到作业',
    设置: '请选择口诀类型',
  })

  await addClass(teacher, '启蒙一班', 's1001')
  await publishFive(teacher)
  await button(student, '我的作业').click()
  await open(student, '周一')
  await open(student, '基本功')
  const { exercise } = school.homework[0].parts[0].homework_content as DrillTask
  for (const text of exercise.answers) {
    await expect(student.locator('.number')).toHaveText(text)
    await write(student, text)
  }
  await expect(student.getByText('你太优秀了！')).toBeVisible()
  await leavePractice(student)
  await expect(student.getByText('已完成')).toBeVisible()
})

test('a run of a stage is saved without a table of stars', async ({ school, student }) => {
  await writeNulls(student.context())
  school.stages = [stage(1, [task()], [])]
  await signInAtSchool(student, 's1001')
  await button(student, '心算闯关').click()
  await button(student, '第1关').click()
  await button(student, '练习11').click()
  await write(student, '4')
  await expect(student.getByText('你太优秀了！')).toBeVisible()
  expect(school.stageResults).toMatchObject([{ sub_through_id: longId(11), star: 0 }])
  await expect(student.getByText('失败')).toHaveCount(0)
})
