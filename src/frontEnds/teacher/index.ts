import { useSignedInDevice } from '@/app/useSignedInDevice'
import { storageKey, useTeacherStore } from '@/store/teacher'
import type { FrontEnd } from '@/app/frontEnd'
import { teacherRoutes } from './routes'

/** The teachers' app. */
export const frontEnd: FrontEnd = {
  terminal: 'teacher',
  isContest: false,
  downloadsSpeech: false,
  sumColour: 'default',
  storageKey,
  pageScale: 'page',
  routes: teacherRoutes,
  signIn: { routes: ['login'], openRoutes: [], home: '/' },
  useStore: useTeacherStore,
  useServices: useSignedInDevice,
}
