/*
 * Tests the division drill as a panel uses it: a test chooses a kind, sets fields by label or
 * path, and looks at the settings or at the request from getConfigData. The variable drill is
 * shared and opened anew as a student before each test, so no settings carry over.
 */
import { beforeEach, expect, it } from 'vitest'
import type { DividedrillV2Params } from '@/questions/requests/dividedrillV2Params'
import { setField } from '@/testing/setField'
import type { Role } from '../role'
import { openDrill, type OpenDrill } from '../openDrill'
import { dividedrillV2 } from '.'

let drill: OpenDrill<DividedrillV2Params>
const open = (role: Role = 'student') => (drill = openDrill(dividedrillV2, role))
beforeEach(() => open())

/**
 * The round trip through JSON gives a deep copy, cut off from the live settings, which later steps
 * change.
 */
const saved = () => JSON.parse(JSON.stringify(drill.getConfigData()))
/**
 * Looks the record up on each call, so it also holds after a saved request was loaded.
 */
const mixed = () => drill.settings.divideSynthesis.diy1

// The counts follow from the fresh settings: 多位数除 starts with a dividend of 4 digits and a divisor
// of 2, hence bcs_count 4 and cs_count 2.
it.each([
  ['九九填空', 'jiujiuFillGapApi', { filling_options: ['bcs', 'cs', 's'] }],
  ['有余填空', 'fillInRemainderApi', { filling_options: ['bcs', 'cs', 's'] }],
  ['估商训练', 'appraiserApi', { bcs_count: 2, cs_count: 2 }],
  ['错位相减', 'dislocationMinusApi', { line_count: 3 }],
  ['1位数除', 'oneDigitDivisionApi', { bcs_count: 3 }],
  ['多位数除', 'multiDigitDivisionApi', { bcs_count: 4, cs_count: 2 }],
  ['有余除算', 'remainderDivisionApi', { bcs_count: 3, cs_count: 2 }],
  ['除算综合', 'divisionQuestionsApi', { bcs_count: 3, cs_count: 1 }],
])('asks for %s', (calsName, apiName, apiParams) => {
  drill.chooseKind(calsName)
  expect(drill.getConfigData()).toMatchObject({
    isColumnRow: true,
    params: { calsName, apiName, apiParams: { ...apiParams, question_count: 15 } },
  })
})

it('keeps the divisor of an estimate no longer than the dividend', () => {
  drill.chooseKind('估商训练')
  const lengths = () => drill.settings.guessfisrtquotient
  setField(drill, '被除数', 5)
  // The divisor's limit is the current dividend, so 9 ends as 5.
  setField(drill, '除数', 9)
  expect(lengths()).toMatchObject({ dividend: 5, divisor: 5 })
  // Shortening the dividend to 3 pulls the divisor down with it, and lengthening it again doesn't
  // bring the 5 back.
  setField(drill, '被除数', 3)
  setField(drill, '被除数', 5)
  expect(lengths()).toMatchObject({ dividend: 5, divisor: 3 })
})

it('offers no whole quotient beside decimals, and asks anew when these change', () => {
  drill.chooseKind('除算综合')
  setField(drill, 'diy1.dividendFrac', 1)
  expect(mixed().type).toBe('cj')
  setField(drill, 'diy1.type', 'cbj')
  // The places kept in the answer have no part in the choice of quotients, so 'cbj' survives.
  setField(drill, '答案保留', 2)
  expect(mixed().type).toBe('cbj')
  setField(drill, 'diy1.divisorFrac', 2)
  expect(mixed().type).toBe('cj')

  setField(drill, 'diy1.type', 'cbj')
  // In the second mode renewQuotient does nothing, so the type stored for the first stays.
  setField(drill, 'mode', 2)
  setField(drill, 'diy2.divisorFrac', 1)
  expect(mixed().type).toBe('cbj')
  setField(drill, 'mode', 1)
  // The divisor still has 2 decimals, so the type is renewed although the dividend's are gone.
  setField(drill, 'diy1.dividendFrac', 0)
  expect(mixed().type).toBe('cj')
  setField(drill, 'diy1.type', 'cbj')
  // Now no decimals are left, so nothing is renewed and 'cbj' stays.
  setField(drill, 'diy1.divisorFrac', 0)
  expect(mixed().type).toBe('cbj')
})

it('loads a saved quotient as it is, unless it is not on offer', () => {
  open('teacher')
  drill.chooseKind('除算综合')
  setField(drill, 'diy1.dividendFrac', 1)
  setField(drill, 'diy1.type', 'cbj')
  const data = saved()
  // Moves to another kind first, so that loading has to bring the kind back too.
  drill.chooseKind('九九填空')
  drill.setConfigData({ title: '', data })
  expect(drill.kind).toBe('除算综合')
  expect(saved()).toEqual(data)

  // With 1 decimal in the dividend 'zc' is not on offer, and the first remaining option takes its
  // place.
  data.params.apiParams.params.divideSynthesis.diy1.type = 'zc'
  drill.setConfigData({ title: '', data })
  expect(mixed().type).toBe('cj')
})

it('writes only 错位相减 in columns, and keeps the times', () => {
  const { display } = drill
  if (!display) throw new Error('The drill has no display modes')
  Object.assign(display.lightningCal, { disturb: 'none', stayduration: 2 })
  drill.chooseKind('错位相减')
  // The reset brings 'number' back but leaves the time of 2, and marathon keeps its own 'row'.
  expect(display).toMatchObject({
    lightningCal: { columnRow: 'column', disturb: 'number', stayduration: 2 },
    marathon: { columnRow: 'row' },
  })
  drill.chooseKind('除算综合')
  expect(display.lightningCal.columnRow).toBe('row')
})
