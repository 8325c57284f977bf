/*
 * Draws one frame of a train crossing a bridge, from nothing but `passed`. The train keeps its
 * place while piers, wheels, smoke and landscape are drawn for that moment. Wheels, piers, puffs
 * and bobbing go through a whole number of cycles per round, so 1 looks like 0 and the film can
 * loop. Keep those factors whole when changing a speed.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { friend } from '../hand/friend'
import { fill, form, inside, move, stroke, turn } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { bar, box, circle } from '../hand/shapes'
import { landscape, size } from './landscape'

const { blue, cyan, green, night, orange, red, slate, violet, wood, yellow } = palette

/**
 * The height of the rail, from which wheels, wagons and engine are measured upwards.
 */
const track = 900
const wheelRadius = 31
/** The bridge's piers pass so often while the near hills pass once. */
const piers = 8

/**
 * The cross makes ten full turns per round, which brings it back to where it began.
 */
const wheel = (x: number, passed: number) =>
  move(
    x,
    track - wheelRadius,
    fill(circle(0, 0, wheelRadius), slate.dark) +
      fill(circle(0, 0, 25), slate.light) +
      turn(passed * 10 * 360, stroke('M-22 0H22M0 -22V22', slate.dark, 7)) +
      fill(circle(0, 0, 9), orange.mid),
  )

const bridgeTones: Tones = { light: '#63779f', mid: slate.mid, dark: slate.dark }

function bridge(passed: number): string {
  const gap = size[0] / piers
  // The remainder keeps the shift below one gap: when a pier has moved that far, the next stands
  // in its place and the picture repeats.
  const shift = ((passed * piers) % 1) * gap
  // Two piers more than the width needs, so that none is missing at the right. With `passed` at
  // 0.1 the shift is 0.8 gaps, and the feet run from -0.8 to 8.2 gaps, past the edge at 8.
  const feet = Array.from({ length: piers + 2 }, (_, i) => i * gap - shift)
  return (
    feet
      .map((x) =>
        form(
          box(x - 15, track, 30, 400, 0),
          { ...bridgeTones, mid: slate.dark, dark: night.light },
          5,
        ),
      )
      .join('') + form(box(-50, track, size[0] + 100, 36, 0), bridgeTones, 6, 8)
  )
}

/**
 * The load comes before the box, which hides its lower part. The coupling reaches to x + 280, over
 * the gap to whatever is drawn next.
 */
const wagon = (x: number, load: string, tones: Tones, passed: number) =>
  stroke(`M${x + 230} ${track - 56}h50`, slate.dark, 12) +
  load +
  form(box(x, track - 150, 240, 106, 16), tones, 6, 10) +
  wheel(x + 58, passed) +
  wheel(x + 182, passed)

const rider = (x: number, tones: Tones, lift: number) =>
  friend(x, track - 198 + lift, tones, { mood: 'kind' }, 0.62)

/**
 * x counts from the wagon's left and y upwards from the rail. The lowest beads, 36 high with
 * centres at 168, rest on the wagon's upper edge at 150.
 */
const cargo: [x: number, y: number, tones: Tones][] = [
  [50, 168, red],
  [120, 168, yellow],
  [190, 168, cyan],
  [85, 202, violet],
  [155, 202, green],
  [120, 236, orange],
]

/**
 * The driver is clipped to the window, so the bobbing never shows outside it.
 */
const engine = (x: number, lift: number, passed: number) =>
  form(box(x + 10, track - 290, 170, 250, 14), orange, 6, 10) +
  fill(box(x + 34, track - 262, 122, 108, 12), night.mid) +
  inside(
    box(x + 34, track - 262, 122, 108, 12),
    friend(x + 95, track - 186 + lift, blue, { mood: 'joyful' }, 0.56),
  ) +
  form(bar(x - 12, track - 316, 214, 34), wood, 5, 8) +
  form(box(x + 290, track - 270, 44, 100, 6), slate, 5, 9) +
  form(box(x + 276, track - 290, 72, 30, 10), orange, 4, 7) +
  form(box(x + 170, track - 186, 210, 140, 34), blue, 7, 12) +
  form(box(x + 210, track - 206, 40, 30, 12), orange, 4, 6) +
  form(circle(x + 380, track - 118, 20), yellow, 4, 5) +
  form(box(x, track - 62, 400, 30, 12), wood, 4, 7) +
  [60, 190, 320].map((at) => wheel(x + at, passed)).join('')

const puffs = 7
/** Each grows out of the chimney and dissolves behind it. */
const smoke = (x: number, y: number, passed: number) =>
  Array.from({ length: puffs }, (_, i) => {
    // Puffs are spaced evenly in age, and each lives three times per round. At `passed` 0 the
    // second has age 1/7: radius about 33, 60 to the left and 40 up.
    const age = (passed * 3 + i / puffs) % 1
    const r = 46 * Math.sin(Math.PI * age ** 0.7)
    // The radius is zero at birth and at the end, so the jump back to the chimney is not seen.
    return r < 1 ? '' : fill(circle(x - 420 * age, y - 130 * age ** 0.6, r), '#5d7096')
  }).join('')

/** Friends bring the questions; `passed` from 0 to 1 is one round. */
export function nightTrain(passed: number): Drawing {
  // Up to 4 units up or down. The phase is a share of one wave and keeps the riders from bobbing
  // together.
  const lift = (phase: number) => 4 * Math.sin(2 * Math.PI * (passed * 10 + phase))
  // Smoke comes first and so passes behind the wagons. Its 1432 is the middle of the chimney, 1120
  // + 290 + 22, and has to move with the engine.
  const train =
    smoke(1432, 596, passed) +
    wagon(300, rider(360, green, lift(0)) + rider(480, violet, lift(0.4)), yellow, passed) +
    wagon(
      570,
      cargo.map(([x, y, tones]) => bead(570 + x, track - y, 76, 36, tones)).join(''),
      cyan,
      passed,
    ) +
    wagon(840, rider(960, orange, lift(0.7)), green, passed) +
    engine(1120, lift(0.2), passed)
  return { size, body: landscape(bridge(passed) + train, passed) }
}
