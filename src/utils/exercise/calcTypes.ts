type ModeProp = 'initReady' | 'initIndex' | 'autoPlay'

/** A practice mode, as the frame that mounts it sees it. */
export interface CalcMode {
  label: string
  /** What the mode takes besides its exercise: a count-down, a question to start at. */
  props: readonly ModeProp[]
}

const RESUMES: readonly ModeProp[] = ['initReady', 'initIndex', 'autoPlay']
const COUNTS_DOWN: readonly ModeProp[] = ['initReady']

/** The practice modes by `calcType`. */
export const calcTypeFormal = {
  lightningcal: { label: '闪电算', props: RESUMES },
  listenheartcal: { label: '听心算', props: RESUMES },
  watchbeadcal: { label: '看珠算', props: ['initIndex'] },
  watchheartcal: { label: '看心算', props: RESUMES },
  marathon: { label: '马拉松', props: RESUMES },
  twins: { label: '一脑双算', props: COUNTS_DOWN },
  dsjj: { label: '定数加减', props: COUNTS_DOWN },
  dbz: { label: '打百子', props: COUNTS_DOWN },
  tingshuxieshu: { label: '听数写数', props: ['initIndex'] },
  tingshubozhu: { label: '听数拨珠', props: ['initReady', 'initIndex'] },
  kanzhuxieshu: { label: '看珠写数', props: RESUMES },
  drawbead: { label: '画珠训练', props: COUNTS_DOWN },
  timer: { label: '看数写数', props: RESUMES },
} satisfies Record<string, CalcMode>

export type CalcType = keyof typeof calcTypeFormal
