import type { Device } from './device'
import type { Journal } from './journal'

/** Milliseconds. The slowest server needs most of them. */
const LONGEST_SIGN_IN = 90_000

/** Whoever sees one of these may still be on the way in. */
const OUTSIDE = 'account busy nothing consent signedOut question dialog window'.split(' ')

/** Whoever signs in gets in, however slow the server is, and however often they press. */
export function createDoor(device: Device, journal: Journal) {
  let first: { at: number; slept: number; loads: number } | undefined

  return {
    /** The form is filled in, perhaps once more. */
    knock() {
      const { slept, loads } = device
      if (slept !== first?.slept || loads !== first.loads) {
        first = { at: journal.passed, slept, loads }
      } else if (journal.passed - first.at > LONGEST_SIGN_IN) {
        journal.fail('Whoever signs in does not get in')
      }
    },
    see(sight: string) {
      if (!OUTSIDE.includes(sight)) first = undefined
    },
  }
}
