/*
 * Exercises the 基本功 drill through `openDrill`: how the smallest and largest number of digits limit
 * each other, and how the settings travel into a saved task and back.
 */
import { expect, it } from 'vitest'
import { setField } from '@/testing/setField'
import { openDrill } from '../openDrill'
import { basic } from '.'

// In 看数写数 the field just changed wins: from 3 and 3, a most of 2 pulls the fewest down to 2. In
// 听数写数 the fewest wins, so a most of 3 beside a fewest of 4 becomes 4. Choosing a kind again
// resets the records.
it('keeps the fewest digits below the most; only numbers that are seen let the most pull', () => {
  const drill = openDrill(basic, 'teacher')
  setField(drill, 'max', 2)
  expect(drill.settings.timer).toMatchObject({ min: 2, max: 2 })
  setField(drill, 'min', 4)
  expect(drill.settings.timer).toMatchObject({ min: 4, max: 4 })

  drill.chooseKind('听数写数')
  setField(drill, 'min', 4)
  setField(drill, 'max', 3)
  expect(drill.settings.tingshuxieshu).toMatchObject({ min: 4, max: 4 })
  drill.chooseKind('看数写数')
  expect(drill.settings).toEqual(basic.fresh('teacher'))
})

it('stores the settings of its kind alone, and takes them back', () => {
  const drill = openDrill(basic, 'teacher')
  drill.chooseKind('听数拨珠')
  // Zero is a real choice here and must survive saving, so it may not be treated as missing.
  setField(drill, 'speed', 0)
  const data = structuredClone(JSON.parse(JSON.stringify(drill.getConfigData())))
  expect(data).toMatchObject({ exerciseMode: 'basic', calcType: 'tingshubozhu' })
  expect(data.options).toEqual({ ...drill.settings.tingshubozhu, speed: 0 })
  expect(basic.summary(data)).toEqual(['听数拨珠'])

  const other = openDrill(basic, 'teacher')
  other.setConfigData({ title: '', data })
  expect(other.getConfigData()).toEqual(data)
  // `dbz` is no kind of this drill, so the saved options are ignored and fresh settings take their
  // place.
  other.setConfigData({ title: '', data: { ...data, calcType: 'dbz' } })
  expect(other.settings).toEqual(basic.fresh('teacher'))
})
