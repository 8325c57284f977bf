/*
 * Opens the app's pages from one of several origins and returns a `Client`, so the caller need not
 * know which it has. Folders and built pages are read from disk, while the source goes through a
 * Vite server attached to the service's own HTTP server. Only that variant holds something to
 * close.
 */
import { access } from 'node:fs/promises'
import type { Server } from 'node:http'
import { join } from 'node:path'
import { createServer, type ViteDevServer } from 'vite'
import { frontEndConfig } from '../../scripts/frontEnds'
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

/** Prepares the app when it is first asked for. */
function fromSource(frontEnd: string, server: Server): Client {
  let vite: Promise<ViteDevServer> | undefined
  const open = () =>
    createServer({
      ...frontEndConfig(frontEnd, CLIENT_MODE),
      root: projectRoot,
      mode: CLIENT_MODE,
      logLevel: 'warn',
      server: { middlewareMode: true, ws: { server } },
    })
  return {
    serve: async ({ request, response }) => {
      // `??=` stores the promise before it settles, so requests that arrive together share one
      // Vite server.
      vite ??= open()
      const { middlewares } = await vite
      middlewares(request, response)
    },
    // If no request ever came, `vite` is still undefined and there is nothing to close.
    close: async () => (await vite)?.close(),
  }
}

async function asBuilt(frontEnd: string): Promise<Client> {
  const root = join(projectRoot, 'dist', frontEnd)
  // Checks up front, so a missing build makes `openClient` fail instead of showing up as 404s
  // later.
  await access(join(root, 'index.html')).catch(() => {
    throw new Error('There is no built client: run `npm run build:local` first')
  })
  return { serve: folder(root) }
}

export async function openClient(
  kind: ClientKind,
  frontEnd: string,
  server: Server,
): Promise<Client> {
  if (typeof kind === 'object') return { serve: folder(kind.folder) }
  if (kind === 'source') return fromSource(frontEnd, server)
  if (kind === 'built') return asBuilt(frontEnd)
  return { serve: ({ response }) => void response.writeHead(404).end() }
}
