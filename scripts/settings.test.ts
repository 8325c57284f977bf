/*
 * Checks which settings a front end's build accepts, which it refuses and with what words, and
 * which lines of an env file are reported as useless. The cases give `settingsFor` the example or
 * the sandbox settings, some with a value replaced, and look at the text of the error it throws.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseEnv } from 'node:util'
import { loadEnv } from 'vite'
import { expect, it, vi } from 'vitest'
import { buildSettings } from '../src/config/buildSettings'
import { ownSettings, textOf } from './frontEnds'
import { settingsFor, slipsIn } from './settings'

const example = parseEnv(textOf('.env.example'))
const filledIn = parseEnv(textOf('.env.sandbox'))

/**
 * An empty text means that the settings were accepted.
 */
function faultsOf(frontEnd: string, settings: NodeJS.Dict<string>) {
  try {
    settingsFor(frontEnd, settings)
    return ''
  } catch (error) {
    return String(error)
  }
}

it('explains every setting in the example', () => {
  const names = Object.keys(example).filter((name) => name !== 'APP_MODE')
  expect(names.sort()).toEqual(Object.keys(buildSettings).sort())
})

it('names at once all that an app lacks, and nothing that only others need', () => {
  // The order counts here: faults are listed in the order of `buildSettings`.
  const missing = faultsOf('student', example).match(/APP_\w+/g)
  expect(missing).toEqual([
    'APP_TITLE',
    'APP_SHORT_NAME',
    'APP_ACCOUNT_KEY',
    'APP_TERMS_URL',
    'APP_BASE_API_STUD_TCR',
    'APP_BASE_API_3',
    'APP_BASE_API_4',
  ])
})

// The second value does parse as a URL, with `localhost:` as its protocol, and is refused for
// that.
it.each([
  ['student', 'APP_BASE_API_3', 'drills.example.com'],
  ['student', 'APP_TERMS_URL', 'localhost:8080'],
  ['competition', 'APP_SERVERS', 'http://192.168.1.10'],
  ['competition', 'APP_SERVERS', '[{"label":"A","domain":"192.168.1.10"}]'],
])('builds no %s app with %s=%s', (frontEnd, name, value) => {
  // As nothing is wrong beforehand, the fault found next can only come from the replaced value.
  expect(faultsOf(frontEnd, filledIn)).toBe('')
  expect(faultsOf(frontEnd, { ...filledIn, [name]: value })).toContain(`${name} holds no address`)
})

// Unquoted, the key ends before its # as `aB3`; in quotes it stays whole, and `\$` becomes a plain
// $.
it.each([
  ['aB3#kL9$xY7mN2pQ', false],
  [String.raw`"aB3#kL9\$xY7mN2pQ"`, true],
])('takes a key as it is written in any file, and only a whole one: %s', (written, isWhole) => {
  // What the surroundings set comes before any file.
  vi.stubEnv('APP_SM4_KEY', undefined)
  const folder = mkdtempSync(join(tmpdir(), 'settings-'))
  for (const end of ['', '.competition']) {
    writeFileSync(join(folder, `.env.production${end}`), `APP_SM4_KEY=${written}`)
  }
  const own = ownSettings('competition', 'production', folder)
  expect(own).toEqual(loadEnv('production', folder, 'APP_SM4_'))
  expect(faultsOf('competition', { ...filledIn, ...own }) === '').toBe(isWhole)
  rmSync(folder, { recursive: true })
  vi.unstubAllEnvs()
})

it('names what a file holds in vain', () => {
  // PATH lacks the prefix and the quoted title keeps its #, so neither is named.
  const slips = 'PATH=/\nAPP_SERVER=/a # b\nAPP_TITLE="a#b"\nAPP_ACCOUNT_KEY=aB3#kL9'
  expect(slipsIn(`${textOf('.env.example')}\n${slips}`)).toEqual([
    'No app takes APP_SERVER',
    'APP_ACCOUNT_KEY ends before its #, unless it stands in quotes',
  ])
})

it('names the apps where APP_MODE names none', () => {
  expect(faultsOf('students', filledIn)).toMatch(/"students".*competition.*student.*teacher/)
})
