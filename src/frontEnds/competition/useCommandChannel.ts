import { retry } from 'es-toolkit'
import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'
import { settings } from '@/config/settings'
import { useCompetitionStore } from '@/store/competition'
import { reloadPage } from '@/utils/page'
import { tellFailure } from '@/utils/tellFailure'

/** Milliseconds until code that did not come, for want of a network, is asked for again. */
const PAUSE = 2000

function commandOf(message: string): unknown {
  try {
    return (JSON.parse(message) as { command?: unknown } | null)?.command
  } catch {
    return undefined
  }
}

/** The connection on which the contest server can order this device to sign in again. */
export function useCommandChannel() {
  const store = useCompetitionStore()
  const router = useRouter()
  let close = () => {}

  async function signInAgain(deviceCode: string) {
    await store.logout()
    try {
      const { body } = await store.loginByDeviceCode({ deviceCode })
      store.SET_COMPETITION_LIST([
        {
          id: body.userNo ?? '',
          committeeId: body.others.committeeId ?? '',
          loginName: '',
          changeInitialPassword: false,
        },
      ])
    } catch (error) {
      tellFailure(error, { onClose: () => void router.push('/login') })
      return
    }
    // The screen may show already: the page starts again all the same.
    await router.push('/competition/info').catch(() => {})
    reloadPage()
  }

  /** Without a device identifier the connection stands, but nothing can be ordered on it. */
  async function open(deviceCode?: string) {
    const { approvalChannel, closeSocket, initWebsocket } = await retry(
      () => import('@/utils/websocket-helper'),
      { delay: PAUSE },
    )
    close = closeSocket
    initWebsocket((store.domain ?? '') + settings.websocketPath, (client) => {
      if (!deviceCode) return
      client.subscribe(approvalChannel + deviceCode, ({ body }) => {
        if (commandOf(body) === 'login') void signInAgain(deviceCode)
      })
    })
  }

  onScopeDispose(() => close())
  return { open }
}
