import { ref, watch } from 'vue'

/** Room left between the field and the keyboard, in pixels. */
const GAP = 30

/** Moves a page up while the on-screen keyboard would cover the field in use. */
export function useKeyboardAvoidance(keyboardHeight: () => number) {
  /** How far the page is moved up. */
  const bottom = ref('0')
  /** Bottom edge of the field, measured in the page where it rests. */
  let targetBottom = 0

  function keyboardHeightChange(height: number) {
    const covered = height - (window.innerHeight - targetBottom)
    if (height === 0) bottom.value = '0'
    else if (covered > 0) bottom.value = `${covered + GAP}px`
  }

  /** For the page's `focusin`. */
  function focusHandle({ currentTarget, target }: FocusEvent) {
    const edges = (element: EventTarget | null) => (element as Element).getBoundingClientRect()
    targetBottom = edges(target).bottom - edges(currentTarget).top
    keyboardHeightChange(keyboardHeight())
  }

  watch(keyboardHeight, keyboardHeightChange)

  return { bottom, focusHandle }
}
