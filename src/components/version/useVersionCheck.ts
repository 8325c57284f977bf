import { reactive } from 'vue'
import type { UpgradeInfo } from '@/api/schoolTypes'
import { settings } from '@/config/settings'
import { devicePlatform } from '@/utils/platform'
import { toast } from '@/utils/toast'
import { isNewer } from '@/utils/versions'

/** Asks a server which version it offers for each platform. */
export type GetVersion = () => Promise<{ data: UpgradeInfo | null }>

/** One notice at a time, however often its screens are opened. */
let isNoticeOpen = false

/**
 * Looks once for a newer version and tells the user, also when the screen has gone meanwhile. The notice
 * closes after `noticeTime` milliseconds, or by the user's hand. What is returned is empty until found.
 */
export function useVersionCheck(getVersion: GetVersion, noticeTime = 0) {
  const offer = reactive({ newVersion: '', newVersionUrl: '' })

  function tell(platform: string) {
    if (isNoticeOpen) return
    isNoticeOpen = true
    toast('warning', `发现${platform}新版！ `, {
      duration: noticeTime,
      link: { text: `点击下载${offer.newVersion}`, href: offer.newVersionUrl },
      onClose: () => {
        isNoticeOpen = false
      },
    })
  }

  async function checkVersion() {
    const platform = devicePlatform()
    try {
      const { data } = await getVersion()
      const found = platform && data?.[platform === 'development' ? 'android' : platform]
      if (!found) return
      offer.newVersion = found.version
      offer.newVersionUrl = found.url
      if (isNewer(offer.newVersion, settings.version)) tell(platform)
    } catch (error) {
      console.error('The published version is not known:', String(error))
    }
  }
  void checkVersion()

  return offer
}
