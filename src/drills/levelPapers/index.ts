/*
 * Makes the drills for graded papers from one factory, which lays each drill's own title, source,
 * settings and form over a shared description. The level and the kinds of questions are chosen in
 * an area instead of in rows, so the form's only kind has none. Drills with `kinds` practise
 * chosen kinds of questions; the others set the whole paper.
 */
import { range } from 'es-toolkit'
import { h } from 'vue'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import { defineDrill, type DrillState } from '../drill'
import { kindCounts, type KindCounts } from '../leveldrill/levelKinds'
import { paperDrill } from '../leveldrill/paper'
import LevelPaperSetup from './LevelPaperSetup.vue'

interface LevelPaper extends Pick<LevelDrillParams, 'standard' | 'mode'> {
  title: string
  exerciseMode: 'leveldrill' | 'expertdrill'
  /** In the order of their tiles; the first one is chosen at first. */
  levels: readonly number[]
  /** Tiles in a row. */
  columns: number
  /** How many kinds of questions a level offers. Without it the student sits the whole paper. */
  kinds?: KindCounts
}

const levelPaper = ({ title, exerciseMode, standard, mode, levels, columns, kinds }: LevelPaper) =>
  defineDrill<LevelDrillParams>({
    ...paperDrill,
    title,
    exerciseMode,
    // `spacial` is a new array on each call, so that drills opened one after another don't share
    // their ticks.
    fresh: () => ({ standard, mode, level: levels[0], spacial: [] }),
    form: () => ({
      // A functional component that receives the state from the form and adds what is fixed for
      // this drill.
      area: ({ state }: { state: DrillState<LevelDrillParams> }) =>
        h(LevelPaperSetup, { state, levels, columns, kinds }),
      kinds: [{ name: title, rows: [] }],
    }),
  })

/**
 * The end of a range is left out, so the levels run from 10 down to 1: two lines of five tiles,
 * with 10 chosen at first.
 */
export const levelIdentify = levelPaper({
  title: '级别鉴定',
  exerciseMode: 'leveldrill',
  standard: '珠心算等级鉴定(2020)',
  mode: '级别鉴定',
  levels: range(10, 0, -1),
  columns: 5,
})

export const levelIdentifySecond = levelPaper({
  title: '澜庭算会级别鉴定',
  exerciseMode: 'leveldrill',
  standard: '澜庭算会',
  mode: '级别鉴定',
  levels: range(12, 0, -1),
  columns: 6,
})

export const expertIdentify = levelPaper({
  title: '能手鉴定',
  exerciseMode: 'expertdrill',
  standard: '新少儿能手鉴定',
  mode: '能手鉴定',
  levels: range(8, 0, -1),
  columns: 4,
})

export const levelSpecial = levelPaper({
  title: '级别专项',
  exerciseMode: 'leveldrill',
  standard: '珠心算等级鉴定(2020)',
  mode: '级别专项',
  levels: range(10, 0, -1),
  columns: 10,
  kinds: kindCounts,
})

/**
 * Levels 7 and 8 are given two kinds each; the map holds no count for 6 to 1.
 */
export const expertSpecial = levelPaper({
  title: '能手专项',
  exerciseMode: 'expertdrill',
  standard: '新少儿能手鉴定',
  mode: '能手专项',
  levels: range(8, 0, -1),
  columns: 8,
  kinds: { 7: 2, 8: 2 },
})
