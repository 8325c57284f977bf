import { genQGroup } from '../../../src/questions/levels/levelPapers'
import type { genLevldrillParams } from '../../../src/questions/requests/leveldrillV2'
import { ownEntry } from '../../../src/utils/ownEntry'
import type { BodyOf } from './bodyOf'
import { refuse } from './inTurns'

interface Paper {
  standard: string
  /** For a standard that has no papers of its own. */
  level?: number
  /** The kind that its divisions are of. */
  divis?: string
}

/** The device's papers for the standards of the level-set service. */
const papers: Readonly<Record<string, Paper>> = {
  '珠心算等级鉴定(2020)': { standard: '珠心算等级鉴定(2020)' },
  '新少儿能手鉴定(2020)': { standard: '新少儿能手鉴定', divis: 'expertDivis' },
  '珠心算段位鉴定(2020)': { standard: '珠心算等级鉴定(2020)', level: 1 },
}

/** A level's paper, or as many questions as asked of the chosen kinds. */
export function levelSet({ modecfgParams, data }: BodyOf<typeof genLevldrillParams>) {
  const paper = ownEntry(papers, data.standard)
  if (!paper) throw refuse('未知训练标准')
  const { standard, level = Number(data.level), divis = 'divis' } = paper
  const { mode } = data
  const spacial = data.spacial.map((kind) => (kind === 'divis' ? divis : kind))
  const size = modecfgParams.numberOfQuestion
  const { questions, answers } = genQGroup({ standard, level, mode, spacial }, size)
  if (questions.length < (mode === '级别专项' ? size : 1)) throw refuse('该级别没有所选的题型')

  return questions.map((rows, index) => ({
    outputs: {
      expressionDisplay: rows,
      expressionData: rows.map((row) => ({ s: /^[-x÷]/.exec(row)?.[0] ?? '+' })),
      result: answers[index],
    },
  }))
}
