import type { Plugin } from 'vite'

type Settings = Record<string, string | undefined>

/** Settings that name a server of which the app asks data or pictures. */
const SERVERS = [
  'APP_COMPETITION_DOMAIN',
  'APP_COS_DOMAIN',
  'APP_BASE_API_3',
  'APP_BASE_API_4',
] as const

/** A policy takes `*` in place of a host's first names alone: all up to the bucket's. */
const forAnyBucket = (address: string) => address.replace(/(?<=\/\/)[^/]*\{bucket\}[^/.:]*/, '*')

function serverOrigins(settings: Settings): string[] {
  const offered = JSON.parse(settings.APP_SERVERS || '[]') as { domain: string }[]
  const addresses = [...SERVERS.map((name) => settings[name]), ...offered.map((one) => one.domain)]
  const origins = addresses.flatMap((one) => (one ? new URL(forAnyBucket(one)).origin : []))
  return [...new Set(origins)]
}

/**
 * What the built app may load, and from where. Code and styles come from the app's own files alone;
 * data and pictures from the servers of the settings too.
 */
export function contentPolicy(settings: Settings): string {
  const servers = serverOrigins(settings)
  const sockets = servers.map((origin) => origin.replace('http', 'ws'))
  const rules = {
    'default-src': ["'none'"],
    'script-src': ["'self'"],
    'style-src': ["'self'"],
    'font-src': ["'self'"],
    'img-src': ["'self'", 'data:', 'blob:', ...servers],
    'media-src': ["'self'"],
    'worker-src': ["'self'"],
    'connect-src': ["'self'", ...servers, ...sockets],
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
