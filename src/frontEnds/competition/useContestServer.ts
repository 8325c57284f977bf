import { useSignedInDevice } from '@/app/useSignedInDevice'
import { softwareUpdator } from './softwareUpdator'
import { useCommandChannel } from './useCommandChannel'
import { useLeftovers } from './useLeftovers'
import { usePaperAhead } from './usePaperAhead'
import { usePolling } from './usePolling'

/** The contest client's standing connections to its server, for as long as the page lives. */
export function useContestServer() {
  useLeftovers(usePolling())
  usePaperAhead()
  void softwareUpdator()
  // Organisers can order another player to a tablet that has started anew, too.
  useSignedInDevice()
  return { onDeviceReady: useCommandChannel().open }
}
