/*
 * Drives WebKit through its WebDriver service over HTTP and offers it as a View. openWebKit starts
 * a virtual screen and the driver, waits until the driver answers, opens a session and fits the
 * window. The methods of the view are then requests within that session, and close() ends the
 * session before both programs.
 */
import type { Page } from '@playwright/test'
import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { setTimeout as sleep } from 'node:timers/promises'
import { SIZE, type View } from './view'

/** A free screen and a free port, one pair for each process of the tests. */
const NUMBER = 100 + (process.pid % 1000)
/**
 * Process 4321 has NUMBER 421, so it uses screen :421 and port 20421. Ports run from 20100 to
 * 21099.
 */
const DRIVER = `http://127.0.0.1:${20_000 + NUMBER}`

async function call(method: string, path: string, body?: object): Promise<unknown> {
  const reply = await fetch(DRIVER + path, { method, body: body && JSON.stringify(body) })
  const { value } = (await reply.json()) as { value: unknown }
  if (!reply.ok) throw new Error(`${path}: ${JSON.stringify(value)}`)
  return value
}

async function end(program: ChildProcess) {
  program.kill()
  await once(program, 'exit')
}

/** The engine of iPads, as Debian has it. */
export async function openWebKit(): Promise<View> {
  // The window has a bar above the page.
  const screen = spawn('Xvfb', [`:${NUMBER}`, '-screen', '0', `${SIZE.width}x1000x24`])
  const driver = spawn('WebKitWebDriver', [`--port=${20_000 + NUMBER}`], {
    env: { ...process.env, DISPLAY: `:${NUMBER}`, TZ: 'Asia/Shanghai' },
  })
  // Until the driver listens, the request fails; that counts as not ready, and the loop asks
  // again.
  const isReady = () => call('GET', '/status').catch(() => undefined)
  while (!(await isReady())) await sleep(100)

  const { sessionId } = (await call('POST', '/session', { capabilities: {} })) as {
    sessionId: string
  }
  const ask = (method: string, path: string, body?: object) =>
    call(method, `/session/${sessionId}${path}`, body)

  // As the function is sent as text, it sees only its argument and the page. A missing argument
  // becomes null, since JSON has no undefined.
  const evaluate = (run: unknown, given?: unknown) =>
    ask('POST', '/execute/sync', {
      script: `return (${String(run)})(arguments[0])`,
      args: [given ?? null],
    })

  // The window is made taller by its bar, so that the page itself gets SIZE: a bar of 70 makes a
  // window of 870. The screen is 1000 high to leave room for this.
  const bar = Number(await evaluate(() => outerHeight - innerHeight))
  await ask('POST', '/window/rect', { ...SIZE, height: SIZE.height + bar })

  return {
    faults: [],
    evaluate: evaluate as Page['evaluate'],
    goto: (url) => ask('POST', '/url', { url }),
    async tap(x, y) {
      const [down, up] = ['pointerDown', 'pointerUp'].map((type) => ({ type, button: 0 }))
      const move = { type: 'pointerMove', x: Math.round(x), y: Math.round(y), duration: 0 }
      await ask('POST', '/actions', {
        actions: [{ type: 'pointer', id: 'finger', actions: [move, down, up] }],
      })
    },
    type: (text) =>
      ask('POST', '/actions', {
        actions: [
          {
            type: 'key',
            id: 'keys',
            actions: [...text].flatMap((value) => [
              { type: 'keyDown', value },
              { type: 'keyUp', value },
            ]),
          },
        ],
      }),
    screenshot: async () => Buffer.from(String(await ask('GET', '/screenshot')), 'base64'),
    async close() {
      await ask('DELETE', '')
      await Promise.all([driver, screen].map(end))
    },
  }
}
