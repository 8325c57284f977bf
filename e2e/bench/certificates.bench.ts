import { signInAtSchool } from '../fixtures'
import type { Budget } from './budget'
import { openClient } from './client'
import { memoryScales, MEMORY_FLAGS } from './heldMemory'

const VISITS = 20
const CERTIFICATES = 12

/**
 * Opens a student's personal page again and again: each time it draws all certificates. The text of
 * a picture lies outside the memory that is weighed, but whatever keeps one keeps its record, too.
 */
export default async function measure(): Promise<Budget[]> {
  const { page, codeLoaded, close } = await openClient('student', MEMORY_FLAGS)
  await signInAtSchool(page, 's1001')
  await codeLoaded()
  const heldMemory = await memoryScales(page)

  const held: number[] = []
  for (let visit = 0; visit < VISITS; visit++) {
    await page.getByRole('button', { name: '林小满' }).click()
    await page
      .locator('.diploma img')
      .nth(CERTIFICATES - 1)
      .waitFor()
    await page.getByRole('main').getByRole('button', { name: '返回' }).click()
    await page.locator('.diploma').first().waitFor({ state: 'detached' })
    held.push(await heldMemory())
  }
  await close()

  const what = `memory after ${VISITS} visits to a personal page`
  return [{ what, figure: held[VISITS - 1] - held[1], limit: 100, unit: 'KB more' }]
}
