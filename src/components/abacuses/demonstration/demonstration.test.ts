/*
 * Runs expressions through the whole chain without a scene: `sumOf` turns them into signed
 * numbers, the step functions into rod changes, and `groupCommands` into moves of the hands.
 * Products and quotients arrive as sums too, so one helper works them all and returns both the
 * commands and the final rods.
 */
import { describe, expect, it } from 'vitest'
import { plusMinusSteps, setSteps } from './beadSteps'
import { groupCommands } from './groupCommands'
import { sumOf } from './sumOf'

/** Works an expression on empty rods. Lists the commands of each number: "7:1L" is rod 7 to 1, left. */
function work(expression: string, fingering = '1', multiOrder = 'frontMulti') {
  const rods = Array<number>(11).fill(0)
  const commands = sumOf(expression, multiOrder).map((number, index) => {
    // The steps depend on what the rods show now, so the commands of one number must be carried
    // out before the next number is worked out.
    const steps = index === 0 ? setSteps(rods, number) : plusMinusSteps(rods, number)
    return groupCommands(steps, fingering).map((command) => {
      for (const { digit, num } of command) rods[digit] = num
      const moves = command.map(({ digit, num, hand }) => `${digit}:${num}${hand[0].toUpperCase()}`)
      // Moves of one command happen together, so they are sorted and their order within it plays
      // no part.
      return moves.sort().join(' ')
    })
  })
  return { commands, rods: rods.join('') }
}

describe('sums', () => {
  // In 995+7 with fingering 2, 5+7 = 12 leaves 2 on rod 8 and carries through both nines: rod 7
  // goes to 0 alone, then rods 6 and 5 move together, the left hand on the last. A borrow, as in
  // 1000-7, runs the other way round.
  it.each([
    ['12+34', '1', ['7:1L 8:2R'], ['7:4L 8:6R']],
    ['12+34', '2', ['7:1R', '8:2R'], ['7:4R', '8:6R']],
    ['1234+5', '4', ['5:1L', '6:2R', '7:3R', '8:4R'], ['8:9R']],
    ['15+17', '1', ['7:1L 8:5R'], ['7:2L', '7:3L 8:2R']],
    ['95+7', '2', ['7:9R', '8:5R'], ['8:2R', '6:1L 7:0R']],
    ['995+7', '2', ['6:9R', '7:9R', '8:5R'], ['8:2R', '7:0R', '5:1L 6:0R']],
    ['81+19', '1', ['7:8L 8:1R'], ['7:9L', '8:0R', '6:1L 7:0R']],
    ['1000-7', '1', ['5:1R'], ['5:0L 6:9R', '7:9R', '8:3R']],
    ['100-7', '2', ['6:1R'], ['6:0L 7:9R', '8:3R']],
    ['23.5+1.75', '4', ['7:2L', '8:3R', '9:5R'], ['8:4R', '8:5L 9:2R', '10:5R']],
    ['123+0', '1', ['6:1L 7:2R', '8:3R'], []],
    ['5.005', '1', ['8:5L']],
  ])('%s with fingering %s', (expression, fingering, ...commands) => {
    expect(work(expression, fingering).commands).toEqual(commands)
  })

  it('show every result', () => {
    expect(work('12+34-5').rods).toBe('00000004100')
    expect(work('999999999.99-1.99+0.5').rods).toBe('99999999850')
  })
})

describe('products', () => {
  // With "frontMulti", 2x4 = 8 ends on rod 1, which reads as 80000000.00. With "lastMulti", 3x5 =
  // 15 ends on rod 10 and reads as 0.15.
  it.each([
    ['frontMulti', '80000000.00+12000000.00+10000000.00+1500000.00'],
    ['lastMulti', '0.15+1.00+1.20+8.00'],
  ])('add one-digit products: %s', (multiOrder, sum) => {
    expect(sumOf('23x45', multiOrder).join('')).toBe(sum)
  })

  it.each([
    ['23x45', 'frontMulti', '10350000000'],
    ['23x45', 'lastMulti', '00000001035'],
    ['12x3', 'frontMulti', '03600000000'],
    ['12x3', 'lastMulti', '00000000036'],
    ['1.5x2.4', 'frontMulti', '03600000000'],
    ['0.5x0.5', 'frontMulti', '00250000000'],
    ['0.001x1234567', 'frontMulti', '00001234567'],
  ])('%s, %s', (expression, multiOrder, rods) => {
    expect(work(expression, '1', multiOrder).rods).toBe(rods)
  })
})

describe('quotients', () => {
  it('take products away and add digits further left', () => {
    // 12 goes once into 14, so 12 is taken away where it ends on rod 4, and the 1 is added on rod
    // 1, three rods further left. The remaining 24 gives the 2 on rod 2.
    const sum = '144000.00-120000.00+10000000.00-24000.00+2000000.00'
    expect(sumOf('144÷12', 'frontMulti').join('')).toBe(sum)
  })

  // A rest stays on the rods: 10÷3 shows 3.33 on rods 2 to 4 and the rest 1 on rod 6.
  it.each([
    ['144÷12', '01200000000'],
    ['8808÷4', '00220200000'],
    ['7÷2', '00350000000'],
    ['100÷4', '02500000000'],
    ['10÷3', '00333010000'],
    ['1.5÷0.5', '00300000000'],
    ['0.5÷2', '00025000000'],
    ['1000÷8', '00012500000'],
    ['123456789÷3', '04115226300'],
    ['0.05÷5', '00001000000'],
    ['5÷0.05', '10000000000'],
    ['0÷5', '00000000000'],
  ])('%s', (expression, rods) => {
    expect(work(expression).rods).toBe(rods)
  })
})
