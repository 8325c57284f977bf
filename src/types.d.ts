import 'vue-router'
import type { SettingName } from './config/buildSettings'

declare module 'vue-router' {
  interface RouteMeta {
    /** The screen is kept when it is left, until a route without this flag shows. */
    keepAlive?: boolean
    /** Leaving the route asks for confirmation. */
    beforeRedirectConfirm?: boolean
    /** The side menu is hidden. */
    invisibleAside?: boolean
    /** The address of the picture below the screen and the side menu. */
    bgUrl?: string
    /** Colour of the ground, without a picture or behind it. */
    bgColor?: string
  }
}

declare global {
  /** The table of the settings has all that the code reads. */
  interface ViteTypeOptions {
    strictImportMetaEnv: true
  }
  interface ImportMetaEnv extends Readonly<Record<SettingName, string | undefined>> {
    readonly APP_VERSION?: string
  }
}
