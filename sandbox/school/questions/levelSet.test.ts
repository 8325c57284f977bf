/*
 * Checks the level papers by counting the kinds of questions that come back. Each test plays a
 * drill through genLevldrillParams and playDrill, with the request module replaced and the
 * service's base path stubbed before each test.
 */
import { countBy } from 'es-toolkit'
import { beforeEach, expect, it, vi } from 'vitest'
import {
  genLevldrillParams,
  type LeveldrillV2Params,
} from '../../../src/questions/requests/leveldrillV2'
import { playDrill } from './playDrill'

vi.mock('@/utils/request', () => import('./testRequest'))
beforeEach(() => void vi.stubEnv('APP_BASE_API_4', '/drills/student'))

const play = (count: number, changes: Partial<LeveldrillV2Params>) => {
  const standard = '珠心算等级鉴定(2020)'
  const data = { standard, mode: '级别鉴定', level: '10', spacial: [], issueSetId: 10, ...changes }
  const settings = { modecfgParams: {}, data: data as LeveldrillV2Params }
  return playDrill('leveldrillV2', data.mode, genLevldrillParams(count, settings))
}

it.each<[string, string, object]>([
  ['珠心算等级鉴定(2020)', '10', { plminus: 30 }],
  ['珠心算等级鉴定(2020)', '1', { plminus: 20, multi: 20, divis: 20 }],
  ['新少儿能手鉴定(2020)', '8', { plminus: 10, multi: 15, divis: 15 }],
  ['珠心算段位鉴定(2020)', '段位', { plminus: 20, multi: 20, divis: 20 }],
])('takes the paper of %s, level %s', async (standard, level, kinds) => {
  // The 15 has no effect on a full paper, which brings its own 30, 40 or 60 questions. The level
  // 段位 is no number; its standard is mapped to level 1.
  const made = await play(15, { standard, level })
  expect(countBy(made, ({ info }) => info.type)).toEqual(kinds)
})

it('gives as many questions of the chosen kinds as asked', async () => {
  const standard = '新少儿能手鉴定(2020)'
  const spacial: LeveldrillV2Params['spacial'] = ['divis', 'multi']
  const made = await play(15, { standard, mode: '级别专项', level: '3', spacial })
  expect(countBy(made, ({ info }) => info.symbol)).toEqual({ x: 8, '÷': 7 })
  // Level 10, the default here, has only plminus questions, so neither chosen kind exists.
  await expect(play(15, { mode: '级别专项', spacial })).rejects.toThrow('该级别没有所选的题型')
})
