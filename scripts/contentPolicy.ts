import { buildSettings, type SettingName } from '../src/config/buildSettings.ts'

export type Settings = Partial<Record<string, string>>

/** A policy takes `*` in place of a host's first names alone: all up to the bucket's. */
const forAnyBucket = (address: string) => address.replace(/(?<=\/\/)[^/]*\{bucket\}[^/.:]*/, '*')

/** A path alone leads to the app's own server, which is allowed in any case. */
const isPath = (address: string) => /^\/(?!\/)/.test(address)

function originOf(address: string): string[] {
  if (isPath(address)) return []
  const { protocol, origin } = new URL(forAnyBucket(address))
  if (!/^https?:$/.test(protocol)) throw new Error('This is no web address')
  return [origin]
}

/** The origins to which a setting leads, beside the app's own. Throws where it should hold an address. */
export function originsIn(name: SettingName, value = ''): string[] {
  const { leadsTo } = buildSettings[name]
  if (!value || !leadsTo) return []
  if (leadsTo !== 'servers') return originOf(value)
  return (JSON.parse(value) as { domain: string }[]).flatMap(({ domain }) => originOf(domain))
}

function serverOrigins(settings: Settings): string[] {
  const names = Object.keys(buildSettings) as SettingName[]
  const servers = names.filter((name) => buildSettings[name].leadsTo !== 'page')
  return [...new Set(servers.flatMap((name) => originsIn(name, settings[name])))]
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
    'connect-src': ["'self'", ...origins, ...sockets],
    'base-uri': ["'self'"],
    'form-action': ["'none'"],
  }
  return Object.entries(rules)
    .map(([kind, sources]) => [kind, ...sources].join(' '))
    .join('; ')
}
