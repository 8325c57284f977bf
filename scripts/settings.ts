import { inspect, parseEnv } from 'node:util'
import type { Plugin } from 'vite'
import { buildSettings, type SettingName } from '../src/config/buildSettings.ts'
import { contentPolicy, originsIn, type Settings } from './contentPolicy.ts'
import { frontEnds, textOf } from './frontEnds.ts'

const names = Object.keys(buildSettings) as SettingName[]

/** Words for whoever builds. Where in the code they come from would only hide them. */
class SettingsError extends Error {
  [inspect.custom] = () => this.message
}

function faultOf(name: SettingName, value: string | undefined, isNeeded: boolean) {
  const { without, form, otherwise } = buildSettings[name]
  if (!value) return isNeeded && `is missing: ${without}`
  if (form && !form.test(value)) return otherwise
  try {
    originsIn(name, value)
    return false
  } catch {
    return 'holds no address: one begins with https:// or with /'
  }
}

/** What one front end takes of all that is set. Throws, with all that is wrong, where it could not run. */
export function settingsFor(frontEnd: string, set: Settings): Settings {
  if (!frontEnds.includes(frontEnd)) {
    throw new SettingsError(`APP_MODE is "${frontEnd}", but can only be ${frontEnds.join(', ')}.`)
  }
  const isAmong = (list: readonly string[] = []) => list.includes(frontEnd)
  const taken = names.filter((name) => {
    const { neededBy, takenBy } = buildSettings[name]
    return isAmong(neededBy) || isAmong(takenBy)
  })
  const faults = taken.flatMap((name) => {
    const fault = faultOf(name, set[name], isAmong(buildSettings[name].neededBy))
    return fault ? [`  ${name} ${fault}`] : []
  })
  if (faults.length > 0) {
    const advice = 'Its settings stand in .env.production, and .env.example explains them.'
    throw new SettingsError(
      [`The ${frontEnd} app can't run like this.`, ...faults, advice].join('\n'),
    )
  }
  return Object.fromEntries(taken.map((name) => [name, set[name]]))
}

/** What a file holds in vain: settings that would be missed, or cut short, without a word. */
export function slipsIn(text: string) {
  const unknown = Object.keys(parseEnv(text)).filter(
    (name) => /^APP_(?!MODE$)/.test(name) && !(name in buildSettings),
  )
  const cut = Array.from(text.matchAll(/^(APP_\w+)=[^\s"'`]*#/gm), ([, name]) => name)
  return [
    ...unknown.map((name) => `No app takes ${name}`),
    ...cut.map((name) => `${name} ends before its #, unless it stands in quotes`),
  ]
}

function warnOfSlips(frontEnd: string, mode: string) {
  for (const end of ['', '.local', `.${mode}`, `.${mode}.local`, `.${mode}.${frontEnd}`]) {
    for (const slip of slipsIn(textOf(`.env${end}`))) console.warn(`.env${end}: ${slip}.`)
  }
}

/** Gives a build the settings of its front end, and no others. */
export function bundledSettings(frontEnd: string, set: Settings): Plugin {
  let settings: Settings = {}
  return {
    name: 'settings',
    apply: 'build',
    config(_, { mode }) {
      warnOfSlips(frontEnd, mode)
      settings = settingsFor(frontEnd, set)
      const define = names.map((name) => [
        `import.meta.env.${name}`,
        JSON.stringify(settings[name] ?? ''),
      ])
      return { define: Object.fromEntries(define) }
    },
    // Pages that Vite serves from the source have no policy.
    transformIndexHtml: (html) =>
      html.replace(
        /<meta charset[^>]*>/,
        `$&\n    <meta http-equiv="Content-Security-Policy" content="${contentPolicy(settings)}" />`,
      ),
  }
}
