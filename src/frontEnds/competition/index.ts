import { storageKey, useCompetitionStore } from '@/store/competition'
import type { FrontEnd } from '@/app/frontEnd'
import { competitionRoutes } from './routes'
import { contestTraits } from './traits'
import { useContestServer } from './useContestServer'

/** The contest client. */
export const frontEnd: FrontEnd = {
  ...contestTraits,
  storageKey,
  pageScale: 'page',
  routes: competitionRoutes,
  signIn: {
    routes: ['login', 'index'],
    openRoutes: ['privacy', 'services', 'preview'],
    home: '/competition/info',
  },
  useStore: useCompetitionStore,
  useServices: useContestServer,
}
