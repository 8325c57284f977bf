import { access } from 'node:fs/promises'
import type { Server } from 'node:http'
import { join } from 'node:path'
import { createServer } from 'vite'
import { CLIENT_MODE, projectRoot } from '../settings'
import { folder } from './folder'
import type { Handler } from './http'

/**
 * The app as Vite serves it from its source, as it was built last, other built pages in a folder, or
 * no app at all.
 */
export type ClientKind = 'source' | 'built' | 'none' | { folder: string }

export interface Client {
  serve: Handler
  close?(): Promise<void>
}

async function fromSource(server: Server): Promise<Client> {
  const vite = await createServer({
    root: projectRoot,
    mode: CLIENT_MODE,
    logLevel: 'warn',
    server: { middlewareMode: true, ws: { server } },
  })
  return {
    serve: ({ request, response }) => vite.middlewares(request, response),
    close: () => vite.close(),
  }
}

async function asBuilt(): Promise<Client> {
  const root = join(projectRoot, 'dist')
  await access(join(root, 'index.html')).catch(() => {
    throw new Error('There is no built client: run `npm run build:local` first')
  })
  return { serve: folder(root) }
}

export async function openClient(kind: ClientKind, server: Server): Promise<Client> {
  if (typeof kind === 'object') return { serve: folder(kind.folder) }
  if (kind === 'source') return fromSource(server)
  if (kind === 'built') return asBuilt()
  return { serve: ({ response }) => void response.writeHead(404).end() }
}
