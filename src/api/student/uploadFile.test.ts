/*
 * Sends a picture with the real `uploadFile` to a small HTTP server in this process, which notes
 * the content type and the body it receives. The two are then compared, because a form can be
 * taken apart just with the boundary that its header names.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { expect, it, vi } from 'vitest'
import { hostWith } from '@/testing/hostWith'
import { uploadFile } from '.'

it('sends a picture as a form whose boundary the server is told', async () => {
  hostWith({ token: 'token' })
  let type = ''
  let form = ''
  const server = createServer((request, response) => {
    // The server may have another origin than the test's page, so it has to permit the request and
    // its `Authorization` header.
    response.setHeader('Access-Control-Allow-Origin', request.headers.origin ?? '*')
    response.setHeader('Access-Control-Allow-Credentials', 'true')
    response.setHeader('Access-Control-Allow-Headers', 'Authorization')
    // A preflight request carries no form, so it is answered before `type` and `form` are written.
    if (request.method === 'OPTIONS') return response.end()
    type = request.headers['content-type'] ?? ''
    void text(request).then((body) => {
      form = body
      response.end(JSON.stringify({ code: 0, data: { file_url: '/files/7.png' } }))
    })
  }).listen(0)
  // Port 0 lets the system pick a free port, which can be read once the server listens. The
  // address is therefore set after this wait and before the upload.
  await once(server, 'listening')
  vi.stubEnv('APP_BASE_API_STUD_TCR', `http://localhost:${(server.address() as AddressInfo).port}`)

  const reply = await uploadFile({ file: new File(['picture'], 'me.png', { type: 'image/png' }) })
  server.close()
  vi.unstubAllEnvs()
  expect(reply.data.file_url).toBe('/files/7.png')
  // Without a boundary in the header this is undefined, the split below finds no second piece, and
  // the test fails.
  const boundary = /^multipart\/form-data; boundary=(.+)$/.exec(type)?.[1]
  // Piece 0 is what precedes the first delimiter, so the picture is in piece 1. `[^]*` also runs
  // over the line breaks between the part's headers and its content.
  expect(form.split(`--${boundary}`)[1]).toMatch(/name="file"; filename="me.png"[^]*picture/)
})
