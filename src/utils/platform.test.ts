/*
 * Checks how the device platform and the desktop shell are recognised from stubbed browser globals
 * and from plain page objects.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { devicePlatform, iOS, isDesktopShell } from './platform'

afterEach(() => vi.unstubAllEnvs())

it.each([
  ['iPhone', 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)', true, 'ios'],
  ['MacIntel', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', true, 'ios'],
  ['MacIntel', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', false, ''],
  ['Linux armv8l', 'Mozilla/5.0 (Linux; Android 13; Tablet)', true, 'android'],
])('%s, %s, touch %s: "%s"', (platform, userAgent, hasTouch, name) => {
  vi.stubGlobal('navigator', { platform, userAgent })
  // The two Mac rows differ in this alone. The key's presence counts, not its value, so null is
  // enough.
  vi.stubGlobal('document', hasTouch ? { ontouchend: null } : {})
  vi.stubEnv('DEV', false)
  expect(devicePlatform()).toBe(name)
  expect(iOS()).toBe(name === 'ios')
  // Development mode replaces only the empty answer; a recognised device keeps its name.
  vi.stubEnv('DEV', true)
  expect(devicePlatform()).toBe(name || 'development')
})

/**
 * Assigning the object to its own `global` copies a page where `global` is the window itself:
 * process and versions exist, but no Node version does.
 */
const polyfilled = { process: { versions: {} } }
it.each([
  ['the shell', { global: { process: { versions: { node: '20.19.0' } } } }, true],
  ['a browser', {}, false],
  ['a browser with global = window', Object.assign(polyfilled, { global: polyfilled }), false],
  ['a browser with an empty global', { global: {} }, false],
])('tells %s', (_, page, isShell) => {
  expect(isDesktopShell(page)).toBe(isShell)
})
