import manifest from '../../package.json' with { type: 'json' }
import type { Area } from './call'

/** What the server knows of the app itself. */
export const appCalls = (): Area => ({
  open: {
    'GET /config/findByKey/competition_app_version/open': () => ({
      configValue: JSON.stringify({ iosVersion: manifest.version, azVersion: manifest.version }),
    }),
  },
  signedIn: {
    'GET /adapter/dict/item/query': () => [],
  },
})
