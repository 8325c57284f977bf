/*
 * Pins down what the tables and predicates of the formulas come to: the digits and changes of
 * their moves, the groups of each teaching order, and the places of formulas in it. Places matter
 * because questions and lessons refer to a formula by order and place, counted from 1, so a
 * formula inserted or moved shifts others. The orders of the drill are then held against the same
 * data.
 */
import { uniq } from 'es-toolkit'
import { describe, expect, it } from 'vitest'
import { formulasOrder, rulesOf } from './teachingOrders'
import { formulasOrder as drillOrder, formulasOrder2 } from './drillOrders'
import { lessonOf } from './lessons'
import type { FormulasGroup, FormulasRule } from './rules'

const signed = (change: number) => (change > 0 ? `+${change}` : String(change))
/**
 * One part for each digit: "6:-7-8-9" says that a rod showing 6 takes these three changes.
 */
const movesOf = ({ inputF }: FormulasRule) =>
  inputF.map(({ d, p, n }) => `${d}:${[...p, ...n].map(signed).join('')}`).join(' ')
const digitsOf = ({ inputF }: FormulasRule) => inputF.map(({ d }) => d).join('')
const named = (order: number, group: string) =>
  formulasOrder[order].find(({ name }) => name === group)?.formulas ?? []

describe('the moves of a formula', () => {
  it.each([
    ['0-4下珠', '0:+1+2+3+4 1:+1+2+3-1 2:+1+2-1-2 3:+1-1-2-3 4:-1-2-3-4'],
    [
      '1-5上下珠',
      '0:+5 1:+5 2:+5 3:+5 4:+5 5:+1+2+3+4-5 6:+1+2+3-1-5 7:+1+2-1-2-5 8:+1-1-2-3-5 9:-1-2-3-4-5',
    ],
    [
      '6-9上下珠混合',
      '0:+6+7+8+9 1:+6+7+8 2:+6+7 3:+6 6:+1+2+3-5-6 7:+1+2-1-2-6-7 8:+1-1-2-3-6-7-8 ' +
        '9:-1-2-3-4-6-7-8-9',
    ],
    [
      '10的组合',
      '1:+9 2:+8+9 3:+7+8+9 4:+6+7+8+9 5:+5 6:+4+5+9 7:+3+4+5+8+9 8:+2+3+4+5+7+8+9 ' +
        '9:+1+2+3+4+5+6+7+8+9',
    ],
    ['6-9 的组合', '5:+6+7+8+9 6:+6+7+8 7:+6+7 8:+6'],
    [
      '10 的分解',
      '0:-1-2-3-4-5-6-7-8-9 1:-2-3-4-5-7-8-9 2:-3-4-5-8-9 3:-4-5-9 4:-5 5:-6-7-8-9 6:-7-8-9 ' +
        '7:-8-9 8:-9',
    ],
    ['6~9的分解', '1:-6 2:-6-7 3:-6-7-8 4:-6-7-8-9'],
  ])('over one or two rods: %s', (name, moves) => {
    expect(movesOf(rulesOf(0).find((rule) => rule.name === name)!)).toBe(moves)
  })

  // One string of digits for each formula, by the size of its change. In "10的组合", +6 has "49": 9 +
  // 6 = 15 takes the rod directly from 9 to 5. But 5 + 6 = 11 would take it from 5 to 1, which
  // isn't direct, so 5 is found under "6~9的组合".
  it.each([
    ['5的组合', 'p', '4 34 234 1234'],
    ['5的分解', 'n', '5 56 567 5678'],
    ['10的组合', 'p', '9 89 789 6789 56789 49 3489 234789 12346789'],
    ['10的分解', 'n', '0 01 012 0123 01234 05 0156 012567 01235678'],
    ['6~9的组合', 'p', '5678 567 56 5'],
    ['6~9的分解', 'n', '1234 234 34 4'],
  ] as const)('of %s is the one that its name states', (group, list, digits) => {
    const formulas = named(0, group)
    expect(formulas.map(digitsOf).join(' ')).toBe(digits)
    for (const { name, inputF } of formulas) {
      // The name starts with the change: "+1=+5-4" gives 1, "-9=-10+1" gives -9.
      const change = Number(name.slice(0, 2))
      for (const entry of inputF) {
        // A length of 1 for both lists together means that the other list is empty.
        expect([entry[list], entry.p.length + entry.n.length]).toEqual([[change], 1])
      }
    }
  })
})

const twoRods = '40进50 2,50退40 2,90进100 2,100退90 2'
const classOrders = {
  alternating: '直加直减 3,满五加 4,破五减 4,进位加 9,退位减 9,破五进位加 4,满五退位减 4',
  additionsFirst: '直加直减 3,满五加 4,进位加 9,破五进位加 4,破五减 4,退位减 9,满五退位减 4',
}
/**
 * The index is the order. Orders 2 and 4 have one shape, and so have 3 and 5; the wording of
 * formulas shows only in the tests by place.
 */
