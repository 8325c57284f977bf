/*
 * Plays addition and subtraction drills from changed settings and checks the rows that come back.
 * Each case pairs a request builder with a full set of settings; playDrill turns the two into
 * questions, and small helpers read lengths, signs, running results and carries off the rows,
 * which are strings. The large table gives each case its own condition and then holds all of them
 * to shared ones. Later tests look at turn-taking, the easier sum shown beside a harder one,
 * chosen moves and refusals.
 */
import { sum, uniq } from 'es-toolkit'
import { expect, it, vi } from 'vitest'
import { isRight } from '../../../src/questions/answerText'
import { techniqueOf } from '../../../src/questions/formulas/beads'
import { freshPlminus } from '../../../src/drills/plminusV2/settings'
import * as requests from '../../../src/questions/requests/plminusV2'
import type { PlminusV2Params } from '../../../src/questions/requests/plminusV2Params'
import type { RowCounts } from '../../../src/questions/formulas/rowLengths'
import { playDrill } from './playDrill'

// The call is hoisted, so it takes effect for the builders although it stands below their import.
vi.mock('@/utils/request', () => import('./testRequest'))

const COUNT = 40

type Build = (number: number, params: PlminusV2Params) => { apiName: string; apiParams: object }
const even: Build = (number, params) => requests.comprehensive(1, number, params)
const random: Build = (number, params) => requests.comprehensive(2, number, params)
const { smallTraining, easyWrongMix, increaseSpeed } = requests

function settings<Kind extends keyof PlminusV2Params>(kind: Kind, changes: object) {
  const params = freshPlminus()
  // A shallow merge: a given `digits` replaces the default record whole, so `digits: {}` really
  // leaves no row counts, as the refusal test needs.
  Object.assign(params[kind], changes)
  return params
}

/**
 * The position gives the length, the value the number of rows: `digits(2, 1, 0, 2)` asks for two
 * rows of one digit, one of two and two of four, which `lengths` reads back as 1,1,2,4,4.
 */
const digits = (...counts: number[]): RowCounts =>
  Object.fromEntries(counts.map((count, index) => [`digit${index + 1}`, count]))

/**
 * Sign and decimals do not count: `-12.50` has length 2.
 */
const lengthOf = (row: string) => /\d+/.exec(row)![0].length
const lengths = (rows: string[]) => rows.map(lengthOf)
const size = (row: string) => Math.abs(Number(row))
const isTaken = (row: string) => row.startsWith('-')
const taken = (rows: string[]) => rows.filter(isTaken).length

/** The units before each row, with the row: "7+5" gives [7, 5]. */
const steps = (rows: string[]) =>
  rows.slice(1).map((row, index) => [sum(rows.slice(0, index + 1).map(Number)), Number(row)])

/** Whether a step carries out of the last `places` digits, or borrows into them. */
const movesTen = ([before, row]: number[], places = 1) => {
  // In JavaScript a remainder keeps the sign of the row, so one sum serves both ways: 7 and 5 give
  // 12, a carry; 12 and -5 give 2 - 5 = -3, a borrow.
  const digits = (before % 10 ** places) + (row % 10 ** places)
  return digits < 0 || digits >= 10 ** places
}
/**
 * Two neighbouring places must move in the same step. 57 + 68 does so, with 15 from the units and
 * 125 from the last two digits; 57 + 61 carries out of the tens alone and fails.
 */
const movesTwoTens = (step: number[]) =>
  [1, 2, 3, 4].some((places) => movesTen(step, places) && movesTen(step, places + 1))

