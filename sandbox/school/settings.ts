import type { GroupCalls } from './calls'
import type { School } from './school'

/** What the school has set for all. The versions are asked for before the sign-in too. */
export const settingCalls = (school: School, prefix: string): GroupCalls => ({
  open: {
    [`GET ${prefix}/upgrade/getVersion`]: () => school.versions,
  },
  signedIn: {
    [`GET ${prefix}/setting/getPersonal`]: () => school.institution,
    [`GET ${prefix}/actionOrder/list`]: () => ({ list: school.teachingOrders }),
  },
})
