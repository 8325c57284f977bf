import { Client } from '@stomp/stompjs'
import SockJS from 'sockjs-client'

/** Destination prefix of a device's orders; the device identifier follows. */
export const approvalChannel = '/competition/autologin/'

const RECONNECT_DELAY = 2000

/** The other ways of SockJS run scripts and pages of the server in ours. */
const transports = ['websocket', 'xhr-streaming', 'xhr-polling']

let socketUrl = 'api/ws'
let stompClient: Client | undefined

export function closeSocket() {
  void stompClient?.deactivate()
}

/**
 * Opens the page's one command connection and keeps it: after a failure it is made again every
 * two seconds. `onConnected` runs on each connection made, so that it can subscribe again.
 */
export function initWebsocket(endpoint: string, onConnected: (client: Client) => void) {
  closeSocket()
  if (endpoint) socketUrl = endpoint
  const address = socketUrl

  let attempts = 0
  const client = new Client({
    webSocketFactory: () => new SockJS(address, null, { transports }),
    reconnectDelay: RECONNECT_DELAY,
    heartbeatOutgoing: 10_000,
    heartbeatIncoming: 0,
    beforeConnect: () => {
      if (attempts > 0) console.info('重连....', address)
      attempts += 1
    },
    onConnect: () => {
      console.info(attempts > 1 ? '重接成功' : '首次连接成功')
      onConnected(client)
    },
    onDisconnect: () => console.info('连接关闭'),
  })
  stompClient = client
  client.activate()
}
