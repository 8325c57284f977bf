import { Client } from '@stomp/stompjs'
import SockJS from 'sockjs-client'

/** Destination prefix of a device's orders; the device identifier follows. */
export const approvalChannel = '/competition/autologin/'

const RECONNECT_DELAY = 2000
/** Milliseconds in which a broker has to answer a device that connects. */
const PATIENCE = 10_000
/** Milliseconds between two signs of life, as either side asks them of the other. */
const HEART_BEAT = 10_000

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
  let pulse = HEART_BEAT
  let silence: ReturnType<typeof setTimeout> | undefined

  /**
   * The STOMP client, too, ends a connection without heart-beats, but looks so rarely that a dead
   * link can stand for half a minute.
   */
  function awaitHeartBeat() {
    clearTimeout(silence)
    silence = setTimeout(() => client.forceDisconnect(), pulse * 1.5)
  }

  const client = new Client({
    webSocketFactory: () => new SockJS(address, null, { transports }),
    reconnectDelay: RECONNECT_DELAY,
    connectionTimeout: PATIENCE,
    heartbeatOutgoing: HEART_BEAT,
    heartbeatIncoming: HEART_BEAT,
    beforeConnect: () => {
      if (attempts > 0) console.info('重连....', address)
      attempts += 1
    },
    onConnect: ({ headers }) => {
      // A broker may choose a slower pace; one that sends no heart-beats is not asked for them.
      pulse = Math.max(HEART_BEAT, Number.parseInt(headers['heart-beat']) || 0)
      console.info(attempts > 1 ? '重接成功' : '首次连接成功')
      onConnected(client)
    },
    onHeartbeatReceived: awaitHeartBeat,
    // After an error the broker may keep the connection, on which it sends nothing any more.
    onStompError: ({ headers }) => {
      console.error('The broker of the orders reports an error:', headers.message)
      client.forceDisconnect()
    },
    onWebSocketClose: () => clearTimeout(silence),
    onDisconnect: () => console.info('连接关闭'),
  })
  stompClient = client
  client.activate()
}
