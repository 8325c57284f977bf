/*
 * Lists what the app has to read aloud and grants access to the recordings. Each list joins the
 * speech of a sitting's questions with what `world.speech` holds under the same id, be it a
 * schedule's or that of the trainings.
 */
import type { CosCredentials, TtsCacheInfo, TtsItem } from '../../src/api/competition/types'
import { dayOf, schedulesOf } from '../contest/conductor'
import type { Schedule, Sitting } from '../contest/record'
import { speechOf } from '../contest/speech'
import { grantAccess } from '../storage/access'
import { sameId } from '../sameId'
import { TRAINING, type Player, type World } from '../world'
import type { Area } from './call'

/** What is read aloud, and the way to its recordings. */
export function speechCalls(world: World): Area {
  /** What the player's questions say, and what a test has ordered. */
  const ttsList = (player: Player, speechId: string, sitting?: Sitting): TtsItem[] => [
    ...speechOf(sitting?.questions ?? [], player.info),
    ...(world.speech.get(speechId) ?? []),
  ]

  return {
    signedIn: {
      'GET /competitionPlayer/tts/credentials': ({ player }): CosCredentials =>
        grantAccess(world, player.committeeId),

      'GET /competitionPlayer/tts/cacheForCurrentDate': ({ player, query }): TtsCacheInfo => {
        const schedules = schedulesOf(world.contests, player.id)
        // Without `scheduleIds` the split still gives one empty id, and so one entry.
        const ids = String(query.scheduleIds ?? '').split(',')
        const isOf = (scheduleId: string) => (one: Schedule) => sameId(one.id, scheduleId)
        // Entries follow the order of the ids asked for. An id that isn't among the player's
        // schedules is not refused; its entry merely lacks the speech of questions.
        return {
          events: ids.map((id) => ({ ttsList: ttsList(player, id, schedules.find(isOf(id))) })),
        }
      },

      'GET /competitionPlayer/tts/training': ({ player }) => {
        // Only the latest training counts, finished or not. Without one, the list holds just what
        // is under `TRAINING`.
        const latest = world.contests.trainings.findLast((one) => one.player === player.id)
        return { ttsList: ttsList(player, TRAINING, latest) }
      },

      'POST /competitionPlayer/soundTested': ({ player }) => {
        const day = dayOf(world.contests, player.id)
        if (day) day.hasTestedSound = true
      },

      // Tells the organisers which tablets are ready; they have no console here.
      'POST /competitionPlayer/soundDownloaded': () => {},
    },
  }
}
