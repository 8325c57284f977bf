import { inject, onScopeDispose, watch } from 'vue'
import {
  matchedRouteKey,
  onBeforeRouteLeave,
  onBeforeRouteUpdate,
  useRouter,
  type HistoryState,
} from 'vue-router'
import { useAppStore } from '@/utils/host'

type BackButton = () => HTMLElement | null | undefined

/** Those of all pages and dialogs that are open. */
const buttons = new Set<BackButton>()

const isSeen = (element: HTMLElement) => element.getClientRects().length > 0

const placeNow = () => Number((window.history.state as HistoryState | null)?.position)

/** An inner page, or a dialog, comes later in the document. */
const isInnermost = (button: HTMLElement) =>
  ![...buttons].some((find) => {
    const other = find()
    const isLater = (other?.compareDocumentPosition(button) ?? 0) & Node.DOCUMENT_POSITION_PRECEDING
    return other && isLater && isSeen(other)
  })

/**
 * The device's back key presses this button. For buttons that close a dialog, or lead to another page of
 * the same screen; that of the innermost one answers.
 */
export function useBackButton(find: BackButton) {
  // Beside the app's screens, the key has nothing to do with it.
  if (!inject(matchedRouteKey, undefined)?.value) return
  const store = useAppStore()
  const { history } = useRouter().options
  /** Of the page, in the history. The key moves that first, the menu does not. */
  let place = 0

  function press() {
    const button = find()
    const isBackKey = placeNow() < place
    // Whom a silent server keeps waiting can still leave the screen.
    if (!isBackKey || store.isLoading || !button || !isSeen(button)) return true
    if (!isInnermost(button)) return true
    // Once the router has taken the history back to where it was.
    window.addEventListener('popstate', () => button.click(), { once: true })
    return false
  }
  onBeforeRouteLeave(press)
  onBeforeRouteUpdate(press)

  buttons.add(find)
  onScopeDispose(() => buttons.delete(find))

  watch(find, (button) => {
    if (!button) return
    // On the app's first screen the key would close the app: it needs a step that it can take back.
    if (!history.state.back) history.push(history.location)
    place = placeNow()
  })
}
