import { afterEach, expect, it, vi } from 'vitest'
import { inOneTab } from './oneTab'

afterEach(() => vi.unstubAllGlobals())

it.each([
  ['has no locks', {}],
  [
    'refuses them',
    { locks: { query: () => Promise.reject(new DOMException('', 'SecurityError')) } },
  ],
])('does the work all the same where the browser %s', async (_, navigator) => {
  vi.stubGlobal('navigator', navigator)
  expect(await inOneTab('save', async () => 'saved')).toBe('saved')
})
