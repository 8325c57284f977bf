/* Settings of the modes that show any calculation. Times are in seconds. */

export interface WrittenOptions {
  /** The written form of products and quotients. */
  columnRow: 'row' | 'column'
}

export interface ScrollOptions extends WrittenOptions {
  /** The first rows that get bead pictures. */
  imagestrokes: number
  /** How a written question moves; "default" stands still. */
  rollupdirect: 'column' | 'row' | 'default'
  rollupduration: number
  answerduration: number
  showanswer: boolean
}

export interface ListenOptions extends WrittenOptions {
  showImage: boolean
  isHideQuestion: boolean
  duration: number
  answerduration: number
  /** 3 is slow, 0 very fast. */
  speechspeed: number
  showanswer: boolean
}

export interface FlashOptions extends WrittenOptions {
  showImage: boolean
  imagestrokes: number
  /** Two number streams at once. */
  twins: boolean
  rollupduration: number
  stayduration: number
  duration: number
  disturb: 'none' | 'number' | 'barrier' | 'insideRadiation' | 'exteriorRadiation' | 'roll'
  answerduration: number
  showanswer: boolean
}
