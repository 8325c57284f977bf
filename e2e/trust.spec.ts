/*
 * Checks what crosses the borders of the app: secrets typed into it, markup and torn records from
 * a server, ids from an address, and settings that go into a build. The browser tests steer the
 * server with service.disturb, or change its replies on their way with page.route, and then look
 * at the page and the calls that arrived. The build test runs Vite in memory and searches its
 * output. A disturbance or route has to be in place before the call it is meant for.
 */
import { isPlainObject, mapValues } from 'es-toolkit'
import { build } from 'vite'
import { answer, awaitStart, expect, test } from './contestDay'
import { fillIn, signIn, signOut } from './fixtures'
import { keptBy, noteSecrets } from './secrets'

const PASSWORD = 'open-sesame'

test('a contest day leaves no secret behind', async ({ page, context, service, contest }) => {
  const lines: string[] = []
  context.on('console', (message) => lines.push(message.text()))
  // Listening starts before the first sign-in, so what is logged or sent there counts too.
  const secrets = noteSecrets(context, PASSWORD)

  await signIn(page)
  await page.getByRole('button', { name: '个人设置' }).click()
  await page.getByLabel('新密码').fill(PASSWORD)
  await page.getByRole('textbox', { name: '确认' }).fill(PASSWORD)
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('已设置')).toBeVisible()
  await signOut(page)

  await contest.start({ pattern: 2, questions: 1, modes: ['tingshuxieshu'] })
  await page.clock.install()
  await fillIn(page, '13800000002', PASSWORD)
  await page.getByRole('button', { name: '确认' }).click()
  await awaitStart(page)
  // A failing call might be logged together with what it carried. Each path fails only once, so
  // the day can still come to its end.
  for (const path of ['/competitionPlayer/answer', '/competitionPlayer/poll', '/auth/logout']) {
    await service.disturb({ path, times: 1, status: 500 })
  }
  await page.clock.resume()
  await answer(page, '7', () => page.waitForTimeout(100))
  await expect(page.getByText('等待答题结束')).toBeVisible()

  const kept = await keptBy(page)
  // With no secrets noted, the loop below would pass without comparing anything.
  expect(secrets.size).toBeGreaterThan(5)
  for (const secret of secrets) expect(lines.join('\n') + kept).not.toContain(secret)
})

test('what a server sends is text, wherever it shows', async ({ page, service }) => {
  // Taken as HTML, the image would fail to load and change the title; taken as a template, the
  // braces would turn into 42.
  const markup = `<img src="nowhere" onerror="document.title = 'taken'"><b>{{ 7 * 6 }}</b>`
  // Each value is shaped for a place where it could break out: the font ends its CSS rule and
  // hides everything, the uri closes an attribute and adds a handler, and the id climbs one step
  // up a path.
  const answers = {
    '/user/getInfo': { id: 1003, userName: markup, fontFamily: 'serif; } * { display: none' },
    '/file/local': [{ uri: '" onerror="document.title = 1' }],
    '/competitionPlayer/info': {
      type: 1,
      payload: { eventName: markup, events: [{ id: '../1', name: markup, pattern: 1 }] },
    },
  }
  for (const [path, body] of Object.entries(answers)) {
    await service.disturb({ path, envelope: { code: '0', body } })
  }
  await service.disturb({
    path: '/competitionPlayer/training',
    envelope: { code: '9', msg: markup },
  })
  await signIn(page)
  // The markup was sent in three fields: userName, eventName and the name of the event. Only its
  // literal characters match, so markup that became elements would not be counted.
  await expect(page.getByText(markup)).toHaveCount(3)
  await page.getByRole('button', { name: '开始训练' }).click()
  await expect(page.locator('.el-message').getByText(markup)).toBeVisible()
  expect(await page.title()).not.toContain('taken')
})

/** Every list begins with a lost record, an empty one is missing, and so are all statistics. */
function tear(value: unknown, name?: PropertyKey): unknown {
  // mapValues hands over the key as name. So { list: [{ a: 1 }], rest: [], statistics: {} }
  // becomes { list: [null, { a: 1 }], rest: null, statistics: null }.
  if (name === 'statistics') return null
  if (isPlainObject(value)) return mapValues(value, tear)
  if (!Array.isArray(value)) return value
  return value.length > 0 ? [null, ...value.map((one) => tear(one))] : null
}

