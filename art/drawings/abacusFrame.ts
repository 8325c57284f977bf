/*
 * Builds the picture of an empty abacus, without its movable beads, from the same layout numbers
 * the scene uses. It works inward out: bead positions from `beadY` give the opening, the opening
 * gives the wooden frame, and the slate case fills the whole picture. Parts are painted from back
 * to front, with rods clipped to the opening and the beam laid over them.
 */
import { beadY, type AbacusLayout } from '../../src/components/abacuses/abacusScene/layout'
import { layout } from '../../src/components/abacuses/demonstration/layout'
import { layouts } from '../../src/components/abacuses/touchAbacus/layouts'
import type { Drawing } from '../hand/drawing'
import { fill, form, inside } from '../hand/light'
import { palette } from '../hand/palette'
import { box, circle } from '../hand/shapes'

/**
 * A slate case round a wooden frame, made to the scene's measures. The scene writes each rod's digit
 * on the case's top edge, from y 0, or on white `paper` above it.
 */
function frame(layout: AbacusLayout, lineOfText = 47, paper = 0): Drawing {
  const { width, height, firstRod, rodStep, bead } = layout
  const gap = 6
  // The centre of each rod: a first rod at 50 with a step of 80 gives 50, 130, 210. The layout
  // needs at least one rod, as `right` reads the last entry, and the numbers in `layout.marked`
  // are indexes into this list.
  const rods = Array.from({ length: layout.rods }, (_, i) => firstRod + i * rodStep)
  // Half a bead and 12 more lie between the outermost rods and the wood.
  const left = firstRod - bead.width / 2 - 2 * gap
  const right = rods[rods.length - 1] + bead.width / 2 + 2 * gap
  const top = beadY(layout, 0, false) - bead.height / 2 - gap
  const bottom = beadY(layout, 4, false) + bead.height / 2 + gap
  // The beam fills what is left between the upper bead and the first lower bead when both are
  // pushed towards it.
  const beamTop = beadY(layout, 0, true) + bead.height / 2
  const beamBottom = beadY(layout, 1, true) - bead.height / 2
  const beam = (beamTop + beamBottom) / 2
  // The frame is equally thick on all sides, and its outer edge starts at y `lineOfText`: a `top`
  // of 70 with a line of 47 gives 23.
  const wood = top - lineOfText
  const opening = box(left, top, right - left, bottom - top, 12)
  return {
    size: [width, height],
    body:
      inside(
        box(0, 0, width, height, 44),
        form(box(0, -paper, width, height + paper, 44), palette.slate, 4, 7) +
          fill(box(0, 0, width, paper, 0), '#fff'),
      ) +
      form(
        box(left - wood, top - wood, right - left + 2 * wood, bottom - top + 2 * wood, 30),
        palette.wood,
        5,
        8,
      ) +
      fill(opening, palette.night.mid) +
      inside(
        opening,
        rods.map((rod) => form(box(rod - 6, 0, 12, height, 0), palette.slate, 3)).join(''),
      ) +
      inside(
        box(left - 1, top, right - left + 2, bottom - top, 0),
        form(box(0, beamTop + 2, width, beamBottom - beamTop - 4, 0), palette.wood, 5, 8),
      ) +
      layout.marked.map((i) => fill(circle(rods[i], beam, 8), palette.brown.mid)).join(''),
  }
}

export const nineRods = frame(layouts.nineColumn)
export const elevenRods = frame(layouts.elevenColumn)
/**
 * The white strip covers y 0 to 36 and the wood starts at 43, so 7 of slate show between them.
 */
export const demonstration = frame(layout, 43, 36)
