/*
 * Walks through a student's practice screens and weighs the main thread's work at three steps; the
 * moves in between are not counted. Scripts that load in advance must have arrived before the
 * meter is used, or their work would be added to a figure.
 */
import { signInAtSchool } from '../fixtures'
import type { Budget } from './budget'
import { openClient } from './client'
import { workMeter } from './workTime'

/** Sets practices up as a student does, and notes how long that keeps the page busy. */
export default async function measure(): Promise<Budget[]> {
  const { page, codeLoaded, close } = await openClient('student')
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await signInAtSchool(page, 's1001')
  await press('珠算应用')
  await codeLoaded()
  const workOf = await workMeter(page)

  await press('加减算')
  await press('练习')
  const start = await workOf(async () => {
    await press('开始')
    await page.locator('.modeFrame').waitFor()
  })
  await press('返回')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await press('返回')

  // The largest form.
  await press('下一页')
  const form = await workOf(async () => {
    await press('口诀训练')
    await page.getByRole('checkbox').first().waitFor()
  })
  const formulas = page.getByRole('checkbox')
  // The taps are made inside the page, one per frame, so that each causes a rendering of its own.
  // Made all at once, the changes could share one, and the average would come out too low.
  const changes = await workOf(() =>
    formulas.evaluateAll(async (all) => {
      for (const formula of all as HTMLElement[]) {
        formula.click()
        await new Promise(requestAnimationFrame)
      }
    }),
  )
  const change = changes / (await formulas.count())
  await close()

  return [
    { what: 'a tap in the practice menu to the form', figure: form, limit: 100, unit: 'ms' },
    { what: 'a change in the largest form', figure: change, limit: 16.7, unit: 'ms' },
    { what: '开始 to a practice of 15 questions', figure: start, limit: 200, unit: 'ms' },
  ]
}
