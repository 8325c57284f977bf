// @vitest-environment node
import { setImmediate } from 'node:timers/promises'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { BrokerState } from '../../sandbox/command/channel'
import { startSandbox } from '../../sandbox/service'
import { approvalChannel, closeSocket, initWebsocket } from './websocket-helper'

let service: Awaited<ReturnType<typeof startSandbox>>
let connections: number
let heard: number

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The device and its broker live by one clock, which runs fast.
  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'],
  })
  // The clock has to be faked before this, so that the timers of both sides are ones that `pass`
  // can move. Port 0 lets the system pick a free port.
  service = await startSandbox({ port: 0 })
  connections = 0
  heard = 0
  initWebsocket(`http://127.0.0.1:${service.port}/ws`, (client) => {
    connections += 1
    // Every connection subscribes afresh, so `heard` adds up over all of them.
    client.subscribe(`${approvalChannel}tablet`, () => (heard += 1))
  })
})
afterEach(async () => {
  closeSocket()
  await service.stop()
  vi.useRealTimers()
})

const control = (path: string, body: unknown) =>
  fetch(`${service.url}/sandbox${path}`, { method: 'POST', body: JSON.stringify(body) })

const brokerIs = (state: BrokerState) => control('/broker', state)

/**
 * Moves the faked clock in steps of 100 ms, ten for pass(1). setImmediate is not faked, and its
 * turns let real network traffic through between the steps. One jump over the whole time would
 * fire timers before a reply could arrive.
 */
async function pass(seconds: number) {
  for (let step = 0; step < seconds * 10; step += 1) {
    vi.advanceTimersByTime(100)
    // What either side has sent arrives.
    for (let turn = 0; turn < 10; turn += 1) await setImmediate()
  }
}

/** Seconds until the device hears an order. */
async function deafness() {
  const before = heard
  let seconds = 0
  for (; heard === before && seconds < 100; seconds += 1) {
    await control('/orders', { deviceCode: 'tablet', body: 'hello' })
    await pass(1)
  }
  // This is 1 when the first order gets through, and 100 when none does.
  return seconds
}

it.each<[BrokerState['fault'], lasting: number]>([
  ['refusing', 25],
  ['mute', 25],
  ['gone', 0],
])('hears orders again soon after the broker was %s, for %i s', async (fault, lasting) => {
  await pass(31)
  expect(connections).toBe(1)
  // The link dies without a word, and the device comes back to a broker in this state.
  await brokerIs({ fault: 'gone' })
  await brokerIs({ fault })
  await pass(lasting)
  await brokerIs({})
  expect(await deafness()).toBeLessThan(20)
})

// With 20 000 in the header the client bears 30 s of silence. With 0 it keeps its own pace of 10
// s, but the timer is started only by a heart-beat that arrives.
it.each([0, 20_000])('keeps a connection with a heart-beat every %i ms', async (heartBeat) => {
  await brokerIs({ heartBeat })
  await pass(100)
  expect(await deafness()).toBe(1)
  expect(connections).toBe(1)
})
