import { host } from './host'

const IOS_PLATFORMS = [
  'iPad Simulator',
  'iPhone Simulator',
  'iPod Simulator',
  'iPad',
  'iPhone',
  'iPod',
]

/** An iPhone, iPad or iPod; newer iPads present themselves as a Mac. */
export const iOS = () =>
  IOS_PLATFORMS.includes(navigator.platform) ||
  (navigator.userAgent.includes('Mac') && 'ontouchend' in document)

/** The platform that the version checks ask for; empty in a browser. */
export function devicePlatform(): 'android' | 'ios' | 'development' | '' {
  if (iOS()) return 'ios'
  if (/Android|Adr/.test(navigator.userAgent)) return 'android'
  return import.meta.env.DEV ? 'development' : ''
}

interface Shell {
  global?: { process?: { versions?: { node?: unknown } } }
}

/**
 * Whether the page runs in the desktop shell, which gives pages Node's `global`. Libraries put an
 * object of that name into ordinary pages too; only Node's tells a Node version.
 */
export const isDesktopShell = (page: object = window) =>
  typeof (page as Shell).global?.process?.versions?.node === 'string'

/** The name under which the question servers know the running front end. */
export const targetTerminal = () => host().frontEnd.terminal
