import { useCommandChannel } from './useCommandChannel'
import { useLeftovers } from './useLeftovers'
import { usePolling } from './usePolling'
import { useScreensAhead } from './useScreensAhead'

/** The contest client's standing connections to its server, for as long as the page lives. */
export function useContestServer() {
  useLeftovers(usePolling())
  useScreensAhead()
  return { onDeviceReady: useCommandChannel().open }
}
