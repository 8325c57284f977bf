import { ownEntry } from '@/utils/ownEntry'

/** A practice mode, as the frame that mounts it sees it. */
export interface CalcMode {
  label: string
  /** Whether the frame says how long it counts down before its first question. */
  countsDown?: boolean
}

/** The practice modes by `calcType`. */
export const calcTypeFormal = {
  lightningcal: { label: '闪电算', countsDown: true },
  listenheartcal: { label: '听心算', countsDown: true },
  watchbeadcal: { label: '看珠算', countsDown: false },
  watchheartcal: { label: '看心算', countsDown: true },
  marathon: { label: '马拉松', countsDown: true },
  twins: { label: '一脑双算', countsDown: true },
  dsjj: { label: '定数加减', countsDown: true },
  dbz: { label: '打百子', countsDown: true },
  tingshuxieshu: { label: '听数写数', countsDown: false },
  tingshubozhu: { label: '听数拨珠', countsDown: true },
  kanzhuxieshu: { label: '看珠写数', countsDown: true },
  drawbead: { label: '画珠训练', countsDown: true },
  timer: { label: '看数写数', countsDown: true },
} satisfies Record<string, CalcMode>

export type CalcType = keyof typeof calcTypeFormal

/** What users call the practice mode of an exercise; nothing where this version does not know it. */
export const modeLabel = ({ calcType }: { calcType?: CalcType }): string | undefined =>
  ownEntry(calcTypeFormal, calcType)?.label
