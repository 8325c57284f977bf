/*
 * Checks how the app loads, stores, downloads and plays its sounds. The page offers the app's
 * parts as window.app, while control tells the sandbox server which speech exists, which requests
 * fail and how long keys last. Downloads need open and then enter; tests of built-in sounds wait
 * for catalogueLoaded instead. What went over the network is read from the lists of fetched, and
 * what is audible from the measured loudness.
 */
import type { Page } from '@playwright/test'
import type {} from './pages/audio'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })
// A trace looks into the page, which counts as a touch. One test has to do without.
test.use({ trace: 'off' })

async function control(page: Page, method: string, path: string, data?: unknown) {
  const reply = await page.request.fetch(`/sandbox${path}`, { method, data })
  // A refused command fails the test here, not later with a puzzling result.
  expect(reply.ok()).toBe(true)
}

async function open(page: Page) {
  await page.goto('/e2e/pages/audio.html')
  await page.waitForFunction(() => 'app' in window)
}

/**
 * Loading goes on after open has returned, so a test that counts or plays built-in sounds has to
 * wait for all 49.
 */
const catalogueLoaded = (page: Page) =>
  page.waitForFunction(() => window.app.AC.audioMap.size === 49)

/** What the page fetches from now on whose address holds `part`. */
function fetched(page: Page, part: string) {
  // The list goes on growing after it is returned. Tests empty it through its length to count
  // anew; another array would receive nothing.
  const names: string[] = []
  page.on('request', (request) => {
    const { pathname } = new URL(request.url())
    if (request.resourceType() === 'script' || !pathname.includes(part)) return
    // Chinese names are encoded in an address: "%E4%B8%89.mp3" is listed as "三.mp3".
    names.push(decodeURIComponent(pathname.split('/').at(-1) ?? ''))
  })
  return names
}

/** Signs in and gets ready as the information screen does. */
const enter = (page: Page) =>
  page.evaluate(async () => {
    const { store, api } = window.app
    await store.login({ loginName: 'QH1003', password: '123456', deviceCode: '' })
    await store.getAreaConfig(32)
    store.SET_COSCREDENTIALS((await api.getCosCredentials()).body)
  })

/** Downloads the speech of a schedule. Gives the last words of a failure, and every report. */
const download = (page: Page, scheduleId: string) =>
  page.evaluate(async (id) => {
    const { AC, api } = window.app
    const { body } = await api.getAudiosInfo([id])
    // An event may come without a list of speech.
    const list = body.events.flatMap(({ ttsList }) => ttsList ?? [])
    // The name joins text and speed, as in "三:4", so the same word at two speeds makes two
    // entries.
    const items = list.map(({ text, options, key }) => ({
      name: `${text}:${options?.speed}`,
      src: key,
    }))
    const reports: string[] = []
    // A failure becomes a plain text, so that the reports made before it get back to the test as
    // well. Success gives an empty one.
    const failure = await AC.importCosAudioRes(items, (done) => reports.push(`${done}`)).then(
      () => '',
      (error: Error) => error.message,
    )
    return { failure, reports: reports.join(' ') }
  }, scheduleId)

/** Reads questions aloud; tells of each whether it was heard to its end. */
const read = (page: Page, questions: string[], speed: number) =>
  page.evaluate(
    async ([texts, speed]) => {
      const heard = []
      // Each question is awaited before the next begins, as a new sound could disturb the one
      // before. The text is handed over as single characters.
      for (const text of texts) heard.push(await window.app.AC.sound([...text], speed))
      return heard
    },
    [questions, speed] as const,
  )

test('the built-in sounds load once on a device', async ({ page }) => {
  // A built file's name ends with a hash: "test-Bx3f.mp3".
  const files = fetched(page, '/assets/')
  const sounds = () => files.filter((name) => /\.(mp3|wav)$/.test(name))
  await open(page)
  await catalogueLoaded(page)
  expect(sounds()).toHaveLength(49)
  expect(sounds()[0]).toMatch(/^test-/)

  // After the reload the map fills up again without one request for a sound, so they come from
  // what the device has kept.
  files.length = 0
  await page.reload()
  await catalogueLoaded(page)
  expect(sounds()).toEqual([])
})

test('without a database, and with a page in place of a sound, every sound plays', async ({
  page,
}) => {
  await page.addInitScript(() => {
    // Runs before the scripts of the page, so the app never gets a database.
    indexedDB.open = () => {
      throw new DOMException('refused', 'SecurityError')
    }
  })
  // Only the first request for this sound gets the page; a second try reaches the real file. The 7
  // is among the words played below, so it must have been put right by then.
  await page.route('**/7-*.mp3', (route) => route.fulfill({ body: '<!doctype html>' }), {
    times: 1,
  })
  await open(page)
  await catalogueLoaded(page)
  expect(await page.evaluate(() => window.app.AC.sound(['3', '7', '十'], 4, false))).toBe(true)
})

