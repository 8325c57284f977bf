/*
 * Checks when play may begin on a device whose sound output does not open by itself. wait asks for
 * a start and lets pending promises settle, so begin has been called by then only if no tap is
 * needed. The mocks decide whether sound can play and whether the output opens.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { canPlay, openOutput } from '@/utils/audio/output'
import type { CalcType } from '@/questions/types/calcTypes'
import { newQa } from '@/questions/types/qa'
import { useHearing } from './useHearing'

vi.mock('@/utils/audio/output')

const exercise = (calcType: CalcType) => ({
  title: '',
  qa: newQa(),
  data: { calcType, exerciseMode: 'basic' as const },
})

/** Waits to begin with exercises of these modes, on a device that stays silent. */
async function wait(...modes: CalcType[]) {
  // The composable registers a disposal hook, so it needs a scope here, outside a component;
  // stopping that scope plays the screen going away.
  const scope = effectScope()
  const hearing = scope.run(useHearing)!
  const begin = vi.fn()
  const again = () => hearing.awaitHearing(modes.map(exercise)).then(begin)
  void again()
  await flushPromises()
  return { hearing, begin, again, scope }
}

beforeEach(() => {
  vi.mocked(canPlay).mockReturnValue(true)
  vi.mocked(openOutput).mockResolvedValue(false)
})

it('begins at the tap, whatever comes of it, and asks for no other', async () => {
  const { hearing, begin, again } = await wait('timer', 'tingshuxieshu')
  expect([hearing.needsTap, begin.mock.calls.length]).toEqual([true, 0])
  await hearing.tap()
  // The tap released the first request; this second one passes at once because the tap is
  // remembered, which makes two calls of begin.
  await again()
  expect([hearing.needsTap, begin.mock.calls.length]).toEqual([false, 2])
})

it('waits neither for what is only seen nor where no tap would help', async () => {
  const written = await wait('timer')
  vi.mocked(canPlay).mockReturnValue(false)
  const mute = await wait('listenheartcal')
  // Set back to true, so that the last case passes because the output opens and not because sound
  // is unavailable.
  vi.mocked(canPlay).mockReturnValue(true)
  vi.mocked(openOutput).mockResolvedValue(true)
  const heard = await wait('listenheartcal')
  for (const { begin } of [written, mute, heard]) expect(begin).toHaveBeenCalledOnce()
})

it('begins nothing on a screen that is gone', async () => {
  const { hearing, begin, scope } = await wait('listenheartcal')
  // The tap is still waiting for the output when the scope stops, so it goes on to an emptied
  // callback and the request stays pending.
  const tapped = hearing.tap()
  scope.stop()
  await tapped
  await flushPromises()
  expect(begin).not.toHaveBeenCalled()
})
