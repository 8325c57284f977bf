import { competitionRoutes } from './routes'
import { useCompetitionStore } from '@/store/competition'
import { useContestServer } from './useContestServer'

/** The contest client: its routes, its store, and what runs beside its screens. */
export const frontEnd = {
  routes: competitionRoutes,
  useStore: useCompetitionStore,
  useServices: useContestServer,
}
