/* Settings of the drills in which one number is read aloud, then written or set on an abacus. */

/** Whether the number is shown while it is read. */
export const topicOption = [
  { label: '显示', value: true },
  { label: '隐藏', value: false },
] as const

export const readTopicModeOption = [
  { label: '连读', value: 'join', text: '连读:如25读二十五' },
  { label: '单读', value: 'single', text: '单读:如25读二, 五' },
] as const

/** The value is a place in `speechSpeed`. */
export const speedOption = [
  { label: '慢', value: 3 },
  { label: '中', value: 2 },
  { label: '快', value: 1 },
  { label: '特快', value: 0 },
] as const

/** The speeds of the recordings; here a greater one is slower. */
export const speechSpeed = [0.333, 0.7, 1, 1.5] as const

/** Whether "拨去" is said after the number. */
export const duboquOption = [
  { label: '是', value: true },
  { label: '否', value: false },
] as const

interface ListeningOptions {
  /** The fewest and the most digits of a number. */
  min: number
  max: number
  topic: boolean
  readTopicMode: (typeof readTopicModeOption)[number]['value']
  speed: (typeof speedOption)[number]['value']
  /** Seconds. */
  duration: number
  numberOfQuestions: number
}

/** To be written down. `duration` and `answer` are kept, but have no effect. */
export interface TingshuxieshuOptions extends ListeningOptions {
  answer: boolean
}

/** To be set on an abacus. `duration` is the least time before the abacus comes. */
export interface TingshubozhuOptions extends ListeningOptions {
  /** Shows the number as beads while it is read, with the picture `graph`. */
  visibleGraph: boolean
  graph: string
  duboqu: boolean
}
