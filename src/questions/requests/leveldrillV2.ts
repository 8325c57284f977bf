import { convertQALeveldrillV2 } from '../converters/levelSet'
import type { DrillBody } from '../types/drillRequest'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { levelApis } from './drillApis'
import { runDrill } from './runDrill'

/** Settings of the level drill. */
export interface LeveldrillV2Params {
  standard: string
  /** A whole paper, or practice of the kinds in `spacial`. */
  mode: '级别鉴定' | '级别专项'
  level: string
  spacial: ('plus' | 'plmin' | 'multi' | 'divis')[]
  issueSetId: number
}

export interface LevelSettings {
  /** The display-mode settings; the service reads the count of questions from them. */
  modecfgParams: object
  data: LeveldrillV2Params
}

const withCount = (modecfgParams: object, numberOfQuestion: number) => ({
  ...modecfgParams,
  numberOfQuestion,
})

export const genLevldrillParams = (number: number, { modecfgParams, data }: LevelSettings) => ({
  apiParams: { modecfgParams: withCount(modecfgParams, number), data },
  apiName: 'levelIssueSetApi',
})

/** The level decides how long a whole paper is: two streams take two papers. */
function twinBodies(body: DrillBody): DrillBody[] {
  if (body.data?.mode === '级别鉴定') return [body, body]
  const modecfgParams = body.modecfgParams as ReturnType<typeof withCount>
  return [{ ...body, modecfgParams: withCount(modecfgParams, modecfgParams.numberOfQuestion * 2) }]
}

export const getLeveldrillV2Qa = (config: ExerciseConfig) =>
  runDrill(config, {
    title: '级别训练',
    apis: levelApis,
    twinBodies,
    convert: convertQALeveldrillV2,
  })