test('the speech of a day downloads once, survives a restart and needs no network', async ({
  page,
  context,
}) => {
  const texts = [...'一二三四五六七八九十百千']
  const files = fetched(page, '/storage/')
  await control(page, 'POST', '/speech', { scheduleId: 'day', speed: '4', texts })
  await open(page)
  await enter(page)

  const folder = '/storage/speech-22/speech/4'
  // "三" fails each time, "七" only once. Eleven of the twelve recordings therefore arrive, and the
  // download as a whole still counts as failed.
  await control(page, 'POST', '/faults', [
    { path: `${folder}/三`, status: 404 },
    { path: `${folder}/七`, status: 500, times: 1 },
  ])
  expect(await download(page, 'day')).toEqual({
    failure: '列表未全部缓存成功',
    reports: '1 2 3 4 5 6 7 8 9 10 11',
  })
  // The failed request and the one that made up for it.
  expect(files.filter((name) => name === '七.mp3')).toHaveLength(2)

  await control(page, 'DELETE', '/faults')
  await page.reload()
  await enter(page)
  files.length = 0
  expect((await download(page, 'day')).failure).toBe('')
  // The eleven others were kept from the failed download, even over the reload.
  expect(files).toEqual(['三.mp3'])

  // This time nobody signs in before the network goes: playing must need neither.
  await page.reload()
  await page.waitForFunction(() => 'app' in window)
  await context.setOffline(true)
  expect(await read(page, texts, 4)).toEqual(texts.map(() => true))
})

test('keys to the recordings are renewed in silence, and open one bucket only', async ({
  page,
}) => {
  // As on a page from a hall's server, which speaks plain HTTP.
  await page.addInitScript(() => Object.defineProperty(crypto, 'subtle', { value: undefined }))
  const keys = fetched(page, '/tts/credentials')
  const texts = [...'一二三四五']
  // Each download below gets a speed of its own, so that it can't be served from what an earlier
  // one has stored.
  for (const speed of ['1', '2', '3', '4']) {
    await control(page, 'POST', '/speech', { scheduleId: `keys${speed}`, speed, texts })
  }
  // The wait further down outlasts this lifetime of 2, so the keys that served the first download
  // have run out before the second.
  await control(page, 'POST', '/storageKeys', { lifetime: 2 })
  await open(page)
  await enter(page)
  keys.length = 0

  expect((await download(page, 'keys1')).failure).toBe('')
  await page.waitForTimeout(2100)
  expect((await download(page, 'keys2')).failure).toBe('')
  // Two renewals for two downloads of five recordings: the keys aren't fetched for each file.
  expect(keys).toHaveLength(2)

  await control(page, 'POST', '/storageKeys', { lifetime: 900 })
  // Keys can also be refused before their time is up. There are as many refusals as recordings,
  // and the download must still succeed.
  await control(page, 'POST', '/faults', { path: '/storage', status: 403, times: 5 })
  expect((await download(page, 'keys3')).failure).toBe('')

  await page.evaluate(() => {
    const { store } = window.app
    // The keys stay as they are and only the bucket changes. The recordings of the test above are
    // in "speech-22".
    store.SET_COSCREDENTIALS({ ...store.cosCredentials!, bucket: 'speech-21' })
  })
  expect((await download(page, 'keys4')).failure).toBe('列表未全部缓存成功')
})

