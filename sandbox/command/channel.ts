import type { Server } from 'node:http'
import sockjs, { type Connection } from 'sockjs'
import { Refusal } from '../web/http'
import { frameReader, writeFrame, type Frame } from './frames'

const HEART_BEAT = 10_000

/**
 * What goes wrong with the broker: it refuses subscriptions, leaves each CONNECT without an answer,
 * or does so and has left the links that stood as well. It never closes a connection.
 */
const FAULTS = ['refusing', 'mute', 'gone'] as const

export interface BrokerState {
  fault?: (typeof FAULTS)[number]
  /** Milliseconds between its heart-beats; 0 for none. */
  heartBeat?: number
}

interface Subscription {
  connection: Connection
  id: string
  destination: string
}

export type CommandChannel = ReturnType<typeof openCommandChannel>

/** The STOMP channel on which devices wait for orders, over SockJS below `prefix`. */
export function openCommandChannel(server: Server, prefix: string, sockjsClient: string) {
  /** The open connections, each with what makes it dead without closing it. */
  const connections = new Map<Connection, () => void>()
  let state: BrokerState = {}
  let subscriptions: Subscription[] = []
  let messages = 0

  const drop = (isGone: (one: Subscription) => boolean) => {
    subscriptions = subscriptions.filter((one) => !isGone(one))
  }

  function serve(connection: Connection) {
    let heart: NodeJS.Timeout | undefined
    const send = (...frame: Parameters<typeof writeFrame>) => connection.write(writeFrame(...frame))

    function leave() {
      clearInterval(heart)
      connection.removeAllListeners('data')
      drop((one) => one.connection === connection)
    }

    /** The fallback transports report a closed connection only seconds later. */
    function end() {
      leave()
      connections.delete(connection)
      connection.close()
    }

    function refuse(message: string) {
      send('ERROR', { message })
      end()
    }

    const commands: Record<string, (headers: Frame['headers']) => void> = {
      CONNECT(headers) {
        const { fault, heartBeat = HEART_BEAT } = state
        if (fault === 'mute' || fault === 'gone') return
        const accepted = headers['accept-version']?.split(',') ?? []
        if (!accepted.includes('1.2')) return refuse('This server speaks STOMP 1.2')
        const wanted = Number(headers['heart-beat']?.split(',')[1] ?? 0)
        if (wanted > 0 && heartBeat > 0) {
          heart = setInterval(() => connection.write('\n'), Math.max(wanted, heartBeat))
        }
        send('CONNECTED', { version: '1.2', 'heart-beat': `${heartBeat},${HEART_BEAT}` })
      },
      SUBSCRIBE({ id, destination }) {
        if (!id || !destination) return refuse('A subscription needs an id and a destination')
        if (state.fault === 'refusing') return send('ERROR', { message: 'You may not listen here' })
        subscriptions.push({ connection, id, destination })
      },
      UNSUBSCRIBE({ id }) {
        drop((one) => one.connection === connection && one.id === id)
      },
      DISCONNECT() {},
    }
    commands.STOMP = commands.CONNECT

    const read = frameReader(({ command, headers }) => {
      // Devices listen here; what they have to say they say by REST.
      if (!Object.hasOwn(commands, command)) return refuse(`${command} is not taken here`)
      commands[command](headers)
      if (headers.receipt) send('RECEIPT', { 'receipt-id': headers.receipt })
      if (command === 'DISCONNECT') end()
    })

    connections.set(connection, leave)
    connection.on('data', (text: string) => {
      try {
        read(text)
      } catch (error) {
        refuse((error as Error).message)
      }
    })
    connection.on('close', end)
  }

  const channel = sockjs.createServer({
    prefix,
    sockjs_url: sockjsClient,
    log: (severity, message) => {
      if (severity === 'error') console.error(message)
    },
  })
  channel.on('connection', serve)
  channel.installHandlers(server)

  return {
    /** Sends a text to all who listen at `destination`, and tells how many they are. */
    send(destination: string, body: string): number {
      const listeners = subscriptions.filter((one) => one.destination === destination)
      for (const { connection, id } of listeners) {
        messages += 1
        const headers = { subscription: id, 'message-id': String(messages), destination }
        connection.write(writeFrame('MESSAGE', headers, body))
      }
      return listeners.length
    },
    /** The broker's state from now on; by default it is well. */
    become(next: BrokerState) {
      if (next.fault && !FAULTS.includes(next.fault)) {
        throw new Refusal('400', `Its faults are ${FAULTS.join(', ')}`, 400)
      }
      state = next
      if (next.fault === 'gone') for (const leave of connections.values()) leave()
    },
    destinations: () => subscriptions.map(({ destination }) => destination),
    close() {
      for (const connection of connections.keys()) connection.close()
    },
  }
}
