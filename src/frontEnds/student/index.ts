/*
 * Gathers the student app's routes, store, storage key and sign-in settings in one object, whose
 * services start the resending of unsent saves and hand back the result of the device sign-in.
 */
import { useSignedInDevice } from '@/app/useSignedInDevice'
import { storageKey, useStudentStore } from '@/store/student'
import type { FrontEnd } from '@/app/frontEnd'
import { studentRoutes } from './routes'
import { useUnsentSaves } from './useUnsentSaves'

/** The students' practice app. */
export const frontEnd: FrontEnd = {
  terminal: 'student',
  isContest: false,
  downloadsSpeech: false,
  sumColour: 'default',
  storageKey,
  pageScale: 'page',
  routes: studentRoutes,
  signIn: { routes: ['login'], openRoutes: [], home: '/' },
  useStore: useStudentStore,
  useServices() {
    useUnsentSaves()
    return useSignedInDevice()
  },
}
