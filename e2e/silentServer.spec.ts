/*
 * Opens screen after screen as a signed-in student and teacher while the server stops replying,
 * and checks that ten seconds later another screen can still be reached. Each row is run by
 * leaveEach, which silences the server just before the row's last tap, or before the opening if
 * there are no taps, and then hands over to leave. The silence is lifted after each row, so that
 * the next one can load. The clock that leave winds forward is installed by enter, which therefore
 * has to run first.
 */
import type { Page } from '@playwright/test'
import { practiceCards } from '../src/views/student/abacusApplication/cards'
import { button, leavePractice } from './fingers'
import { expect, signInAtSchool, test } from './fixtures'
import { addFrom, fillForm, next } from './publishing'

/** A screen and what is tapped there. The last tap, else the opening, meets a silent server. */
type Row = readonly [screen: string, ...taps: string[]]

const SERVERS = /\/(school|drills)\//
/** How a drill is started, where it asks for less than the others, or for a choice that no server hears of. */
const STARTS: Record<string, string[]> = {
  ...{ ltjj: [], yxllk: [], abacus: [], sz: [], levelSpecial: [], expertSpecial: [] },
  ...{ dsjj: ['开始'], dbz: ['开始'], twins: ['开始'] },
  ...{ levelIdentify: ['练习'], expertIdentify: ['练习'] },
}

const busy = (page: Page) => page.getByRole('status', { name: '加载中' })

/** Connections are accepted, and nothing ever comes. */
const silence = (page: Page) => page.route(SERVERS, () => {})

/** Ten seconds later another screen opens. */
async function leave(page: Page, way: string, screen: string) {
  await page.clock.fastForward(10_000)
  // The whole way out is tried again as one step, because a practice may cover the button only
  // after the first look.
  await expect(async () => {
    // Questions made on the device need no server.
    if (await button(page, way).isHidden()) await leavePractice(page)
    await button(page, way).click({ timeout: 2000 })
  }).toPass({ timeout: 15_000 })
  await expect(page).toHaveURL(new RegExp(`/${screen}$`))
  // The loading sign of the screen left behind must not stay on the new one.
  await expect(busy(page)).toBeHidden()
}

async function leaveEach(page: Page, rows: readonly Row[], way: string, screen: string) {
  for (const [place, ...taps] of rows) {
    await test.step([place, ...taps].join(', '), async () => {
      // Taking off the last tap leaves in taps those that still need replies: ['student/myWork',
      // '开始做题'] gives last = '开始做题' and no tap before the silence, while ['student/myWork'] gives
      // undefined.
      const last = taps.pop()
      if (!last) await silence(page)
      // Changing just the hash does not load the page again, so the app keeps running under the
      // same clock.
      await page.evaluate((hash) => void (location.hash = hash), `#/${place}`)
      for (const name of taps) await button(page, name).last().click()
      if (last) {
        await expect(button(page, last).last()).toBeVisible()
        // Without this wait the silence could hit the loading of the screen instead of the tap.
        await expect(busy(page)).toBeHidden()
        await silence(page)
        await button(page, last).last().click()
      }
      await leave(page, way, screen)
      await page.unroute(SERVERS)
    })
  }
}

/** The code of all screens is there: only the servers are silent. */
async function enter(page: Page, account: string) {
  await page.clock.install()
  await signInAtSchool(page, account)
  await expect(page.getByRole('navigation')).toBeVisible()
  await page.clock.runFor(3000)
  await page.waitForLoadState('networkidle')
}

test.describe('ten seconds after any tap', () => {
  test.describe.configure({ timeout: 180_000 })

  test.describe('a student', () => {
    test.use({ frontEnd: 'student' })

    test('can go to another screen', async ({ page }) => {
      await enter(page, 's1001')
      // An empty list in STARTS is kept by ??, so 'abacus' meets the silence on opening; a type
      // without an entry gets both '练习' and '开始'.
      const cards = practiceCards.map(({ type }): Row => [
        `student/${type}`,
        ...(STARTS[type] ?? ['练习', '开始']),
      ])
      const rows: Row[] = [
        ['student/myWork'],
        ['student/myWork', '开始做题'],
        ['student/pastWork'],
        ['student/pastWork', '查看'],
        ['student/allResult/1'],
        ['student/oneLessonOnePractice'],
        ['student/oneLessonOnePractice', '加减起步', '看数写数'],
        ['student/abacusApplication'],
        ['student/personal'],
        ['student/personal', '更换姓名', '确定'],
        ['student/set'],
        ...cards,
      ]
      await leaveEach(page, rows, '启智游戏', 'intellectGame')
    })
  })

  test.describe('a teacher', () => {
    test.use({ frontEnd: 'teacher' })

    test('can go to another screen', async ({ page }) => {
      await enter(page, 't01')
      const rows: Row[] = [
        ['teacher/home'],
        ['teacher/home', '查看作业'],
        ['teacher/chakanxuesheng'],
        ['teacher/chakanxuesheng', '查看'],
        ['teacher/chakanxuesheng', '查看', '查看'],
        ['teacher/chakanzuoye'],
        ['teacher/chakanzuoye', '查看'],
        ['teacher/banjiguanli'],
        ['teacher/banjiguanli', '管理'],
        ['teacher/rewardManage'],
      ]
      await leaveEach(page, rows, '设置', 'set')
      // The settings screen was the way out above, so it needs a different one for itself.
      await leaveEach(page, [['teacher/set']], '首页', 'home')

      await fillForm(page)
      await next(page)
      await addFrom(page, '加减综合')
      await silence(page)
      await next(page)
      await page.clock.fastForward(10_000)
      await button(page, '设置').click()
      await button(page, '确定').click()
      await expect(page).toHaveURL(/set$/)
    })
  })
})
