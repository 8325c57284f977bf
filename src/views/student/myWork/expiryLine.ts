import type { StudentUserInfo } from '@/api/student/types'
import { parseTime } from '@/utils/dateTime'

/** From so many days on, they are counted. */
const SOON = 30

/** Until when the student's account is valid. */
export function expiryLine({
  expire_time,
  surplus_time,
}: StudentUserInfo['userInfo'] = {}): string {
  if (typeof surplus_time !== 'number') return ''
  const days = Math.floor(surplus_time)
  const left = days <= SOON ? `(${days}天后到期)` : ''
  return `到期时间：${parseTime(expire_time, '{y}-{m}-{d}') ?? ''} ${left}`
}
