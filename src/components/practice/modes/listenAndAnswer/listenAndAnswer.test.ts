/*
 * Drives the two listening modes, one answered by typing and one by moving beads, on fake timers.
 * Two `listen` helpers mount a mode through `playMode`, and `play(seconds)` moves the clock on, so
 * the delays add up within a test. What was spoken is compared as text with its time, words and
 * rate, as in `1.5 二五:1`.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import ListenAndMoveBeads from './ListenAndMoveBeads.vue'
import ListenAndWrite from './ListenAndWrite.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

type Setting = Partial<Parameters<typeof playMode>[1]>

describe('listen and write', () => {
  // Each number becomes a question of one row. The spread of `config` is shallow, so a test that
  // passes `options` replaces the default speed as well.
  const listen = (numbers: string[], { config, ...setting }: Setting = {}) =>
    playMode(ListenAndWrite, {
      qa: { questions: numbers.map((number) => [number]) },
      config: { calcType: 'tingshuxieshu', options: { speed: 2 }, ...config },
      ...setting,
    })

  it('announces a number, reads it aloud and takes it', async () => {
    const { heard, play, answer, emitted, wrapper, qa } = listen(['25', '7'])
    const start = Date.now()
    await play(0.1)
    expect(wrapper.text()).toContain('第1题')
    await play(1.5)
    expect(wrapper.text()).toContain('请听题')
    await play(1)
    // At 2.6 s the empty text is not taken, `25` is, and `26` comes too late to change it.
    answer('')
    answer('25')
    answer('26')
    await play(0.6)
    expect(wrapper.text()).toContain('第2题')
    expect(heard).toEqual(['0 第1题:1', '1.5 二五:1', '3.1 第2题:1'])
    // The answer's time runs from 1.5 s, when the number begins to sound, and not from the
    // announcement at 0 s.
    expect(emitted('answer')).toEqual([
      [{ answer: '25', questionIndex: 0, startTime: start + 1500, endTime: start + 2600 }],
    ])
    expect(qa.userAnswers).toEqual(['25'])
  })

  it('goes on without its recordings, at the question where play resumes', async () => {
    const { heard, play, answer, emitted } = listen(['1', '1234'], {
      config: { calcType: 'tingshuxieshu', options: { readTopicMode: 'join', speed: 0 } },
      missing: ['第2题', '1千2百3十4'],
      props: { initIndex: 1 },
    })
    await play(1.6)
    expect(heard).toEqual(['0 第2题:1', '1.5 1千2百3十4:0.333'])
    answer('1234')
    expect(emitted('answer')).toMatchObject([[{ questionIndex: 1 }]])
  })
})

describe('listen and move beads', () => {
  // The second question `1` lets a test hear that play went on after the first answer.
  const listen = (number: string, { config, ...setting }: Setting = {}) => {
    const app = playMode(ListenAndMoveBeads, {
      qa: { questions: [[number], ['1']] },
      config: { calcType: 'tingshubozhu', ...config },
      ...setting,
    })
    return {
      ...app,
      /** Sets digits from 0 to 5 on the rods, from the left. */
      async set(digits: string) {
        // One press sets a whole digit: 1 to 4 press the bead of that index, and 5 presses bead 0.
        // A 0, or a rod beyond the end of `digits` (NaN), is skipped. A 7 would press the same
        // bead as a 2.
        for (const [index, rod] of app.wrapper.findAll('.abacusContent').entries()) {
          const digit = Number(digits[index])
          if (digit) await rod.findAll('.beadIcon')[digit % 5].trigger('pointerup')
        }
      },
      confirm: () => app.wrapper.get('.push-button').trigger('pointerup'),
    }
  }

  it.each([
    [{ duration: '0.5', duboqu: true }, ['0 二五:1', '1 拨去:1'], 2.1],
    [{ duration: 3, readTopicMode: 'join', speed: 3 }, ['0 2十5:1.5'], 3],
  ])('with %j says %j, then gives the abacus', async (options, spoken, seconds) => {
    const { heard, play, wrapper } = listen('25', { config: { calcType: 'tingshubozhu', options } })
    // The abacus must come within 0.1 s of the given time: for 2.1 it is absent at 2.0 s and there
    // at 2.2 s.
    await play(seconds - 0.1)
    expect(wrapper.find('.push-button').exists()).toBe(false)
    await play(0.2)
    expect(wrapper.findAll('.abacusContent')).toHaveLength(9)
    expect(heard).toEqual(spoken)
  })

  // The reading depends on the question too: rods `025000000` give 25 where 25 was asked, but
  // 25000000 where 2500 was. The last case sets the 13th rod, so its abacus needs more than the
  // nine rods of a short number.
  it.each([
    ['25', '025000000', '25'],
    ['12.5', '001250000', '12.5'],
    ['2500', '025000000', '25000000'],
    ['1234567890', '0000000000001', '1'],
  ])('reads %s from the rods %s as %s', async (number, digits, given) => {
    const { play, set, confirm, qa, emitted, heard } = listen(number)
    await play(1.1)
    // Confirming untouched beads brings the message and must not count as an answer; the single
    // `answer` event at the end proves it.
    await confirm()
    expect(document.body.textContent).toContain('输入内容不能为空！')
    await set(digits)
    await confirm()
    expect(qa.userAnswers).toEqual([given])
    expect(emitted('answer')).toHaveLength(1)
    expect(heard[1]).toBe('1.1 一:1')
  })

  // With one life, a 3 for the 2 ends in the fail sound at the moment of confirming, where the
  // next question would otherwise be read.
  it('takes a life for beads that cannot be read as the number', async () => {
    const config = { calcType: 'tingshubozhu', gameType: 'emigrated', lifeNumbers: 1 } as const
    const { play, set, confirm, heard } = listen('2', { config })
    await play(1.1)
    await set('3')
    await confirm()
    expect(heard[1]).toBe('1.1 fail')
  })
})
