import type { AccountRecord } from '../accountCalls'

/** The signed-in student. */
export interface StudentUserInfo extends AccountRecord {
  userInfo?: AccountRecord['userInfo'] & {
    /** The date on which the account expires. */
    expire_time?: string
    /** Days until then. */
    surplus_time?: number
  }
  /** Of the student's institution. */
  setting?: {
    contact_mobile?: string | number
    /** Path of a picture for the share poster; empty without one. */
    qrcode?: string
  }
}

export interface InstitutionInfo {
  name?: string
}
