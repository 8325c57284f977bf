import { isNil } from 'es-toolkit'
import { computed, markRaw, ref, type Ref } from 'vue'
import type { AccountCalls, AccountRecord, CallOptions } from '@/api/accountCalls'
import boy from '@/scenes/components/head_portrait/head_portrait_boy.png'
import { getAC } from '@/utils/audios'
import type { ReadingOptions } from '@/utils/host'
import { serverPicture } from '@/utils/serverPicture'
import { useAbacusSettings } from './abacusSettings'
import { useAccount } from './account'
import { useFrameState } from './frame'
import type { Persistence } from './persistence'
import { useSideMenu } from './sideMenu'

interface SchoolRules<User extends AccountRecord, Institution> {
  api: AccountCalls<User> & {
    getPersonal: (options?: CallOptions) => Promise<{ data: Institution | null }>
  }
  tokenField: string
}

/** Some servers write their numbers as texts. */
const toOption = (value: unknown) => (isNil(value) ? undefined : Number(value))

/** What the students' and the teachers' app have alike. `savedFields` are for `persist`. */
export function useSchool<User extends AccountRecord, Institution extends object>(
  persistence: Persistence,
  { api, tokenField }: SchoolRules<User, Institution>,
) {
  const { setter } = persistence
  const { sealedToken, ...frame } = useFrameState(persistence)
  const { savedFields, ...account } = useAccount(
    persistence,
    { sealedToken, ...frame },
    { api, tokenField, getInstitution: api.getPersonal },
  )
  /** The terms still have to open by themselves. */
  const firstVisibleRules = ref(true)
  /** Which of the two tables of teaching orders the formula drills use. */
  const formulaType = ref<'new' | 'old'>('new')

  const SET_FIRST_VISIBLE_RULES = setter(firstVisibleRules)

  return {
    ...frame,
    ...account,
    ...useAbacusSettings(persistence),
    ...useSideMenu(persistence, true),
    institutions: frame.institutions as Ref<Partial<Institution>>,
    /** The address of the user's picture. The device keeps its path alone: servers move. */
    avatar: computed(() => serverPicture(account.userInfo.value.userInfo?.avatar, boy)),
    readingOptions: computed((): ReadingOptions => {
      const { read_plus, read_ten } = account.userInfo.value.userInfo ?? {}
      return { readPlus: toOption(read_plus), readTen: toOption(read_ten) }
    }),
    firstVisibleRules,
    formulaType,
    AC: markRaw(getAC()),
    SET_FIRST_VISIBLE_RULES,
    SET_FORMULA_TYPE: setter(formulaType),
    setFirstVisibleRules: SET_FIRST_VISIBLE_RULES,

    savedFields: {
      systemLocalStore: frame.systemLocalStore,
      firstVisibleRules,
      formulaType,
      ...savedFields,
    },
  }
}
