import { withTick } from '@/components/form/ticks'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import { combinedKinds } from '../leveldrill/levelKinds'

/** Another level may not offer what was ticked; even the same one begins without ticks. */
export function chooseLevel(paper: LevelDrillParams, level: number) {
  Object.assign(paper, { level, spacial: [] })
}

export function toggleKind(paper: LevelDrillParams, kind: string) {
  const ticks = withTick(paper.spacial, kind, [], { mayBeEmpty: true }) as string[]
  paper.spacial = combinedKinds(ticks)
}
