import type { Plugin } from 'vite'
import * as servers from '../src/config/servers.ts'

type Settings = Record<string, string | undefined>

/** A policy takes `*` in place of a host's first names alone: all up to the bucket's. */
const forAnyBucket = (address: string) => address.replace(/(?<=\/\/)[^/]*\{bucket\}[^/.:]*/, '*')

/** A path alone leads to the app's own server, which is allowed in any case. */
const isPath = (address: string) => /^\/(?!\/)/.test(address)

function serverOrigins(settings: Settings): string[] {
  const offered = JSON.parse(settings.APP_SERVERS || '[]') as { domain: string }[]
  const addresses = [
    ...Object.keys(servers).map((name) => settings[name]),
    ...offered.map(({ domain }) => domain),
  ]
  const origins = addresses.flatMap((one) =>
    one && !isPath(one) ? new URL(forAnyBucket(one)).origin : [],
  )
  return [...new Set(origins)]
}

/**
 * What the built app may load, and from where. Code and styles come from the app's own files alone;
 * data and pictures from the servers of the settings too.
 */
export function contentPolicy(settings: Settings): string {
  const origins = serverOrigins(settings)
  const sockets = origins.map((origin) => origin.replace('http', 'ws'))
  const rules = {
    'default-src': ["'none'"],
    'script-src': ["'self'"],
    'style-src': ["'self'"],
    'font-src': ["'self'"],
    'img-src': ["'self'", 'data:', 'blob:', ...origins],
    'media-src': ["'self'"],
    'worker-src': ["'self'"],
    'connect-src': ["'self'", ...origins, ...sockets],
    'base-uri': ["'self'"],
    'form-action': ["'none'"],
  }
  return Object.entries(rules)
    .map(([kind, sources]) => [kind, ...sources].join(' '))
    .join('; ')
}

/** Writes the policy into every built page. Pages that Vite serves from the source have none. */
export const contentPolicyTag = (settings: Settings): Plugin => ({
  name: 'content-policy',
  apply: 'build',
  transformIndexHtml: (html) =>
    html.replace(
      /<meta charset[^>]*>/,
      `$&\n    <meta http-equiv="Content-Security-Policy" content="${contentPolicy(settings)}" />`,
    ),
})