/** The drill, and what holds for the rows of each of its questions. */
it.each<[string, Build, PlminusV2Params, (rows: string[]) => boolean]>([
  ['均匀题型', even, freshPlminus(), (rows) => `${lengths(rows)}` === '2,2'],
  [
    '连加, shortest first',
    even,
    settings('uniformity', { mode: 2, multiSort: 3, digits: digits(2, 1, 0, 2) }),
    (rows) => `${lengths(rows)}` === '1,1,2,4,4' && taken(rows) === 0,
  ],
  [
    '加减, longest first',
    random,
    settings('random', { mode: 4, multiSort: 4, digits: digits(2, 3, 1) }),
    (rows) => `${lengths(rows)}` === '3,2,2,2,1,1' && taken(rows) === 2,
  ],
  [
    '连减 with hardly any room',
    even,
    settings('uniformity', { mode: 3, digits: digits(0, 9) }),
    (rows) => rows.length === 9 && taken(rows) === 8,
  ],
  [
    'the largest first',
    random,
    settings('random', { multiSort: 2, digits: digits(1, 5) }),
    (rows) => Math.max(...rows.map(size)) === size(rows[0]),
  ],
  [
    '多档同数',
    even,
    settings('uniformity', { multiNum: 2, digits: digits(0, 3, 3) }),
    (rows) => rows.every((row) => uniq([...row.replace('-', '')]).length === 1),
  ],
  [
    '个位为0',
    even,
    settings('uniformity', { multiNum: 3, digits: digits(1, 3) }),
    (rows) => rows.every((row) => row.endsWith('0') === lengthOf(row) > 1),
  ],
  [
    '中档为0',
    random,
    settings('random', { multiNum: 4, digits: digits(0, 0, 2, 0, 2) }),
    (rows) => rows.every((row) => /^-?[1-9]0+\d$/.test(row)),
  ],
  [
    '首档后0',
    random,
    settings('random', { multiNum: 5, digits: digits(0, 1, 2) }),
    (rows) => rows.every((row) => /^-?[1-9]0+$/.test(row)),
  ],
  [
    '进阶',
    random,
    settings('random', { mode: 2, advance: true }),
    (rows) => steps(rows).every((step) => movesTen(step) || movesTen(step, 2)),
  ],
  [
    '小数训练 of several lengths',
    smallTraining,
    settings('decimal', { maxdigits: 3, decimal: 2, digits: digits(2, 1, 1) }),
    (rows) =>
      `${lengths(rows).sort()}` === '1,1,2,3' && rows.every((row) => /^-?\d+\.\d\d$/.test(row)),
  ],
  [
    '小数训练 below 1',
    smallTraining,
    settings('decimal', { mindigits: 0, maxdigits: 0, decimal: 1, strokes: 4 }),
    (rows) => rows.length === 4 && rows.every((row) => /^-?0\.[1-9]$/.test(row)),
  ],
  [
    '小数训练 of the longest numbers',
    smallTraining,
    settings('decimal', { mindigits: 12, maxdigits: 12, decimal: 6, strokes: 50 }),
    (rows) => rows.length === 50 && rows.every((row) => /^-?\d{12}\.\d{6}$/.test(row)),
  ],
  [
    '连续进位',
    easyWrongMix,
    settings('fallibleMix', {}),
    (rows) => rows.length === 6 && taken(rows) === 0 && steps(rows).some(movesTwoTens),
  ],
  [
    '连续退位',
    easyWrongMix,
    settings('fallibleMix', { option: 2, maxdigits: 4 }),
    (rows) => rows.length === 7 && steps(rows).some((step) => step[1] < 0 && movesTwoTens(step)),
  ],
  [
    '多十',
    easyWrongMix,
    settings('fallibleMix', { option: 3, maxdigits: 2 }),
    (rows) => steps(rows).some((step) => step[1] > 0 && movesTen(step)),
  ],
  [
    '少十',
    easyWrongMix,
    settings('fallibleMix', { option: 3, pattern: 2, mindigits: 2, maxdigits: 2, strokes: 9 }),
    (rows) => rows.length === 9 && steps(rows).some((step) => step[1] < 0 && movesTen(step)),
  ],
  [
    '定数循环 in order',
    increaseSpeed,
    settings('extendDigit', { option: 4, array: ['57', '3'], loop: 2, mode: 3, type: 2 }),
    (rows) => `${rows.map(size)}` === '57,3,57,3' && taken(rows) === 1,
  ],
  [
    '定数循环 of long numbers',
    increaseSpeed,
    settings('extendDigit', { option: 4, array: ['007', '12345678901234567890'], mode: 2 }),
    (rows) => `${rows.sort()}` === '12345678901234567890,7',
  ],
])('makes sums as asked: %s', async (_, build, params, isAsAsked) => {
  const made = await playDrill('plminusV2', params.calc, build(COUNT, params))
  expect(made).toHaveLength(COUNT)
  expect(made.filter(({ rows }) => !isAsAsked(rows))).toEqual([])
  for (const { rows, answer } of made) {
    expect(rows[0]).toMatch(/^\d/)
    // A good final result is not enough: 5 - 7 + 9 ends above 0 but passes through -2.
    expect(steps(rows).every(([before, row]) => before + row > 0)).toBe(true)
    expect(isRight(answer, answer)).toBe(true)
  }
})

