import { button } from '../fingers'
import { openTabs, tab, tasks } from '../publishing'
import type { Budget } from './budget'
import { openClient } from './client'
import { workMeter } from './workTime'

const TASKS = 100
const MORE = 10

/** Fills a homework with tasks, and notes how long one more keeps the page busy on average. */
export default async function measure(): Promise<Budget[]> {
  const { page, codeLoaded, close } = await openClient('teacher')
  await openTabs(page)
  await tab(page, '加减综合').click()
  await codeLoaded()
  const workOf = await workMeter(page)

  // To look for it among all the tasks is work too, but not the app's.
  const adds = await button(page, '添加作业').elementHandle()
  const add = (times: number) =>
    adds!.evaluate(async (adds: HTMLElement, count) => {
      for (let done = 0; done < count; done++) {
        adds.click()
        await new Promise(requestAnimationFrame)
      }
    }, times)
  await add(TASKS)
  await tasks(page)
    .nth(TASKS - 1)
    .waitFor()
  await page.getByText('添加成功').first().waitFor({ state: 'detached' })
  const work = await workOf(() => add(MORE))
  await close()

  const what = `one more task for a homework of ${TASKS}`
  return [{ what, figure: work / MORE, limit: 16.7, unit: 'ms' }]
}
