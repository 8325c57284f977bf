/*
 * Reads and changes the signed-in player's own record. The password is kept on the person, the
 * language and keyboard layout on the player.
 */
import type { UserInfo } from '../../src/api/competition/types'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import type { World } from '../world'
import { textsOf, type Area } from './call'
import { newPassword } from './signIn'

/** The signed-in player's record and settings. */
export const playerCalls = (world: World): Area => ({
  signedIn: {
    'GET /user/getInfo': ({ player }): UserInfo => ({ id: player.id, ...player.info }),

    'POST /tqaUser/updateSetting': ({ player, body }) => {
      const form = textsOf(body, 'id', 'password', 'newPassword', 'language', 'keyboardLayout')
      if (!sameId(form.id, player.id)) throw new Refusal('100301', '只能修改自己的设置')

      // Two empty texts keep the password.
      if (form.password || form.newPassword) {
        // One person may hold several players, so a new password holds for all of them. A refusal
        // from `newPassword` comes before the settings below are touched.
        const person = world.people.find(({ players }) => players.includes(player))
        if (person) person.password = newPassword(form)
      }
      player.info.language = form.language
      player.info.keyboardLayout = Number(form.keyboardLayout)
    },
  },
})
