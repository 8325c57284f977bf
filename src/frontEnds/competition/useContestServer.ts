import { softwareUpdator } from './softwareUpdator'
import { useCommandChannel } from './useCommandChannel'
import { useLeftovers } from './useLeftovers'
import { usePolling } from './usePolling'

/** The contest client's standing connections to its server, for as long as the page lives. */
export function useContestServer() {
  useLeftovers(usePolling())
  void softwareUpdator()
  return { onDeviceReady: useCommandChannel().open }
}
