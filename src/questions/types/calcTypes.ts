import { ownEntry } from '@/utils/ownEntry'

/** The modes that show calculations of any source. Drills offer them as display modes. */
export const displayTypes = {
  lightningcal: { label: '闪电算' },
  listenheartcal: { label: '听心算' },
  watchbeadcal: { label: '看珠算' },
  watchheartcal: { label: '看心算' },
  marathon: { label: '马拉松' },
} as const

/** The practice modes by `calcType`. */
export const calcTypeFormal = {
  ...displayTypes,
  twins: { label: '一脑双算' },
  dsjj: { label: '定数加减' },
  dbz: { label: '打百子' },
  tingshuxieshu: { label: '听数写数' },
  tingshubozhu: { label: '听数拨珠' },
  kanzhuxieshu: { label: '看珠写数' },
  drawbead: { label: '画珠训练' },
  timer: { label: '看数写数' },
} as const

export type DisplayType = keyof typeof displayTypes
export type CalcType = keyof typeof calcTypeFormal

/** What users call the practice mode of an exercise; nothing where this version does not know it. */
export const modeLabel = ({ calcType }: { calcType?: CalcType }): string | undefined =>
  ownEntry(calcTypeFormal, calcType)?.label
