import type { AccountRecord } from '../accountCalls'

/** The signed-in student. */
export interface StudentUserInfo extends AccountRecord {
  userInfo?: AccountRecord['userInfo'] & { name?: string }
}
