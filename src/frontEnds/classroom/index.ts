import { storageKey, useClassroomStore } from '@/store/classroom'
import type { FrontEnd } from '@/app/frontEnd'

/** The classroom app. It has no screens yet. */
export const frontEnd: FrontEnd = {
  terminal: 'ketang',
  isContest: false,
  downloadsSpeech: false,
  sumColour: 'auto',
  storageKey,
  pageScale: 'window',
  routes: [],
  signIn: { routes: [], openRoutes: [], home: '/' },
  useStore: useClassroomStore,
}
