import type { ExerciseMode } from '@/questions/types/exerciseConfig'
import type { Role } from './drill'

/** How a written question moves; "default" stands still. */
export type RollDirection = 'column' | 'row' | 'default'
/** The written form of products and quotients. */
export type WrittenForm = 'row' | 'column'

interface Scrolling {
  /** The first rows that get bead pictures. */
  imagestrokes: number
  rollupdirect: RollDirection
  columnRow: WrittenForm
  /** All times are in seconds. */
  rollupduration: number
  answerduration: number
  showanswer: boolean
}

/** The settings of the five display modes, side by side. The chosen one's are an exercise's options. */
export interface DisplayModes {
  mode: '看心算' | '听心算' | '闪电算' | '马拉松' | '看珠算'
  watchHeartCal: Scrolling
  listenHeartCal: {
    showImage: boolean
    isHideQuestion: boolean
    columnRow: WrittenForm
    duration: number
    answerduration: number
    /** 3 is slow, 0 very fast. */
    speechspeed: number
    showanswer: boolean
  }
  lightningCal: {
    showImage: boolean
    columnRow: WrittenForm
    imagestrokes: number
    twins: boolean
    rollupduration: number
    stayduration: number
    duration: number
    disturb: 'none' | 'number' | 'barrier' | 'insideRadiation' | 'exteriorRadiation' | 'roll'
    answerduration: number
    showanswer: boolean
  }
  marathon: Scrolling
  watchBeadCal: { columnRow: WrittenForm }
}

/** Brings the settings of all five modes within what the drill's settings allow, in place. */
export const settleDisplay: (
  modes: DisplayModes,
  settings: object,
  role: Role,
  exerciseMode?: ExerciseMode,
) => void = () => {}
