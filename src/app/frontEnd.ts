import type { Pinia } from 'pinia'
import type { RouteLocationRaw, RouteRecordRaw } from 'vue-router'
import type { AppStore, FrontEndTraits } from '@/utils/host'

/** One of the apps that this code base builds. */
export interface FrontEnd extends FrontEndTraits {
  /** The entry under which the device keeps its state. */
  readonly storageKey: string
  /** "page" fits a page into the window, "window" follows the window's width. */
  readonly pageScale: 'page' | 'window'
  /** None in a front end without screens. */
  readonly routes: readonly RouteRecordRaw[]
  /** The way between its screens and the sign-in. */
  readonly signIn: {
    /** Names of the routes that are left by somebody who is signed in. */
    readonly routes: readonly string[]
    /** Names of those that are open to everybody. All others need a sign-in. */
    readonly openRoutes: readonly string[]
    /** Where a sign-in leads. */
    readonly home: RouteLocationRaw
  }
  /** Creates the store, which takes up what was saved, or finds it. */
  useStore(pinia?: Pinia): AppStore
  /** What runs beside the screens. The device bridge tells when the device is ready. */
  useServices?(): { onDeviceReady?(deviceCode?: string): void }
}
