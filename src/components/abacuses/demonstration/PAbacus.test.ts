import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { hostWith } from '@/testing/hostWith'
import type { FingerCommand } from './groupCommands'
import PAbacus from './PAbacus.vue'
import type { MoveSettings } from './scene'

/** What is heard and seen, in its order. */
let log: string[] = []
/** Ends the number that is being spoken, or the moves that go on. */
let go = () => {}
let load: () => Promise<void>

const until = () => new Promise<void>((resolve) => (go = resolve))

vi.mock('./scene', () => ({
  createDemonstrationScene: async () => {
    await load()
    const rods = Array<number>(11).fill(0)
    return {
      canvas: document.createElement('canvas'),
      setSkin: () => {},
      digits: () => [...rods],
      play(command: FingerCommand, { speed }: MoveSettings) {
        for (const { digit, num } of command) rods[digit] = num
        log.push(`${command.map(({ digit, num }) => `${digit}:${num}`).join(' ')} in ${speed} s`)
        return until()
      },
      reset: () => rods.fill(0),
      destroy: () => {},
    }
  },
}))

const { error } = console

beforeEach(() => {
  log = []
  load = async () => {}
  console.error = error
  const sound = (tokens: string[]) => {
    log.push(tokens.join(''))
    return until()
  }
  hostWith({ readingOptions: {}, AC: { sound, stopSound: () => log.push('silence') } })
})

async function mountAbacus() {
  const abacus = mount(PAbacus, { props: { speed: 1, fingerType: '1' } })
  await flushPromises()
  const ended = vi.fn()
  return {
    abacus,
    ended,
    parse: (expression: string) => {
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
  await parse('3x45')
  await next()
  expect(log).toEqual(['3x4十5', '0:1 1:2 in 1 s', '1:3 2:5 in 1 s'])
  expect(abacus.emitted('ready')?.at(-1)).toEqual([true])
})

it('is dead after a reset, whatever it waited for', async () => {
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
