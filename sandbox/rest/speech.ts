import type { CosCredentials, TtsCacheInfo, TtsItem } from '../../src/api/competition/types'
import { grantAccess } from '../storage/access'
import { TRAINING, type World } from '../world'
import type { Area } from './call'

/** What is read aloud, and the way to its recordings. */
export function speechCalls(world: World): Area {
  const ttsList = (scheduleId: string): TtsItem[] => world.speech.get(scheduleId) ?? []

  return {
    signedIn: {
      'GET /competitionPlayer/tts/credentials': ({ player }): CosCredentials =>
        grantAccess(world, player.committeeId),

      'GET /competitionPlayer/tts/cacheForCurrentDate': ({ query }): TtsCacheInfo => ({
        events: String(query.scheduleIds ?? '')
          .split(',')
          .map((id) => ({ ttsList: ttsList(id) })),
      }),

      'GET /competitionPlayer/tts/training': () => ({ ttsList: ttsList(TRAINING) }),

      'POST /competitionPlayer/soundTested': ({ player }) => {
        player.hasTestedSound = true
      },

      // Tells the organisers which tablets are ready; they have no console here.
      'POST /competitionPlayer/soundDownloaded': () => {},
    },
  }
}
