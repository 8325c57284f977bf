import { markRaw, ref, shallowRef } from 'vue'
import type { AccountCalls, AccountRecord } from '@/api/accountCalls'
import { getAC } from '@/utils/audios'
import { useAccount } from './account'
import { useFrameState } from './frame'
import type { Persistence } from './persistence'

interface ClassroomRules {
  api: AccountCalls<AccountRecord>
  tokenField?: string
}

/** What the apps have alike whose users sign in at the classroom server. `savedFields` are for `persist`. */
export function useClassroomUser(persistence: Persistence, rules: ClassroomRules) {
  const { setter } = persistence
  const { sealedToken, ...frame } = useFrameState(persistence)
  const { savedFields, ...account } = useAccount(
    persistence,
    { sealedToken, ...frame },
    { ...rules, sendsDeviceCode: true },
  )
  /** The personal page is still to show by itself. */
  const firstVisiblePer = ref(false)

  const SET_FIRST_VISIBLE_PER = setter(firstVisiblePer)

  return {
    ...frame,
    ...account,
    deviceName: ref(''),
    backLists: shallowRef<unknown[]>([]),
    firstVisiblePer,
    AC: markRaw(getAC()),
    SET_FIRST_VISIBLE_PER,
    setFirstVisiblePer: SET_FIRST_VISIBLE_PER,
    /** Every account is remembered, whatever the switch says. */
    toggleRmemberMe: (isOn: boolean) => void isOn,

    savedFields: { systemLocalStore: frame.systemLocalStore, ...savedFields },
  }
}
