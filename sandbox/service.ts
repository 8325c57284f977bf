import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { openCommandChannel } from './command/channel'
import { controlCalls, type Control } from './control/control'
import { restApi } from './rest/api'
import { schoolApi } from './school/api'
import { projectRoot } from './settings'
import { objectStorage, SIGNED_HEADERS } from './storage/storage'
import { openClient, type Client, type ClientKind } from './web/client'
import { folder } from './web/folder'
import { forAllOrigins, replyTo, send, type Handler } from './web/http'
import { termsPages } from './web/terms'
import { createWorld, type World } from './world'

export interface SandboxOptions {
  /** 0 takes a free one. */
  port: number
  client?: ClientKind
  /** The one that the client is; by default the contest client. */
  frontEnd?: string
  /** What the service knows at its start; it survives a restart in the hands of the caller. */
  world?: World
  /** The address to listen at; by default only this machine gets through. */
  host?: string
  /** What calls wait by, where a test has a clock of its own. */
  wait?: Control['wait']
}

const files = (path: string) => folder(join(projectRoot, path))

/** The local services: all that the apps expect of their servers, on one port. */
export async function startSandbox(options: SandboxOptions) {
  const { world = createWorld(), frontEnd = 'competition', wait = sleep } = options
  const control: Control = { requests: [], faults: [], wait }
  let client: Promise<Client> | undefined

  async function serve(request: IncomingMessage, response: ServerResponse) {
    const url = new URL(`http://localhost${request.url}`)
    const [, bucket] = /^([^.]+)\.localhost(:|$)/.exec(request.headers.host ?? '') ?? []
    if (bucket) {
      return storage({ request, response, url, path: `/${bucket}${url.pathname}` })
    }
    const [, name, path] = /^\/([^/]*)(.*)$/.exec(url.pathname) ?? []
    const area = areas.get(name)
    if (area) await area({ request, response, url, path })
    else await (await client)?.serve({ request, response, url, path: url.pathname })
  }

  const server = createServer((request, response) => {
    serve(request, response).catch((error: unknown) => send(response, replyTo(error)))
  })

  const sockets = new Set<Socket>()
  server.on('connection', (socket: Socket) => {
    sockets.add(socket)
    socket.on('close', () => sockets.delete(socket))
  })
  // Hears only of what the command channel has not taken; Vite's client is the other one.
  server.on('upgrade', ({ headers }, socket) => {
    if (!headers['sec-websocket-protocol']?.startsWith('vite-')) socket.destroy()
  })

  const channel = openCommandChannel(server, '/ws', '/sockjs/sockjs.min.js')
  const storage = forAllOrigins(objectStorage(world, control), SIGNED_HEADERS)
  const school = forAllOrigins(schoolApi(world, control))
  const areas = new Map<string, Handler>([
    ['api', forAllOrigins(restApi(world, control))],
    ['school', school],
    ['drills', school],
    ['storage', storage],
    ['files', forAllOrigins(files('sandbox/files'))],
    ['packages', termsPages()],
    ['bridge', files('sandbox/bridge')],
    ['sockjs', files('node_modules/sockjs-client/dist')],
    ['sandbox', controlCalls(control, world, channel)],
  ])

  async function stop() {
    channel.close()
    const closed = new Promise((resolve) => server.close(resolve))
    for (const socket of sockets) socket.destroy()
    await closed
    await (await client)?.close?.()
  }

  server.listen(options.port, options.host ?? '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  client = openClient(options.client ?? 'none', frontEnd, server)
  await client.catch(async (error: unknown) => {
    client = undefined
    await stop()
    throw error
  })
  return { url: `http://localhost:${port}`, port, stop }
}
