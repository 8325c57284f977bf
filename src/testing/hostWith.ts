import { contestTraits } from '@/frontEnds/competition/traits'
import { provideHost, type AppStore, type FrontEndTraits } from '@/utils/host'

/** Gives what is tested a store that holds only what it needs, in the contest client or another app. */
export const hostWith = (store: object = {}, traits: Partial<FrontEndTraits> = {}) =>
  provideHost({
    store: store as AppStore,
    frontEnd: { ...contestTraits, ...traits },
    showLogin: () => {},
  })
