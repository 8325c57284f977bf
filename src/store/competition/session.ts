import { computed, ref } from 'vue'
import type { AreaConfig, CompetitionAccount, Id, UserInfo } from '@/api/competition/types'
import { settings } from '@/config/settings'
import type { Persistence } from '../base/persistence'
import { sameId } from './paper'

/** What else changes with the player. */
interface PlayerChange {
  setAside(): void
  takeUp(): void
}

/** The server in use and the player signed in to it. */
export function useSession({ mutation, setter }: Persistence, { setAside, takeUp }: PlayerChange) {
  const domain = ref(settings.competitionDomain)
  const competitionList = ref<CompetitionAccount[]>([])
  /** The password typed at sign-in, enciphered with the account key. */
  const password = ref('')
  const userInfo = ref<Partial<UserInfo>>({})
  /** The player signed in last; outlives the sign-out. */
  const lastPlayerId = ref('')
  const avatar = ref<string | undefined>('')
  const areaConfig = ref<Partial<AreaConfig>>({})

  function enter(id: string) {
    if (lastPlayerId.value === id) return
    if (lastPlayerId.value) setAside()
    lastPlayerId.value = id
    takeUp()
  }

  const SET_USERINFO = mutation((record: Partial<UserInfo>) => {
    userInfo.value = record
    if (record.id !== undefined) enter(String(record.id))
  })

  return {
    domain,
    competitionList,
    password,
    userInfo,
    lastPlayerId,
    avatar,
    areaConfig,
    readingOptions: computed(() => userInfo.value),
    SET_DOMAIN: setter(domain),
    SET_COMPETITION_LIST: setter(competitionList),
    SET_PASSWORD: setter(password),
    SET_AVATAR: setter(avatar),
    SET_AREACONFIG: setter(areaConfig),
    SET_USERINFO,
    /** Whoever signs in next must not get in with them. */
    FORGET_ACCOUNTS: mutation(() => {
      competitionList.value = []
      password.value = ''
    }),
    /** With its id alone, the area can be asked for later. */
    ENTER_AREA: mutation((id?: Id) => {
      if (!sameId(areaConfig.value.id, id)) areaConfig.value = { id }
    }),
    /** Somebody has signed in whose record does not come: nobody's contest is taken for theirs. */
    ENTER_UNKNOWN: mutation(() => enter('')),
  }
}

export type Session = ReturnType<typeof useSession>
