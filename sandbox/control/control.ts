import type { UpgradeInfo } from '../../src/api/schoolTypes'
import type { BrokerState, CommandChannel } from '../command/channel'
import { textsOf } from '../rest/call'
import { speechFor } from '../storage/recordings'
import { readJson, Refusal, send, type Handler } from '../web/http'
import type { World } from '../world'
import { contestControls, playerNamed } from './contest'
import type { Fault } from './faults'

/** A call of any server or the object storage that arrived. */
export interface Arrival {
  method: string
  path: string
  query: Record<string, string>
  /** As it came. */
  body?: unknown
  /** Id or account of the user whose token it carried. */
  user?: unknown
}

/** What a test or a curious developer sees and sets. */
export interface Control {
  requests: Arrival[]
  faults: Fault[]
  /** Lets the milliseconds pass that a call waits. */
  wait(milliseconds: number): Promise<unknown>
}

const LOOPBACK = new Set(['127.0.0.1', '::1', '::ffff:127.0.0.1'])

/** The controls, for callers on this machine alone. */
export function controlCalls(
  { requests, faults }: Control,
  world: World,
  channel: CommandChannel,
): Handler {
  /** Seats a player at the device, so that it can sign in by its code. */
  function seat(deviceCode: string, loginName: unknown) {
    const seated = world.seats.get(deviceCode) ?? world.people[0].players[0]
    const player = loginName === undefined ? seated : playerNamed(world, loginName)
    world.seats.set(deviceCode, player)
  }

  const answers = new Map<string, (body: unknown) => unknown>([
    ['GET /requests', () => requests],
    ['DELETE /requests', () => void requests.splice(0)],
    [
      'POST /faults',
      (body) => {
        const rules = [body].flat() as Fault[]
        for (const rule of rules) textsOf(rule, 'path')
        faults.push(...rules)
      },
    ],
    ['DELETE /faults', () => void faults.splice(0)],
    [
      'POST /orders',
      (body) => {
        const { deviceCode, body: text } = textsOf(body, 'deviceCode', 'body')
        seat(deviceCode, (body as { loginName?: unknown }).loginName)
        return { devices: channel.send(`/competition/autologin/${deviceCode}`, text) }
      },
    ],
    ['POST /broker', (body) => channel.become(body as BrokerState)],
    [
      'POST /speech',
      (body) => {
        const { scheduleId, speed } = textsOf(body, 'scheduleId', 'speed')
        const { texts } = body as { texts: string[] }
        const list = world.speech.get(scheduleId) ?? []
        world.speech.set(scheduleId, [...list, ...speechFor(texts, Number(speed))])
      },
    ],
    [
      'POST /storageKeys',
      (body) => {
        world.storageKeyLifetime = Number(textsOf(body, 'lifetime').lifetime)
      },
    ],
    [
      'POST /versions',
      (body) => {
        world.school.versions = body as UpgradeInfo
      },
    ],
    ['GET /subscriptions', () => channel.destinations()],
    [
      'GET /sms',
      () => Object.fromEntries([...world.smsCodes].map(([phone, { code }]) => [phone, code])),
    ],
    ...contestControls(world),
  ])

  return async ({ request, response, path }) => {
    if (!LOOPBACK.has(request.socket.remoteAddress ?? '')) {
      throw new Refusal('403', 'Only for callers on this machine', 403)
    }
    const answer = answers.get(`${request.method} ${path}`)
    if (!answer) throw new Refusal('404', `There is: ${[...answers.keys()].join(', ')}`, 404)
    const body = answer(await readJson(request))
    send(response, { status: body === undefined ? 204 : 200, body })
  }
}
