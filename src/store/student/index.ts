import { defineStore } from 'pinia'
import { markRaw, ref } from 'vue'
import * as api from '@/api/student'
import boy from '@/scenes/components/twins/avatar_man.png'
import { schoolApi } from '@/config/settings'
import { getAC } from '@/utils/audios'
import { useAccount } from '../base/account'
import { useFrameState } from '../base/frame'
import { createPersistence } from '../base/persistence'
import { useSideMenu } from '../base/sideMenu'

export const storageKey = 'korvani-student'

/** Everything that the student app keeps between its screens. */
export const useStudentStore = defineStore('student', () => {
  const persistence = createPersistence(storageKey)
  const { sealedToken, ...frame } = useFrameState(persistence)
  const { savedFields, ...account } = useAccount(
    persistence,
    { sealedToken, ...frame },
    {
      api: api.account,
      tokenField: 'Student-Token',
      getInstitution: api.getPersonal,
      pictures: { server: schoolApi(), standIn: boy },
    },
  )
  /** The terms still have to open by themselves. */
  const firstVisibleRules = ref(true)

  persistence.persist({
    systemLocalStore: frame.systemLocalStore,
    firstVisibleRules,
    ...savedFields,
  })

  return {
    ...frame,
    ...account,
    ...useSideMenu(persistence, true),
    firstVisibleRules,
    AC: markRaw(getAC()),
    setFirstVisibleRules: persistence.setter(firstVisibleRules),
  }
})
