/*
 * Makes the menu's icons, each 200 by 200, from outlines drawn here and from pieces borrowed from
 * other drawings. Order within a body decides what lies on top.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, inside, move, stroke } from '../hand/light'
import { palette } from '../hand/palette'
import { box } from '../hand/shapes'
import { answering, signing } from './contestDay'
import { gearWheel } from './controls'

const { blue, brown, green, orange, violet, wood } = palette

const icon = (body: string): Drawing => ({ size: [200, 200], body })

const hill = 'M6 190C30 176 58 62 100 62S170 176 194 190Q194 196 186 196H14Q6 196 6 190Z'
const road =
  'M56 197C66 176 126 172 128 154C130 136 76 138 78 118C80 102 104 104 100 86L108 86' +
  'C118 108 95 108 95 118C95 128 155 124 155 154C155 178 118 180 114 197Z'
/**
 * The pole comes first, so that the hill, whose top is at 62, hides its end at 70. The road runs
 * down to 197, just past the hill, and is clipped to it.
 */
const summit =
  stroke('M100 70V12', brown.mid, 10) +
  form('M100 12C118 2 136 22 162 12V48C136 58 118 38 100 48Z', orange, 4, 7) +
  form(hill, green, 6, 11) +
  inside(hill, fill(road, wood.light))

/**
 * The arcs' sweep flags make knobs at the top and right (1) and notches at the bottom and left
 * (0).
 */
const piece =
  'M42 58H71A22 22 0 1 1 105 58H134Q148 58 148 72V101A22 22 0 1 1 148 135V164Q148 178 134 178' +
  'H105A22 22 0 1 0 71 178H42Q28 178 28 164V135A22 22 0 1 0 28 101V72Q28 58 42 58Z'

const clipboard = form(box(18, 18, 152, 178, 18), blue, 5, 9)
const clip = form(box(62, 6, 64, 30, 11), orange, 3, 6)

/**
 * The clip comes last, to hold board and sheet.
 */
export const homework = icon(clipboard + move(10, 24, signing, 0.9) + clip)
export const challenge = icon(summit)
export const practice = icon(answering)
export const games = icon(form(piece, violet, 7, 12))
export const settings = icon(move(10, 10, form(gearWheel, blue, 4, 7), 1.5))
