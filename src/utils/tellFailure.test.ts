// @vitest-environment node
import { withTimeout } from 'es-toolkit'
import { expect, it, vi } from 'vitest'
import { LostFile } from './files'
import { tellFailure } from './tellFailure'
import { toast } from './toast'

vi.mock('./toast')

// In jsdom an exception is no error, as it is in every browser.
it('shows the reason of an error of ours, and none for a lost file or a time that has run out', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const late = await withTimeout(() => new Promise(() => {}), 1).catch((error: unknown) => error)
  for (const error of [new Error('题目不足'), new LostFile('a.js did not come'), late]) {
    tellFailure(error, { text: '获取失败' })
  }
  const told = vi.mocked(toast).mock.calls.map(([, text]) => text)
  expect(told).toEqual(['题目不足', '获取失败', '获取失败'])
})
