/*
 * Signs in to each front end while its server is slow, pressing the button as often as it can be
 * pressed, and checks that impatience sends no sign-in call twice.
 */
import type { Page } from '@playwright/test'
import { acceptTerms, expect, fillIn, test } from './fixtures'

test.describe.configure({ timeout: 90_000 })

/** Presses whatever lets somebody in, whenever that can be pressed, until they are. */
async function pressUntilIn(page: Page) {
  const button = page.getByRole('button', { name: /^(登录|点击进入)$/ })
  const isIn = page.waitForURL(/competition\/info|student\/myWork|teacher\/home/).then(() => true)
  let presses = 0
  // A press waits until nothing covers the button.
  const press = () =>
    button
      .first()
      .click()
      .then(
        () => void (presses += 1),
        () => true,
      )
  // A finished press gives undefined and the loop goes on; arrival gives true and ends it, as does
  // a failed press. The press still pending on arrival may fail later, which its second handler
  // absorbs.
  while (!(await Promise.race([isIn, press()])));
  return presses
}

const apps = [
  ['competition', '/api', '13800000002', 11_000],
  ['student', '/school', 's1001', 6000],
  ['teacher', '/school', 't01', 6000],
] as const

for (const [frontEnd, server, account, delay] of apps) {
  test.describe(frontEnd, () => {
    test.use({ frontEnd })

    test('lets in who presses again and again, with each call of one sign-in', async ({
      page,
      service,
    }) => {
      await acceptTerms(page)
      if (frontEnd !== 'competition') await page.getByText('我已阅读并同意').click()
      await service.disturb({ path: '/', delay }, server)
      await fillIn(page, account)
      expect(await pressUntilIn(page)).toBeGreaterThan(0)
      const paths = (await service.arrivals('/', server)).map(({ path }) => path)
      const calls = paths.filter((path) => /log(in|out)|getAccount|getInfo/.test(path))
      // A Set drops repeats, so a path called twice makes the two lists differ in length.
      expect(calls).toEqual([...new Set(calls)])
    })
  })
}
