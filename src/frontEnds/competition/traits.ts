/*
 * Constant traits of the contest client, spread into its front end.
 */
import type { FrontEndTraits } from '@/utils/host'

export const contestTraits: FrontEndTraits = {
  terminal: 'ketang',
  isContest: true,
  downloadsSpeech: true,
  sumColour: 'default',
}
