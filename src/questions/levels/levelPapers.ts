import { craft } from './expertLevels'
import { level as level2020 } from './levelsOf2020'
import type { LevelConfig, QConfig } from './levelNotation'
import { level as secondLevel } from './levelsOfSecondStandard'
import { ownEntry } from '@/utils/ownEntry'
import { cfgFilters, filtersOf } from './trainingKinds'
import { genqFn } from '../generators/divis'
import { madeSet, type MadeQuestion, type MadeSet } from '../generators/madeSet'
import { newGenqFn } from '../generators/multi'
import { NewPlmin } from '../generators/plmin/newPlmin'

/** Which paper a level drill asks for. */
export interface LevelDrillParams {
  standard: string
  level: number
  /** "级别鉴定" and "能手鉴定" take a level's whole paper, the others draw from the chosen kinds. */
  mode: '级别鉴定' | '能手鉴定' | '级别专项' | '能手专项'
  /** The chosen kinds of special training. They are put into the order of the paper. */
  spacial?: string[]
}

/** The papers of every training standard. */
const standards: Record<string, readonly LevelConfig[]> = {
  '珠心算等级鉴定(2020)': level2020,
  新少儿能手鉴定: craft,
  澜庭算会: secondLevel,
}

function genQuestion({ mode, cfg }: QConfig): MadeQuestion {
  switch (mode) {
    case 'plmin': {
      const { questions, answers } = NewPlmin(cfg, 1)
      return { q: questions[0], a: answers[0] }
    }
    case 'multi':
      return newGenqFn(cfg)
    case 'divis':
      return genqFn(cfg)
  }
}

const assessment = (areas: readonly QConfig[]) =>
  areas.flatMap((area) => Array.from({ length: area.area }, () => genQuestion(area)))

/** Every kind has an equal share, and its areas take turns. What a kind lacks, no other makes up. */
function specialTraining(areas: readonly QConfig[], spacial: string[], size: number) {
  const positions: readonly string[] = cfgFilters
  spacial.sort((one, other) => positions.indexOf(one) - positions.indexOf(other))
  const share = Math.max(Math.round(size / spacial.length), 1)
  return spacial
    .flatMap((kind) => {
      const candidates = areas.filter((area) => filtersOf(area).some((filter) => filter === kind))
      return Array.from(
        { length: candidates.length && share },
        (_, index) => candidates[index % candidates.length],
      )
    })
    .slice(0, size)
    .map(genQuestion)
}

/** The paper of a level drill; special training has `size` questions at most. */
export function genQGroup(params: LevelDrillParams, size = 15): MadeSet {
  const levels = ownEntry(standards, params.standard)
  if (!levels) throw new Error('未知训练标准')
  const areas = levels.find(({ level }) => level === params.level)?.qconfig
  if (!areas) throw new Error('找不到该等级')

  switch (params.mode) {
    case '级别鉴定':
    case '能手鉴定':
      return madeSet(assessment(areas))
    case '级别专项':
    case '能手专项':
      return madeSet(specialTraining(areas, params.spacial ?? [], size))
    default:
      return madeSet([])
  }
}
