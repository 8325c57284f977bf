import { useEventListener } from '@vueuse/core'
import { ref, watch, type Ref } from 'vue'

/** How keys change a field. A paste, an undo or the browser's own filling in has another name, or none. */
const BY_KEYS = /^(insertText|insertCompositionText|insertFromComposition|delete)/

/**
 * Shows a password to whoever has typed it. One that was filled in, such as that of a remembered
 * account, stays hidden until the field has been emptied.
 */
export function useReveal(
  input: Readonly<Ref<HTMLInputElement | null>>,
  value: Readonly<Ref<string>>,
) {
  const revealed = ref(false)
  const isFilledIn = ref(value.value !== '')
  /** The text as the keys have left it. */
  let typed = ''

  function noteKeys({ target, inputType }: InputEvent) {
    if (input.value && target === input.value && BY_KEYS.test(inputType)) typed = input.value.value
  }
  // Before the field's own listeners: between two of them, the browser lets the watcher below run.
  useEventListener(document, 'input', (event) => noteKeys(event as InputEvent), { capture: true })

  watch(value, (text) => {
    if (text === '') isFilledIn.value = false
    // A sign-in cuts the spaces off.
    else if (text.trim() !== typed.trim()) {
      isFilledIn.value = true
      revealed.value = false
    }
  })

  return { revealed, isFilledIn }
}
