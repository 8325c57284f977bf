import type { BrowserContext, CDPSession, Request, Route } from '@playwright/test'
import { AsyncResource } from 'node:async_hooks'
import { join } from 'node:path'
import { projectRoot } from '../../sandbox/settings'
import { findTestBrowser } from '../../scripts/browser'
import { leave } from '../homeKey'
import { openTablet } from '../tablet'
import type { Journal } from './journal'
import { installSpeaker } from './speaker'
import { installTimeouts } from './timeouts'

export const DEVICE_CODE = 'tablet'

/** Milliseconds within which the app writes down what has changed. */
const SAVING = 1500

const LONGEST_NOTE = 400

const OF_SERVER = /^\/(api|school|drills|storage|files|sockjs|ws)\//
const TERMS = '/packages/'
const ANSWERS = /\/(\w*answer\w*|save)$/i
/** Before it sends homework once more, the app looks for what has arrived. */
const LOOKS = /\/homework\/detail$/

/**
 * What the app tells where nothing is wrong: a page that loads anew drops its calls, and is silent
 * until it is touched; a contest goes on, and a download may be done before its film begins.
 */
const USUAL = /ServerFailure$|needs a touch|has moved on$|^The film does not play: AbortError/

/** The app lies on the tablet itself: it starts without a network too. The terms stay shut. */
async function installApp(context: BrowserContext, frontEnd: string) {
  await context.addInitScript(() => (window.open = () => null))
  await context.addInitScript(installSpeaker)
  await context.route(
    ({ pathname }) => !OF_SERVER.test(pathname),
    // It stays a part of its test's step.
    AsyncResource.bind((route: Route) => {
      const { pathname } = new URL(route.request().url())
      if (pathname.startsWith(TERMS)) return route.abort('aborted')
      const folder = pathname.startsWith('/bridge/') ? 'sandbox' : `dist/${frontEnd}`
      const file = pathname === '/' ? 'index.html' : pathname
      return route.fulfill({ path: join(projectRoot, folder, file) })
    }),
  )
}

/** Runs in the page. The browser's own quota would take half a minute to act on the database. */
function fillStorage() {
  for (let size = 2 ** 22; size >= 1; size /= 2) {
    try {
      localStorage.setItem(`filler ${size}`, 'x'.repeat(size))
    } catch {
      // Half of it may still fit.
    }
  }
  const { commit } = IDBTransaction.prototype
  IDBTransaction.prototype.commit = IDBTransaction.prototype.abort
  addEventListener('room', () => (IDBTransaction.prototype.commit = commit), { once: true })
}

/** Runs in the page. */
function makeRoom() {
  for (const key of Object.keys(localStorage)) {
    if (key.startsWith('filler')) localStorage.removeItem(key)
  }
  dispatchEvent(new Event('room'))
}

/**
 * A tablet with the app. Its time stands still, but for what is let pass here. Where nothing breaks,
 * errors in the console are faults, and posts that go out twice.
 */