const orders = [
  '直加直减 3,5的组合 4,10的组合 9,6~9的组合 4,5的分解 4,10的分解 9,6~9的分解 4',
  '直加直减 3,5的组合 4,5的分解 4,10的组合 9,10的分解 9,6~9的组合 4,6~9的分解 4',
  classOrders.alternating,
  classOrders.additionsFirst,
  classOrders.alternating,
  classOrders.additionsFirst,
  '直加直减 3,好朋友 9,坏朋友 9,好兄弟 4,坏兄弟 4,好邻居 4,坏邻居 4',
  '直加直减 3,5的组合 4,10的组合(+1~+5) 5,5的分解 4,10的分解(-1~-5) 5,10的组合(+6~+9) 4,' +
    '6~9的组合 4,10的分解(-6~-9) 4,6~9的分解 4',
].map((groups) => `${groups},${twoRods}`)

describe('teaching orders', () => {
  const shape = (order: readonly FormulasGroup[]) =>
    order.map(({ name, formulas }) => `${name} ${formulas.length}`).join(',')

  it('hold their groups, and no name twice', () => {
    expect(formulasOrder.map(shape)).toEqual(orders)
    for (const order of orders.keys()) {
      // drawQuestions finds a place by name, so a second formula of the same name could not be
      // reached. Order 0 has 3 + 4 + 9 + 4 + 4 + 9 + 4 = 37 formulas, and 8 over two rods make 45.
      expect(uniq(rulesOf(order).map(({ name }) => name))).toHaveLength(45)
    }
  })

  it.each([
    [0, { 38: '10的组合', 41: '6~9的分解', 42: '10 的组合', 43: '6-9 的组合', 45: '6~9 的分解' }],
    [1, { 8: '-1=+4-5', 12: '+1=-9+10', 21: '-1=-10+9', 30: '+6=+1-5+10', 37: '-9=-10+5-4' }],
    [
      2,
      {
        4: '加1下9',
        8: '减1上9',
        13: '加2进1减8',
        22: '减2退1加8',
        30: '加6进1上6',
        37: '减9退1下9',
      },
    ],
    [
      5,
      {
        5: '加2下5去3',
        9: '加2去8进1',
        18: '加7上2去5进1',
        21: '减1上4去5',
        26: '减2退1还8',
        34: '减6退1下5去1',
      },
    ],
    [
      6,
      {
        4: '+9=-1+10',
        12: '+1=-9+10',
        13: '-9=-10+1',
        22: '+4=+5-1',
        26: '-4=+1-5',
        30: '+6=+1-5+10',
      },
    ],
    [7, { 12: '+5=-5+10', 17: '-1=-10+9', 22: '+6=-4+10', 30: '-6=-10+4', 34: '-6=-10+5-1' }],
  ])('give formulas their places: order %i', (order, places) => {
    const rules = rulesOf(order)
    const found = Object.keys(places).map((place) => [place, rules[Number(place) - 1].name])
    expect(Object.fromEntries(found)).toEqual(places)
  })

  // Counts for the families t10, t69, b10 and b69. In order 0 "10的组合" starts at place 8, so 7
  // formulas come before it. In order 7 that family is split in two, and its first part decides,
  // again with 7.
  it.each([
    [0, [7, 16, 24, 33]],
    [1, [11, 29, 20, 33]],
    [6, [3, 29, 12, 33]],
    [7, [7, 25, 16, 33]],
  ])('let formulas over two rods use what comes before their family: %i', (order, before) => {
    const usable = [38, 39, 40, 41, 42, 43, 44, 45].map((place) => {
      // The formula itself is last in this list, so what comes before its family is one less than
      // the length.
      const names = lessonOf(order, place).availableFormulasSequence.map(({ name }) => name)
      const rules = rulesOf(order)
      expect(names).toEqual(
        [...rules.slice(0, names.length - 1), rules[place - 1]].map((rule) => rule.name),
      )
      return names.length - 1
    })
    // Places 38 to 41 and 42 to 45 build on the same four families in the same sequence.
    expect(usable).toEqual([...before, ...before])
  })
})

describe('orders of the formula drill', () => {
  it('stand place for place where the engine has them, each code once in its group', () => {
    expect(drillOrder).toEqual(formulasOrder.slice(0, 6))
    // The codes are sorted because the orders arrange the same eleven groups differently.
    for (const order of [...drillOrder, ...formulasOrder2]) {
      expect(
        order
          .map(({ label }) => label.join())
          .sort()
          .join(' '),
      ).toBe('09b 10m 10p 4050m 4050p 5m 5p 69m 69p 90100m 90100p')
      for (const { formulas } of order) {
        expect(uniq(formulas.map(({ label }) => label))).toHaveLength(formulas.length)
      }
    }
  })

  it('name the direct moves singly for the remote generator', () => {
    const [direct, ...others] = formulasOrder2[3]
    // The third direct formula, "69b", gives way to eight single changes.
    expect(direct.formulas.map(({ label }) => label).join(' ')).toBe(
      '04b 15b +6 +7 +8 +9 -6 -7 -8 -9',
    )
    expect(others).toEqual(drillOrder[3].slice(1))
  })

  it('show short names', () => {
    const rule = rulesOf(4).find(({ name }) => name === '加7上2去5进1')
    expect(rule).toMatchObject({ name2: '+7', label: '+7' })
    // Index 38 is place 39. The label comes from the complement, not from the group, which has
    // "4050p".
    expect(rulesOf(0)[38]).toMatchObject({ name2: '6-9的组合', label: '69p' })
  })
})
