/*
 * Steps the abacus component through expressions by hand. The scene and the sounds are replaced by
 * fakes that write to one shared `log` and then stay pending, so the log shows the order of words
 * and moves. `parse` starts an expression without waiting for its end, and each `next` releases
 * what is pending and lets the component run on to its next wait.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { hostWith } from '@/testing/hostWith'
import type { FingerCommand } from './groupCommands'
import PAbacus from './PAbacus.vue'
import type { MoveSettings } from './scene'

/** What is heard and seen, in its order. */
let log: string[] = []
/** Ends the numbers that are being spoken, and the moves that go on. */
let go = () => {}
let load: () => Promise<void>
/** Brings a sound. */
let prepare: () => Promise<void>

const until = () =>
  new Promise<void>((resolve) => {
    // Chains onto the earlier release, so one `go()` ends every wait begun so far, for example a
    // sound and a move that run together. Resolving a promise again that has already ended does
    // nothing.
    const others = go
    go = () => {
      others()
      resolve()
    }
  })

vi.mock('./scene', () => ({
  createDemonstrationScene: async () => {
    await load()
    const rods = Array<number>(11).fill(0)
    return {
      canvas: document.createElement('canvas'),
      setSkin: () => {},
      digits: () => [...rods],
      play(command: FingerCommand, { speed }: MoveSettings) {
        // The rods take their digits when the move starts, not when it ends, so `digits()` gives
        // the new state while the move is still pending.
        for (const { digit, num } of command) rods[digit] = num
        log.push(`${command.map(({ digit, num }) => `${digit}:${num}`).join(' ')} in ${speed} s`)
        return until()
      },
      reset: () => rods.fill(0),
      destroy: () => {},
    }
  },
}))

/**
 * Kept so that `beforeEach` can undo the test that replaces `console.error`.
 */
const { error } = console

beforeEach(() => {
  log = []
  go = () => {}
  load = prepare = async () => {}
  console.error = error
  const sound = (tokens: string[]) => {
    log.push(tokens.join(''))
    return until()
  }
  // `prepare` is called through a function, so that a test can exchange the variable after
  // mounting.
  const AC = { sound, prepare: () => prepare(), stopSound: () => log.push('silence') }
  hostWith({ readingOptions: {}, AC })
})

async function mountAbacus() {
  const abacus = mount(PAbacus, { props: { speed: 1, fingerType: '1' } })
  await flushPromises()
  const ended = vi.fn()
  return {
    abacus,
    ended,
    parse: (expression: string) => {
      // Not awaited, since the promise may end only after several calls of `next`; `ended` records
      // whether it has.
      void abacus.vm.parse(expression, true).then(ended)
      return flushPromises()
    },
    next: () => {
      go()
      return flushPromises()
    },
  }
}

it('speaks every number of a sum before its moves', async () => {
  const { abacus, ended, parse, next } = await mountAbacus()
  await parse('12+8')
  expect(log).toEqual(['1十2'])
  expect(abacus.emitted('ready')).toEqual([[false]])
  await next()
  expect(abacus.emitted('ready')).toEqual([[false], [true]])
  // Changed while the first move is pending: that one keeps its 1 s, and the move for "+8" takes
  // the new 2 s.
  await abacus.setProps({ speed: 2 })
  await next()
  await next()
  expect(ended).not.toHaveBeenCalled()
  await next()
  expect(log).toEqual(['1十2', '7:1 8:2 in 1 s', '+8', '8:0 7:2 in 2 s'])
  expect(ended).toHaveBeenCalledOnce()
})

it('announces a product once, while beads move', async () => {
  const { abacus, parse, next } = await mountAbacus()
  // 3x4 = 12 is set on rods 0 and 1; 3x5 = 15 then ends one rod further right, so rod 1 goes from
  // 2 to 3 and rod 2 to 5.
  await parse('3x45')
  await next()
  expect(log).toEqual(['0:1 1:2 in 1 s', '3x4十5', '1:3 2:5 in 1 s'])
  expect(abacus.emitted('ready')?.at(-1)).toEqual([true])
})

it('is dead after a reset, whatever it waited for', async () => {
  // The three stops come at different waits: a reset while a number is spoken, a reset while a rod
  // moves, and an unmount while a number is spoken. Releasing the wait afterwards must start
  // nothing new, and the promise of `parse` must not resolve.
  const { abacus, ended, parse, next } = await mountAbacus()
  await parse('12+8')
  abacus.vm.reset()
  await next()
  await parse('3')
  await next()
  abacus.vm.reset()
  await next()
  await parse('4')
  abacus.unmount()
  await next()
  expect(log).toEqual(['1十2', 'silence', '3', '8:3 in 1 s', 'silence', '4', 'silence'])
  expect(ended).not.toHaveBeenCalled()
})

it('waits for its scene, and ends when that cannot load', async () => {
  console.error = vi.fn()
  load = () => Promise.reject(new Error('no network'))
  const { ended, parse, next } = await mountAbacus()
  await parse('5')
  expect(ended).toHaveBeenCalledOnce()
  expect(console.error).toHaveBeenCalled()

  // A failed load is not final: the next `parse` asks for the scene again and speaks only when it
  // is there.
  load = until
  await parse('5')
  expect(log).toEqual([])
  await next()
  expect(log).toEqual(['5'])
})

it('refuses without a word or a move', async () => {
  const { ended, parse } = await mountAbacus()
  await parse('1234567÷1.2')
  expect(log).toEqual([])
  expect(ended).toHaveBeenCalledOnce()
})

it('waits three seconds for a sound, and then for no other that is not there', async () => {
  vi.useFakeTimers()
  prepare = () => new Promise(() => {})
  const { parse, next } = await mountAbacus()
  await parse('1+1+1+1')
  // The sound never arrives, so the first move starts only when the full 3000 ms have passed.
  await vi.advanceTimersByTimeAsync(2900)
  expect(log).toEqual([])
  await vi.advanceTimersByTimeAsync(100)
  await next()
  // The second number doesn't get three seconds of its own: its move has started after at most 100
  // ms more.
  await vi.advanceTimersByTimeAsync(100)
  expect(log).toEqual(['8:1 in 1 s', '8:2 in 1 s'])
  // From here on sounds are there at once, so the third number is spoken again.
  prepare = async () => {}
  await next()
  expect(log.slice(2)).toEqual(['+1'])
  vi.useRealTimers()
})