test.describe('while a sound plays', () => {
  // Returns without waiting for the words to end. The outcome is "waiting" until they are "heard"
  // or "not heard".
  const say = (page: Page, ...words: string[]) =>
    page.evaluate((names) => window.app.say(...names), words)
  const outcome = (page: Page) => page.evaluate(() => window.app.outcome)
  const expectOutcome = (page: Page, text: string) =>
    page.waitForFunction((expected) => window.app.outcome === expected, text, { timeout: 5000 })
  // Asks repeatedly, since a sound needs a moment to begin or to fade from the measurement.
  const expectLoudness = (page: Page) =>
    expect.poll(() => page.evaluate(() => window.app.loudness()), { timeout: 3000 })

  test.beforeEach(async ({ page }) => {
    await open(page)
    await catalogueLoaded(page)
  })

  test('it can be paused and goes on', async ({ page }) => {
    await say(page, '3', '十', '5')
    await expectLoudness(page).toBeGreaterThan(0.1)
    await page.evaluate(() => window.app.AC.pause())
    await expectLoudness(page).toBeLessThan(0.001)
    // A long pause must not be taken for the end of the words, nor for a failure.
    await page.waitForTimeout(1500)
    expect(await outcome(page)).toBe('waiting')
    await page.evaluate(() => window.app.AC.resume())
    await expectLoudness(page).toBeGreaterThan(0.1)
    await expectOutcome(page, 'heard')

    // What was heard to its end is not said again.
    await page.evaluate(() => (window.app.AC.pause(), window.app.AC.resume()))
    await page.waitForTimeout(300)
    await expectLoudness(page).toBeLessThan(0.001)

    // Nor is what was stopped while the app was away.
    await page.evaluate(async () => {
      const { AC } = window.app
      // The sound is stopped between pause and resume, so resume has nothing that it may bring
      // back.
      await AC.sound('test')
      AC.pause()
      AC.stopSound()
      AC.resume()
    })
    await page.waitForTimeout(300)
    await expectLoudness(page).toBeLessThan(0.001)
  })

  test('a stop silences the sound that was asked for last, for good', async ({ page }) => {
    // This one ends while the words are spoken.
    await page.evaluate(() => window.app.AC.sound('du'))
    await say(page, ...'0123456789')
    // By now the first sound is over. Its end must not make the stop miss the words, which were
    // asked for later.
    await page.waitForTimeout(700)
    await page.evaluate(() => window.app.AC.stopSound())
    await expectLoudness(page).toBeLessThan(0.001)

    await page.evaluate(() => window.app.AC.sound('test'))
    await say(page, '1', '2', '3', '4', '5')
    await page.evaluate(() => window.app.AC.stopSound())
    await page.waitForTimeout(500)
    // What is still heard is "test": the stop took only the words, the latest sound.
    await expectLoudness(page).toBeGreaterThan(0.1)
    await page.waitForTimeout(2500)
    // Stopped words never report an outcome, even after the time they would have taken.
    expect(await outcome(page)).toBe('waiting')
  })

  test('it can be muted, and is heard again the next time', async ({ page }) => {
    await say(page, ...'123456')
    await page.evaluate(() => window.app.AC.soundSwitch(false))
    await expectLoudness(page).toBeLessThan(0.001)
    // Muting silences the words at once, but their outcome follows later, and is then "not heard".
    expect(await outcome(page)).toBe('waiting')
    await expectOutcome(page, 'not heard')
    await say(page, '3')
    expect(await outcome(page)).toBe('not heard')

    // Muted right after its start, the sound must not leave the output silent for the one that is
    // played after switching on again.
    await page.evaluate(async () => {
      const { AC } = window.app
      AC.soundSwitch(true)
      await AC.sound('du')
      AC.soundSwitch(false)
    })
    await page.waitForTimeout(600)
    await page.evaluate(() => {
      window.app.AC.soundSwitch(true)
      return window.app.AC.sound('du')
    })
    await expectLoudness(page).toBeGreaterThan(0.1)
  })

  test('a dead output does not keep anybody waiting', async ({ page }) => {
    await page.evaluate(() => {
      const { start } = AudioBufferSourceNode.prototype
      // A function with its own "this", which is the source being started. Its context is
      // suspended at once, so the clock stands still and the sound can't reach its end.
      AudioBufferSourceNode.prototype.start = function (...when) {
        start.apply(this, when)
        void (this.context as AudioContext).suspend()
      }
    })
    await say(page, '3')
    // The app has to give up by itself within the 5 seconds that expectOutcome allows.
    await expectOutcome(page, 'not heard')
  })

  test('music plays beside it', async ({ page }) => {
    await page.evaluate(() => window.app.AC.playMusic({ name: 'du', loop: true }))
    await say(page, '3')
    // Stops the word but not the music, although both play at the same time.
    await page.evaluate(() => window.app.AC.stopSound())
    // Gives the word time to die away, so that what is measured next is the music.
    await page.waitForTimeout(1000)
    await expectLoudness(page).toBeGreaterThan(0.05)
    await page.evaluate(() => window.app.AC.stopMusic())
    await expectLoudness(page).toBeLessThan(0.001)
  })
})

test('before the first touch a sound is refused and over', async ({ page }) => {
  // Calls into the page count as touches too, so it speaks by itself.
  await page.addInitScript(() => {
    // The app is looked up only when an event calls this; it doesn't exist yet when the script is
    // installed.
    const speak = async () => console.log(await window.app.AC.sound(['3'], 1, false))
    addEventListener('load', speak)
    addEventListener('click', speak)
  })
  const says = (text: string) => page.waitForEvent('console', (line) => line.text() === text)
  // The listener is set up together with the visit, as the line may be logged before goto returns.
  // The refused sound must end with false instead of waiting for a touch.
  await Promise.all([says('false'), page.goto('/e2e/pages/audio.html')])
  // The same call succeeds once the click has unlocked the sound.
  await Promise.all([says('true'), page.mouse.click(100, 100)])
})

test('what has no recording is said with the built-in words, with no network too', async ({
  page,
  context,
}) => {
  await open(page)
  // The built-in words have to be there before the network goes.
  await catalogueLoaded(page)
  await context.setOffline(true)
  // Nobody has signed in or downloaded speech here. The questions try a leading sign, a zero
  // inside a number, a Latin "x" and a decimal point. "拨去" arrives as two characters, though it is
  // one entry among the built-in words.
  expect(await read(page, ['+1百05', '12x3', '3点5', '拨去'], 4)).toEqual([true, true, true, true])
})
