/* Settings of the drills in which one number is looked at, then written. */

interface LookingOptions {
  /** The fewest and the most digits of a number. */
  min: number
  max: number
  /** Seconds. */
  duration: number
  numberOfQuestions: number
  answer: boolean
}

export interface TimerOptions extends LookingOptions {
  speed: number
  isDisturb: boolean
}

/** The number is seen as beads. */
export interface KanzhuxieshuOptions extends LookingOptions {
  isFlicker: boolean
  graph: string
  changeTopicDuration: number
}
