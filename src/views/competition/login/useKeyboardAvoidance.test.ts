/*
 * Checks the page shift without a real layout: the elements are stubs that report only their
 * edges, in a window 800 pixels high. focus plays a focusin event, show changes the keyboard's
 * height and waits a tick for the watcher.
 */
import { expect, it, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { runInApp } from '@/testing/mountApp'
import { useKeyboardAvoidance } from './useKeyboardAvoidance'

const edges = (position: { top?: number; bottom?: number }) => ({
  getBoundingClientRect: () => position,
})

function start() {
  vi.stubGlobal('innerHeight', 800)
  const keyboardHeight = ref(0)
  const { bottom, focusHandle } = runInApp(() =>
    useKeyboardAvoidance(() => keyboardHeight.value),
  ).result

  /** Focuses a field whose bottom edge rests `fieldBottom` below the top of the page. */
  const focus = (fieldBottom: number) => {
    // A page moved up by 130px has its top at -130, so a field resting at 700 is reported at 570,
    // and the difference is 700 again.
    const top = -parseFloat(bottom.value)
    const event = { currentTarget: edges({ top }), target: edges({ bottom: top + fieldBottom }) }
    focusHandle(event as unknown as FocusEvent)
  }
  const show = async (height: number) => {
    keyboardHeight.value = height
    await nextTick()
    return bottom.value
  }
  return { bottom, focus, show }
}

it('moves the page up only as far as the keyboard covers the field', async () => {
  const { focus, show } = start()
  focus(700)
  // Below the field 100 pixels are left: a keyboard of 80 stays clear of it, one of 300 covers
  // 200, and the gap of 30 makes 230.
  expect(await show(80)).toBe('0')
  expect(await show(300)).toBe('230px')
  expect(await show(0)).toBe('0')
})

it('follows to the next field while the keyboard stays', async () => {
  const { bottom, focus, show } = start()
  focus(600)
  expect(await show(300)).toBe('130px')
  focus(700)
  expect(bottom.value).toBe('230px')
})