it('mixes sums and differences where both are wanted', async () => {
  const params = settings('uniformity', { digits: digits(0, 4) })
  const made = await playDrill('plminusV2', '均匀题型', even(10, params))
  // Sums and mixed questions take turns in a fixed order, so shuffling them would fail here. With
  // four rows a mixed question subtracts one.
  expect(made.map(({ rows }) => taken(rows))).toEqual([0, 1, 0, 1, 0, 1, 0, 1, 0, 1])
})

/** With every option the harder sum, and the easier one beside it. */
it.each([
  [1, /^(-?)(\d+)$/, '$17$2'],
  [2, /^(-?)(\d+)$/, '$1$27'],
  [3, /^(-?)(\d|\d\d)(\d?)$/, '$1$277$3'],
])('adds digits to numbers: option %i', async (option, digits, grown) => {
  const params = settings('extendDigit', { option, addNum: 7 })
  const made = await playDrill('plminusV2', '扩位提速', increaseSpeed(COUNT, params))
  expect(made).toHaveLength(COUNT)
  for (const { rows, info } of made) {
    // `$17` and `$27` name no group here, so they read as `$1` or `$2` followed by a 7. From -45
    // the options make -745, -457 and -4775. The third pattern splits off the last digit if there
    // are two or more: 4 becomes 477, 45 becomes 4775 and 456 becomes 45776.
    expect(info.contrast.question!.map((row) => row.replace(digits, grown))).toEqual(rows)
    expect(rows).toHaveLength(5)
  }
})

it.each([
  [2, 1, [1], ['five', 'sixToNine']],
  [2, 2, [8], ['ten']],
  [3, 1, [6, 2], ['ten', 'sixToNine', 'five']],
])('needs the chosen moves: %i rows, type %i, %j', async (strokeCount, type, group, techniques) => {
  const params = settings('fallibleMix', { option: 4, strokeCount, type, group })
  const made = await playDrill('plminusV2', '易错易混', easyWrongMix(COUNT, params))
  const used = made.flatMap(({ rows }) => {
    expect(rows).toHaveLength(strokeCount)
    // Just the units of the running result go in, so a step after 12 is judged from 2.
    return steps(rows).map(([before, row]) => techniqueOf(before % 10, row))
  })
  // Equal sets test both directions: each listed move turns up somewhere in the 40 questions, and
  // no other does. One group can stand for several moves, as group 1 does in the first case.
  expect(uniq(used).sort()).toEqual(techniques.sort())
})

// Eleven rows of two digits fail as pure subtraction because ten rows of at least 10 take 100,
// more than a first row of 99 has. The nine rows in the table above need 80 and fit.
it.each<[string, Build, PlminusV2Params]>([
  ['请设置笔数', even, settings('uniformity', { digits: {} })],
  ['首笔不够减', even, settings('uniformity', { mode: 3, digits: digits(0, 11) })],
  ['出不了这种题型', smallTraining, settings('decimal', { mode: 4 })],
  ['位数和小数位数不能同时为0', smallTraining, settings('decimal', { mindigits: 0, maxdigits: 0 })],
  ['请选择组合', easyWrongMix, settings('fallibleMix', { option: 4 })],
  [
    '出不了这种题型',
    increaseSpeed,
    settings('extendDigit', { option: 4, array: ['5', '70'], mode: 3, type: 2 }),
  ],
])('refuses what no sum can meet: %s', async (sentence, build, params) => {
  await expect(playDrill('plminusV2', '', build(COUNT, params))).rejects.toThrow(sentence)
  // The settings are still impossible, so this also shows that a count of 0 is reported before
  // them.
  await expect(playDrill('plminusV2', '', build(0, params))).rejects.toThrow('题数有误')
})
