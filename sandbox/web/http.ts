import type { IncomingMessage, ServerResponse } from 'node:http'

export interface Exchange {
  request: IncomingMessage
  response: ServerResponse
  url: URL
  /** The address's path, below that of the area that serves it. */
  path: string
}

export type Handler = (exchange: Exchange) => void | Promise<void>

export interface Reply {
  status: number
  /** Sent as JSON, texts and bytes as they are. */
  body?: unknown
  /** The content's type, where `body` does not tell it. */
  type?: string
}

/** What a caller is told in place of an answer. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    message: string,
    readonly status = 200,
  ) {
    super(message)
  }
}

const BODY_LIMIT = 1_000_000

export async function readJson(request: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = []
  let size = 0
  // The connection stays: a body that is too large still gets its answer.
  for await (const chunk of request.iterator({ destroyOnReturn: false })) {
    size += chunk.length
    if (size > BODY_LIMIT) throw new Refusal('413', '请求的内容过大', 413)
    chunks.push(chunk)
  }
  if (size === 0) return undefined
  try {
    return JSON.parse(Buffer.concat(chunks).toString())
  } catch {
    throw new Refusal('400', '请求的内容不是有效的 JSON', 400)
  }
}

export function refusalFor(error: unknown): Refusal {
  if (error instanceof Refusal) return error
  if (error instanceof URIError) return new Refusal('400', '请求的地址有误', 400)
  console.error(error)
  return new Refusal('500', '服务器异常', 500)
}

export function replyTo(error: unknown): Reply {
  const { status, code, message } = refusalFor(error)
  return { status, body: { code, msg: message } }
}

export function send(response: ServerResponse, { status, body, type }: Reply) {
  const isRaw = typeof body === 'string' || Buffer.isBuffer(body)
  response.writeHead(status, {
    'Content-Type': type ?? `${isRaw ? 'text/plain' : 'application/json'}; charset=utf-8`,
    'Cache-Control': 'no-store',
  })
  response.end(isRaw ? body : JSON.stringify(body))
}

/** Breaks the connection in the middle of an answer: a browser would repeat a call without one. */
export function cutOff(response: ServerResponse) {
  response.writeHead(200, { 'Content-Length': 1 })
  response.flushHeaders()
  response.socket?.destroySoon()
}

/** Lets pages of other origins call, and read the token that a reply brings. */
export const forAllOrigins =
  (serve: Handler, allowedHeaders = ['Authorization', 'Content-Type']): Handler =>
  (exchange) => {
    const { request, response } = exchange
    const { origin } = request.headers
    response.setHeader('Vary', 'Origin')
    if (origin) {
      response.setHeader('Access-Control-Allow-Origin', origin)
      response.setHeader('Access-Control-Allow-Credentials', 'true')
      response.setHeader('Access-Control-Expose-Headers', 'Authorization')
    }
    if (request.method !== 'OPTIONS') return serve(exchange)
    response.writeHead(204, {
      'Access-Control-Allow-Methods': 'GET, POST, PUT, DELETE',
      'Access-Control-Allow-Headers': allowedHeaders.join(', '),
      'Access-Control-Max-Age': '600',
    })
    response.end()
  }
