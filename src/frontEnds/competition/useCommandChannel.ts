import { delay, retry } from 'es-toolkit'
import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'
import { settings } from '@/config/settings'
import { PATIENCE } from '@/store/base/deliveries'
import { useCompetitionStore } from '@/store/competition'
import { sameId } from '@/store/competition/paper'
import { clock } from '@/utils/hiddenTime'
import { host } from '@/utils/host'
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

  /** All confirmed answers, those too that are given while others are on their way. */
  async function handIn() {
    let last
    do {
      last = store.trainAnswers.at(-1)
      await store.handInAnswers()
    } while (store.trainAnswers.at(-1) !== last)
  }

  let isHandingIn = false
  /** An order can't ask: what does not leave in time is set aside for its player. */
  async function signInAgain(deviceCode: string) {
    // The server will be asked later who is to sign in.
    if (isHandingIn) return
    isHandingIn = true
    await Promise.race([handIn(), delay(PATIENCE)])
    isHandingIn = false

    const player = store.userInfo.id
    const timeToStart = store.findTimeToStart()
    const leftAt = clock()
    const told = store.logout()
    store.INTERRUPT_PAPER()
    store.FORGET_ACCOUNTS()
    host().showLogin()
    await told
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
      tellFailure(error)
      return
    }
    const isBack = sameId(store.userInfo.id, player)
    if (isBack && timeToStart !== undefined) {
      store.KEEP_COUNTDOWN(Math.max(timeToStart - (clock() - leftAt), 1))
    }
    await router.push('/competition/info').catch(() => {})
    // Such orders may come with every connection. Another one may also have come meanwhile.
    if (store.token && !isBack && store.userInfo.id !== undefined) reloadPage()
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
