import { useCommandChannel } from './useCommandChannel'
import { usePolling } from './usePolling'

/** The contest client's standing connections to its server, for as long as the page lives. */
export function useContestServer() {
  usePolling()
  return { onDeviceReady: useCommandChannel().open }
}
