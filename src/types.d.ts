import 'vue-router'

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
  interface ImportMetaEnv {
    readonly [setting: `APP_${string}`]: string | undefined
  }
}
