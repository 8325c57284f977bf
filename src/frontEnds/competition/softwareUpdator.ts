import { getVersion } from '@/api/competition'
import { settings } from '@/config/settings'
import { iOS } from '@/utils/platform'
import { isNewer } from '@/utils/versions'

/** Asks, once a start, which version is published. The answer is for the console alone. */
export async function softwareUpdator() {
  try {
    const { body } = await getVersion({})
    const published = JSON.parse(body.configValue ?? '{}') as Record<string, string | undefined>
    const version = published[iOS() ? 'iosVersion' : 'azVersion']
    if (version && isNewer(version, settings.version)) {
      console.info(`Version ${version} is published; this is ${settings.version}`)
    }
  } catch (error) {
    console.error('The published version is not known:', String(error))
  }
}
