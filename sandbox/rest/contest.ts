import type { AreaConfig, CompetitionInfo, RecycleInfo } from '../../src/api/competition/types'
import { Refusal } from '../web/http'
import { sameId, type World } from '../world'
import type { Area } from './call'

/** What goes on today: no contest, and no training yet. */
export const contestCalls = (world: World): Area => ({
  signedIn: {
    'GET /competitionArea/:id': ({ params }): AreaConfig => {
      const area = world.areas.find(({ id }) => sameId(id, params.id))
      if (!area) throw new Refusal('100401', '赛区不存在')
      return area
    },
    'GET /competitionPlayer/poll': ({ player }): RecycleInfo => ({
      scheduleIds: [],
      playerInfo: { soundTestState: player.hasTestedSound ? 'TESTED' : 'UNTESTED' },
    }),
    'GET /competitionPlayer/info': (): CompetitionInfo => ({ type: 1, payload: { events: [] } }),
  },
})
