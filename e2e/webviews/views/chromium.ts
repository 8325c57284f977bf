/*
 * Drives a Chromium over its debugging pipe and offers it as a View. openChromium starts the
 * program with a profile of its own, opens a page, attaches to it and sets its size and touch.
 * From then on the methods of the view go through ask, which adds the session of that page to
 * send. Replies find their callers by id, while uncaught exceptions arrive as events and gather in
 * faults.
 */
import type { Page } from '@playwright/test'
import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Readable, Writable } from 'node:stream'
import { setTimeout as sleep } from 'node:timers/promises'
import { SIZE, type View } from './view'

interface Message {
  id?: number
  method?: string
  params?: object
  result?: Record<string, unknown>
  error?: { message: string }
}

/** Speaks to a browser through its pipe: every message ends with a zero. */
function connect(input: Writable, output: Readable, onEvent: (event: Message) => void) {
  const replies = new Map<number, (reply: Message) => void>()
  let rest = ''
  output.setEncoding('utf8').on('data', (text: string) => {
    // A chunk may end inside a message. The piece after the last zero waits in rest for the next
    // chunk: '{"id":1}\0{"id' gives one message and keeps '{"id'.
    const messages = (rest + text).split('\0')
    rest = messages.pop() ?? ''
    for (const one of messages) {
      const message = JSON.parse(one) as Message
      // Events carry no id; a reply repeats the id of its request.
      if (message.id === undefined) onEvent(message)
      else replies.get(message.id)?.(message)
    }
  })

  let sent = 0
  return async function send(method: string, params: object = {}, sessionId?: unknown) {
    const id = (sent += 1)
    input.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
    const { result = {}, error } = await new Promise<Message>((resolve) => replies.set(id, resolve))
    replies.delete(id)
    if (error) throw new Error(`${method}: ${error.message}`)
    return result
  }
}

export async function openChromium(program: string): Promise<View> {
  const profile = await mkdtemp(join(tmpdir(), 'view-'))
  const browser = spawn(
    program,
    [
      ...['--headless', '--no-sandbox', '--disable-gpu', '--hide-scrollbars', '--mute-audio'],
      ...['--remote-debugging-pipe', `--user-data-dir=${profile}`, 'about:blank'],
    ],
    {
      env: { ...process.env, TZ: 'Asia/Shanghai' },
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    },
  )
  // Listened for from the start, so that close() also returns when the browser has ended before it
  // is called.
  const ended = new Promise((resolve) => browser.once('exit', resolve))

  const faults: string[] = []
  // Descriptors 3 and 4 are the pipe: the browser reads commands from 3 and writes its replies to
  // 4.
  const [, , , input, output] = browser.stdio
  const send = connect(input as Writable, output as Readable, ({ method, params }) => {
    if (method === 'Runtime.exceptionThrown') faults.push(JSON.stringify(params))
  })
  const { targetId } = await send('Target.createTarget', { url: 'about:blank' })
  const { sessionId } = await send('Target.attachToTarget', { targetId, flatten: true })
  const ask = (method: string, params?: object) => send(method, params, sessionId)

  await ask('Runtime.enable')
  await ask('Emulation.setDeviceMetricsOverride', { ...SIZE, deviceScaleFactor: 1, mobile: true })
  await ask('Emulation.setTouchEmulationEnabled', { enabled: true })

  // The function travels as source text, so it can use only its argument and what the page has,
  // not variables around it. Its argument must survive JSON, and so must its result. A promise is
  // awaited in the page.
  async function evaluate(run: unknown, given?: unknown) {
    const { result, exceptionDetails } = await ask('Runtime.evaluate', {
      expression: `(${String(run)})(${JSON.stringify(given)})`,
      awaitPromise: true,
      returnByValue: true,
    })
    if (exceptionDetails) throw new Error(JSON.stringify(exceptionDetails))
    return (result as { value: unknown }).value
  }

  return {
    faults,
    evaluate: evaluate as Page['evaluate'],
    async goto(url) {
      await ask('Page.navigate', { url })
      while (!(await evaluate(() => document.readyState === 'complete'))) await sleep(50)
    },
    async tap(x, y) {
      await ask('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] })
      await ask('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    },
    type: (text) => ask('Input.insertText', { text }),
    async screenshot() {
      const { data } = await ask('Page.captureScreenshot')
      return Buffer.from(String(data), 'base64')
    },
    async close() {
      browser.kill('SIGKILL')
      // The profile is in use until the browser has gone, so its removal waits for the exit.
      await ended
      // Its helpers end a little later.
      await rm(profile, { recursive: true, force: true, maxRetries: 9 })
    },
  }
}
