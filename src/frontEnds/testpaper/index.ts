import { storageKey, useTestpaperStore } from '@/store/testpaper'
import type { FrontEnd } from '@/app/frontEnd'

/** The question-setting app. It has no screens yet. */
export const frontEnd: FrontEnd = {
  terminal: 'chuti',
  isContest: false,
  downloadsSpeech: false,
  sumColour: 'auto',
  storageKey,
  pageScale: 'window',
  routes: [],
  signIn: { routes: [], openRoutes: [], home: '/' },
  useStore: useTestpaperStore,
}
