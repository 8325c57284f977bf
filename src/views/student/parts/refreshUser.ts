import { useStudentStore } from '@/store/student'

/** For a screen that shows the user's record. A missing one is the frame's to load. */
export function refreshUser() {
  const store = useStudentStore()
  if (!store.userInfo.userInfo) return
  store.getUserInfo().catch((error) => {
    console.error('The user record is still that of the last visit:', String(error))
  })
}
