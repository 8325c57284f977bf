import type { displayTypes, DisplayType } from '@/questions/types/calcTypes'
import type { Role } from './role'

/** How a written question moves; "default" stands still. */
type RollDirection = 'column' | 'row' | 'default'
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

/** The settings of the display modes, side by side. The chosen one's are an exercise's options. */
export interface DisplayModes {
  mode: (typeof displayTypes)[DisplayType]['label']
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

/** The settings with which a panel opens. */
export function freshDisplay(role: Role): DisplayModes {
  const scrolling = (): Scrolling => ({
    imagestrokes: 0,
    rollupdirect: 'column',
    columnRow: 'row',
    rollupduration: 4,
    answerduration: 2,
    showanswer: false,
  })
  const isTab = role === 'teacher'
  return {
    mode: isTab ? '看心算' : '看珠算',
    watchHeartCal: {
      ...scrolling(),
      ...(isTab && { rollupdirect: 'default', rollupduration: 5 }),
    },
    listenHeartCal: {
      showImage: false,
      isHideQuestion: true,
      columnRow: 'row',
      duration: 1.5,
      answerduration: 1,
      speechspeed: 2,
      showanswer: false,
    },
    lightningCal: {
      showImage: false,
      columnRow: 'row',
      imagestrokes: 0,
      twins: false,
      rollupduration: 1,
      stayduration: 1,
      duration: 1.5,
      disturb: 'number',
      answerduration: 1,
      showanswer: false,
    },
    marathon: scrolling(),
    watchBeadCal: { columnRow: 'row' },
  }
}

/** What choosing a kind of products or quotients leaves of the display modes. */
export function resetDisplay(
  { watchHeartCal, listenHeartCal, lightningCal, watchBeadCal }: DisplayModes,
  columnRow: WrittenForm,
) {
  Object.assign(watchHeartCal, { imagestrokes: 0, columnRow })
  Object.assign(listenHeartCal, { columnRow })
  Object.assign(lightningCal, { disturb: 'number', twins: false, imagestrokes: 0, columnRow })
  Object.assign(watchBeadCal, { columnRow })
}
