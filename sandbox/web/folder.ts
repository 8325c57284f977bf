import { readFile } from 'node:fs/promises'
import { extname, join, normalize } from 'node:path'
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

/** Serves the files below `root`, and nothing beside them. */
export const folder =
  (root: string): Handler =>
  async ({ response, path: address }) => {
    try {
      const path = decodeURIComponent(address)
      // Seen from the top, no chain of ".." leads out of the folder.
      const file = join(root, normalize(path.endsWith('/') ? `${path}index.html` : path))
      const content = await readFile(file)
      response.writeHead(200, {
        'Content-Type': TYPES[extname(file)] ?? 'application/octet-stream',
        'Content-Length': content.length,
      })
      response.end(content)
    } catch {
      response.writeHead(404).end()
    }
  }
