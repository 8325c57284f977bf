import { readFile } from 'node:fs/promises'
import { extname, join, normalize } from 'node:path'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import type { Handler } from './http'

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.jpg': 'image/jpeg',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}

const isText = (type: string) => /^text|json|svg/.test(type)

/** Serves the files below `root`, and nothing beside them; texts compressed, as a real server does. */
export const folder =
  (root: string): Handler =>
  async ({ request, response, path: address }) => {
    try {
      const path = decodeURIComponent(address)
      // Seen from the top, no chain of ".." leads out of the folder.
      const file = join(root, normalize(path.endsWith('/') ? `${path}index.html` : path))
      const content = await readFile(file)
      const type = TYPES[extname(file)] ?? 'application/octet-stream'
      response.setHeader('Content-Type', type)
      // Their names change with their content.
      if (address.startsWith('/assets/')) response.setHeader('Cache-Control', 'max-age=31536000')
      if (isText(type) && request.headers['accept-encoding']?.includes('gzip')) {
        response.setHeader('Content-Encoding', 'gzip')
        response.end(await promisify(gzip)(content))
      } else {
        response.end(content)
      }
    } catch {
      response.writeHead(404).end()
    }
  }
