import type { AccountRecord } from '../accountCalls'

/** The signed-in teacher. */
export interface TeacherUserInfo extends AccountRecord {
  userInfo?: AccountRecord['userInfo'] & {
    /** Name of the chosen teaching order. */
    action?: string
  }
}

export interface InstitutionInfo {
  /** As certificates print it. */
  personal_name?: string
  personal_contact?: string
}
