/*
 * Holds one set of options for each display mode and the name of the chosen mode. A panel starts
 * from freshDisplay, whose opening mode and scrolling depend on the role. resetDisplay later
 * writes a few fields into the same objects, so whoever holds a mode's options sees the change.
 */
import type { displayTypes, DisplayType } from '@/questions/types/calcTypes'
import type {
  FlashOptions,
  ListenOptions,
  ScrollOptions,
  WrittenOptions,
} from '@/questions/types/displayOptions'
import type { Role } from './role'

/** The settings of the display modes, side by side. The chosen one's are an exercise's options. */
export interface DisplayModes {
  mode: (typeof displayTypes)[DisplayType]['label']
  watchHeartCal: ScrollOptions
  listenHeartCal: ListenOptions
  lightningCal: FlashOptions
  marathon: ScrollOptions
  watchBeadCal: WrittenOptions
}

/** The settings with which a panel opens. */
export function freshDisplay(role: Role): DisplayModes {
  // A function, so that watchHeartCal and marathon get an object each. These records are changed
  // in place, and a shared one would carry a change over to the other mode.
  const scrolling = (): ScrollOptions => ({
    imagestrokes: 0,
    rollupdirect: 'column',
    columnRow: 'row',
    rollupduration: 4,
    answerduration: 2,
    showanswer: false,
  })
  // For a student the spread of false below adds nothing, which leaves 'column' and 4; a teacher
  // gets 'default' and 5.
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
  columnRow: WrittenOptions['columnRow'],
) {
  // The durations, rollupdirect and the chosen mode stay as they are, and marathon isn't touched
  // at all.
  Object.assign(watchHeartCal, { imagestrokes: 0, columnRow })
  Object.assign(listenHeartCal, { columnRow })
  Object.assign(lightningCal, { disturb: 'number', twins: false, imagestrokes: 0, columnRow })
  Object.assign(watchBeadCal, { columnRow })
}
