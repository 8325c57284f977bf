/** A card of the practice menu. Its picture and the route that it opens bear the name `type`. */
export interface PracticeCard {
  type: string
  /** As the server's list of modules spells it. */
  label: string
  /** The list need not name it. */
  isAlwaysShown?: boolean
}

export const practiceCards: readonly PracticeCard[] = [
  { type: 'ltjj', label: '例题讲解' },
  { type: 'plminCalc', label: '加减算' },
  { type: 'multiDivisCalc', label: '乘除算' },
  { type: 'levelSpecial', label: '级别专项' },
  { type: 'expertSpecial', label: '能手专项' },
  { type: 'levelIdentify', label: '等级鉴定' },
  { type: 'expertIdentify', label: '能手鉴定' },
  { type: 'dsjj', label: '定数加减' },
  { type: 'dbz', label: '打百子' },
  { type: 'yxllk', label: '影像连连看' },
  { type: 'abacus', label: '算盘' },
  { type: 'sz', label: '时钟' },
  { type: 'twins', label: '一脑双算' },
  { type: 'formulasV2', label: '口诀训练', isAlwaysShown: true },
  { type: 'plminusV2', label: '加减综合', isAlwaysShown: true },
  { type: 'multidrillV2', label: '乘算训练', isAlwaysShown: true },
  { type: 'dividedrillV2', label: '除算训练', isAlwaysShown: true },
  { type: 'leveldrillV2', label: '级别训练', isAlwaysShown: true },
]
