import type { Server } from 'node:http'
import sockjs, { type Connection } from 'sockjs'
import { frameReader, writeFrame, type Frame } from './frames'

const HEART_BEAT = 10_000

interface Subscription {
  connection: Connection
  id: string
  destination: string
}

export type CommandChannel = ReturnType<typeof openCommandChannel>

/** The STOMP channel on which devices wait for orders, over SockJS below `prefix`. */
export function openCommandChannel(server: Server, prefix: string, sockjsClient: string) {
  const connections = new Set<Connection>()
  let subscriptions: Subscription[] = []
  let messages = 0

  const drop = (isGone: (one: Subscription) => boolean) => {
    subscriptions = subscriptions.filter((one) => !isGone(one))
  }

  function serve(connection: Connection) {
    let heart: NodeJS.Timeout | undefined
    const send = (...frame: Parameters<typeof writeFrame>) => connection.write(writeFrame(...frame))

    /** The fallback transports report a closed connection only seconds later. */
    function end() {
      clearInterval(heart)
      connections.delete(connection)
      drop((one) => one.connection === connection)
      connection.close()
    }

    function refuse(message: string) {
      send('ERROR', { message })
      end()
    }

    const commands: Record<string, (headers: Frame['headers']) => void> = {
      CONNECT(headers) {
        const accepted = headers['accept-version']?.split(',') ?? []
        if (!accepted.includes('1.2')) return refuse('This server speaks STOMP 1.2')
        const wanted = Number(headers['heart-beat']?.split(',')[1] ?? 0)
        if (wanted > 0) {
          heart = setInterval(() => connection.write('\n'), Math.max(wanted, HEART_BEAT))
        }
        send('CONNECTED', { version: '1.2', 'heart-beat': `${HEART_BEAT},${HEART_BEAT}` })
      },
      SUBSCRIBE({ id, destination }) {
        if (!id || !destination) return refuse('A subscription needs an id and a destination')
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

    connections.add(connection)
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
    destinations: () => subscriptions.map(({ destination }) => destination),
    close() {
      for (const connection of connections) connection.close()
    },
  }
}
