import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import { levelName } from '@/questions/types/exerciseTitle'
import type { Drill } from '../drill'
import { ASKED } from '../options'
import { taskLines } from '../savedRequest'
import { hasItsKinds, isSpecial } from './levelKinds'

/** The experts' papers have quotients of their own kind; whoever sets them up sees no difference. */
const askedFor = ({ mode, spacial = [], ...paper }: LevelDrillParams): LevelDrillParams => ({
  ...paper,
  mode,
  spacial: spacial.map((kind) => (mode === '能手专项' && kind === 'divis' ? 'expertDivis' : kind)),
})

/** What all drills of level papers have in common. */
export const paperDrill = {
  asks: (paper) => (isSpecial(paper) ? ASKED : ['gameType', 'duration']),
  config: ({ settings }) =>
    hasItsKinds(settings) ? { params: askedFor(settings), isRepeatMulti: false } : undefined,
  read: ({ params }) => params as Partial<LevelDrillParams> | undefined,
  summary: (data) => taskLines(data, data.params?.mode, levelName(data.params?.level)),
} satisfies Partial<Drill<LevelDrillParams>>
