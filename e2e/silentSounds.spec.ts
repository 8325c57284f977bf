/*
 * Plays a whole paper through a small proxy that forwards all requests except those for mp3 and
 * wav files, and checks that every answer still reaches the server. The proxy takes the place of
 * the base URL.
 */
import { once } from 'node:events'
import { createServer, request as ask } from 'node:http'
import type { AddressInfo } from 'node:net'
import { answer, enterPaper, expect, test as base } from './contestDay'

/** The way to the server swallows every request for a sound. Each of them holds a real connection. */
const test = base.extend({
  baseURL: async ({ service }, use) => {
    const way = createServer((request, response) => {
      const { method, headers, url = '' } = request
      if (/\.(mp3|wav)(\?|$)/.test(url)) return
      const passedOn = ask(service.url + url, { method, headers }, (reply) => {
        response.writeHead(reply.statusCode ?? 500, reply.headers)
        reply.pipe(response)
      })
      // A failed forward breaks off the browser's request, so that only sounds are left hanging.
      request.pipe(passedOn.on('error', () => response.destroy()))
    })
    await once(way.listen(0), 'listening')
    await use(`http://localhost:${(way.address() as AddressInfo).port}`)
    // The swallowed requests never end by themselves, and close would wait for them.
    way.closeAllConnections()
    way.close()
  },
})

test('sounds without an answer keep no other answer from the server', async ({ page, contest }) => {
  await contest.start({ pattern: 2, questions: 3 })
  await enterPaper(page)
  const records = await contest.records()
  for (const { rightAnswer } of records) await answer(page, rightAnswer)
  await expect
    .poll(async () => (await contest.records()).map(({ arrivals }) => arrivals[0]?.answer))
    .toEqual(records.map(({ rightAnswer }) => rightAnswer))
})