export async function openDevice(
  url: string,
  journal: Journal,
  isCalm = false,
  frontEnd = 'competition',
) {
  let isOffline = false
  let isFull = false
  let starts = 0
  let loads = 0
  let slept = 0
  let isAsleep = false
  /** By then the app has written down what it could not write before. */
  let savedAt = 0
  let hasForgotten = false
  /** Keys of recordings that are not in the object storage. */
  const lost = new Set<string>()

  /** Posts without a reply. */
  const posts = new Set<string>()
  /** Bodies of all posts. */
  const posted: string[] = []
  /** Those to which the server has said no, and the queries of such looks. */
  const refused = new Set<string>()
  /** What was posted, and may go out once more: the tablet does not know that it has arrived. */
  const doubtful: string[] = []
  const answered: string[] = []
  /** Bodies of which the tablet knows for good that one post has arrived. */
  const settled = new Set<string>()
  /** Posts of which the tablet has lost its own record. */
  const forgotten: string[] = []
  const nameOf = (request: Request) => `${request.url()} ${request.postData()}`

  function notePost(request: Request) {
    if (request.method() !== 'POST') return
    const name = nameOf(request)
    if (isCalm && posts.has(name)) journal.fail(`Posted twice: ${name}`)
    posts.add(name)
    posted.push(request.postData() ?? '')
    doubtful.push(request.postData() ?? '')
  }

  async function noteReply(request: Request) {
    // A tablet that sleeps may have given up the call by the time it reads the reply.
    const isAwaited = posts.delete(nameOf(request)) && !isAsleep
    const text = request.postData() ?? ''
    // Of a browser that is killed meanwhile nothing more can be learnt.
    const response = request.failure() ? null : await request.response().catch(() => null)
    // A gateway knows nothing of the server behind it.
    if (isAwaited && response && response.status() < 500) answered.push(text)
    const { pathname, search } = new URL(request.url())
    const isLook = LOOKS.test(pathname)
    if (!isLook && !ANSWERS.test(pathname)) return
    const reply = await response?.text().catch(() => 'cut off')
    if (response?.status() === 404 || reply?.includes('"code":1,')) refused.add(text || search)
    if (isLook) return
    const failure = request.failure()?.errorText ?? 'the tablet has gone out'
    const outcome = response ? `${response.status()} ${reply}` : failure
    // A homework comes with all its questions.
    const body = text.slice(0, LONGEST_NOTE)
    journal.note(`    ${pathname.split('/').at(-1)} ${body}: ${outcome}`)
  }

  const isLost = ({ pathname }: URL) => {
    const path = decodeURIComponent(pathname)
    return [...lost].some((key) => path.endsWith(`/${key}`))
  }

  /** The tablet has written down by now what it knows, unless it is full. */
  function settle() {
    const isWritten = !isFull && journal.passed >= savedAt
    for (const body of answered.splice(0)) {
      if (!isWritten) continue
      doubtful.splice(doubtful.indexOf(body), 1)
      settled.add(body)
    }
  }

  function noteLoad() {
    loads += 1
    hasForgotten = isFull || journal.passed < savedAt
    if (hasForgotten) forgotten.push(...doubtful.filter((body) => !settled.has(body)))
  }

  async function start(context: BrowserContext) {
    starts += 1
    await installApp(context, frontEnd)
    // Where nothing breaks, a busy machine must not pass for a silent server.
    if (!isCalm) await context.addInitScript(installTimeouts)
    await context.route(isLost, (route) => route.fulfill({ status: 404 }))
    await context.setOffline(isOffline)
    // However slow the browser is, its clock has not passed the moment at which it stops.
    await context.clock.install({ time: journal.time - 60_000 })
    journal.pass(1000)
    await context.clock.pauseAt(journal.time)
    context.on('weberror', (error) => journal.fail(`The page: ${error.error().message}`))
    context.on('console', (message) => {
      const text = message.text()
      if (message.type() !== 'error' || text.startsWith('Failed to load')) return
      if (isCalm && !USUAL.test(text)) journal.fail(text)
      else journal.note(`    ${text}`)
    })
    context.on('request', notePost)
    context.on('requestfinished', noteReply)
    context.on('requestfailed', noteReply)
    const [page] = context.pages()
    page.on('domcontentloaded', noteLoad)
    await page.goto(`/?device=${DEVICE_CODE}`)
  }

  const tablet = await openTablet(
    {
      executablePath: findTestBrowser(),
      // The app does not come from the address of its server.
      args: ['--disable-features=LocalNetworkAccessChecks'],
      baseURL: url,
      viewport: { width: 1280, height: 800 },
      hasTouch: true,
      locale: 'zh-CN',
      timezoneId: 'Asia/Shanghai',
    },
    start,
  )

  async function command(...commands: Parameters<CDPSession['send']>[]) {
    const session = await tablet.page.context().newCDPSession(tablet.page)
    for (const [name, fields] of commands) await session.send(name, fields)
    await session.detach()
  }

  return {
    get page() {
      return tablet.page
    },
    /** How often the browser has started. */
    get starts() {
      return starts
    },
    /** How often the app has started. */
    get loads() {
      return loads
    },
    /** Milliseconds that the tablet has slept. */
    get slept() {
      return slept
    },
    /** When the app started last, there had been no place to write anything down. */
    get hasForgotten() {
      return hasForgotten
    },
    /** Bodies of all posts, one that went out twice as often. */
    posted: posted as readonly string[],
    /** Bodies of posts, and queries of looks, to which the server has said no at some time. */
    refused: refused as ReadonlySet<string>,
    /** Bodies of posts that may have gone out once more. */
    doubtful: doubtful as readonly string[],
    /** Bodies of posts that may go out once more even where the app looks before it does. */
    forgotten: forgotten as readonly string[],
    loseRecordings: (keys: readonly string[]) => keys.forEach((key) => lost.add(key)),
    close: tablet.close,
    kill() {
      forgotten.push(...posts)
      return tablet.kill()
    },
    async reload() {
      await tablet.page.reload()
    },
    async pass(milliseconds: number) {
      await tablet.page.clock.runFor(milliseconds)
      journal.pass(milliseconds)
      settle()
    },
    /** Time goes on, and nothing else does. */
    async sleep(milliseconds: number) {
      slept += milliseconds
      isAsleep = true
      await leave(tablet.page, async () => {
        await command(
          ['Page.setWebLifecycleState', { state: 'frozen' }],
          ['Page.setWebLifecycleState', { state: 'active' }],
        )
        await tablet.page.clock.fastForward(milliseconds)
      })
      isAsleep = false
      posts.clear()
      journal.pass(milliseconds)
    },
    /** Puts the clock forward, or back. */
    async setClock(milliseconds: number) {
      journal.time += milliseconds
      await tablet.page.clock.setSystemTime(journal.time)
    },
    async setOffline(offline: boolean) {
      isOffline = offline
      await tablet.page.context().setOffline(offline)
    },
    /** Leaves no place on the device. What comes back makes room again. */
    async fillStorage() {
      await tablet.page.evaluate(fillStorage)
      isFull = true
      return async () => {
        await tablet.page.evaluate(makeRoom)
        isFull = false
        savedAt = journal.passed + SAVING
      }
    },
  }
}

export type Device = Awaited<ReturnType<typeof openDevice>>