test('a lost record hides no other, on any screen of a contest', async ({ page, contest }) => {
  const errors: string[] = []
  page.on('console', (message) => {
    // Reading a property of null throws a TypeError, which is how a screen that trips over a lost
    // record gives itself away.
    if (message.text().includes('TypeError')) errors.push(message.text())
  })
  await page.route('**/api/**', async (route) => {
    const response = await route.fetch()
    // Questions stay whole, so that the paper can be answered. For them the spread below adds
    // nothing, and the fetched body is passed on as it came.
    const isTorn = !response.url().includes('/questions')
    await route.fulfill({ response, ...(isTorn && { json: tear(await response.json()) }) })
  })
  await signIn(page)
  const trainings = page.getByRole('button', { name: '开始训练' })
  await expect(trainings).not.toHaveCount(0)
  await signOut(page)

  await contest.start({ pattern: 2, questions: 1 })
  await page.clock.install()
  await fillIn(page, '13800000002')
  await page.getByRole('button', { name: '确认' }).click()
  await awaitStart(page)
  await answer(page, '7')
  await expect(page.getByText('等待答题结束')).toBeVisible()
  await contest.next()
  await expect(page.getByRole('heading', { name: /成绩单$/ })).toBeVisible()
  await expect(page.getByRole('row')).toHaveCount(2)
  await contest.next()
  await page.reload()
  await expect(page.getByRole('heading', { name: '今天的比赛已经全部结束' })).toBeVisible()
  await expect(page.getByRole('button', { name: '查看成绩' })).toHaveCount(1)

  expect(errors).toEqual([])
})

test('an id in an address reaches no call but its own', async ({ page, service }) => {
  await signIn(page)
  for (const id of ['..', '%2E%2E', '../start/21', 'a?b#c']) {
    // A change of the hash alone loads no new page. The detour starts the app afresh, so the
    // message for the last id cannot pass for that of the next.
    await page.goto('about:blank')
    await page.goto(`/#/competition/play?eventId=${encodeURIComponent(id)}`)
    await expect(page.getByText('服务异常')).toBeVisible()
  }
  const paths = (await service.arrivals('/competitionPlayer/training')).map(({ path }) => path)
  const result = '/api/competitionPlayer/training/result/'
  // Four ids make three calls. '%2E%2E' has its percent signs encoded and arrives as '%252E%252E',
  // but '..' is left as it is by encodeURIComponent and would climb out of result/, so no call may
  // be made for it.
  expect(paths).toEqual([`${result}%252E%252E`, `${result}..%2Fstart%2F21`, `${result}a%3Fb%23c`])
})

test('a build takes the settings of its app along, and nothing else of its machine', async () => {
  const surroundings = {
    APP_DATABASE_PASSWORD: 'of-the-machine',
    APP_SM4_KEY: 'of-the-contests!',
    APP_COS_DOMAIN: 'https://speech-{bucket}.storage.example/hall/',
    APP_SERVERS: '[{"label":"A","domain":"https://hall.example:8443"}]',
    APP_BASE_API_STUD_TCR: 'https://school.example/api',
    APP_BASE_API_3: '/drills',
    APP_TERMS_URL: 'https://terms.example',
  }
  async function codeOf(frontEnd: string) {
    // Set anew for each build, because the loop below removes them again from the process that
    // both builds share.
    Object.assign(process.env, surroundings, { APP_MODE: frontEnd })
    const built = await build({ mode: 'sandbox', logLevel: 'error', build: { write: false } })
    for (const name of ['APP_MODE', ...Object.keys(surroundings)]) delete process.env[name]
    // Vite returns one result or an array of them, and its type also allows a watcher, which has
    // no output.
    const files = [built].flat().flatMap((result) => ('output' in result ? result.output : []))
    return files.map((file) => (file.type === 'chunk' ? file.code : String(file.source))).join()
  }
  const connections = (code: string) => /connect-src ([^;]*)/.exec(code)?.[1]

  const contest = await codeOf('competition')
  expect(contest).toContain('of-the-contests!')
  expect(contest).not.toMatch(/of-the-machine|school\.example/)
  // The placeholder widens its whole label to a wildcard: speech-{bucket}.storage.example becomes
  // *.storage.example. Paths are dropped, ports are kept, and each https origin has a wss twin.
  expect(connections(contest)).toBe(
    "'self' https://hall.example:8443 https://*.storage.example " +
      'wss://hall.example:8443 wss://*.storage.example',
  )
  const student = await codeOf('student')
  expect(student).toContain('https://terms.example')
  expect(student).not.toMatch(/of-the-machine|of-the-contests|hall\.example/)
  // '/drills' is a relative address, so 'self' covers it and it adds no origin.
  expect(connections(student)).toBe("'self' https://school.example wss://school.example")
})
