import { range } from 'es-toolkit'
import type { LeveldrillV2Params } from '@/questions/requests/leveldrillV2'

const downFrom = (level: number) => range(level, 0, -1).map(String)

/** With the question set of each one's first level; the next levels have the numbers below it. */
const STANDARDS = [
  { name: '珠心算等级鉴定(2020)', levels: downFrom(10), firstSet: 10 },
  { name: '新少儿能手鉴定(2020)', levels: downFrom(8), firstSet: 27 },
  { name: '珠心算段位鉴定(2020)', levels: ['段位'], firstSet: 30 },
]

export const standardNames = STANDARDS.map(({ name }) => name)

const standardOf = ({ standard }: LeveldrillV2Params) =>
  STANDARDS.find(({ name }) => name === standard)

export const levelsOf = (settings: LeveldrillV2Params) => standardOf(settings)?.levels ?? []

export const freshLeveldrill = (): LeveldrillV2Params => ({
  standard: STANDARDS[0].name,
  mode: '级别鉴定',
  level: STANDARDS[0].levels[0],
  spacial: [],
  issueSetId: STANDARDS[0].firstSet,
})

/** The question set always belongs to standard and level. */
export function findQuestionSet(settings: LeveldrillV2Params) {
  const place = levelsOf(settings).indexOf(settings.level)
  const standard = standardOf(settings)
  if (standard && place >= 0) settings.issueSetId = standard.firstSet - place
}

/** Another standard begins with its first level. */
export function enterStandard(
  settings: LeveldrillV2Params,
  _: unknown,
  before: { standard: string },
) {
  if (settings.standard !== before.standard) settings.level = levelsOf(settings)[0]
}
