/*
 * Draws both hands in separate pieces: a palm, and a forefinger and thumb in three poses each.
 * Sizes and anchor points come from the demonstration's `handLayout`, and x positions pass through
 * `mirrored`, so one set of numbers serves left and right. A finger is described as a `Limb`;
 * `along` gives its position, half width and direction at any part, and `limb` walks around it to
 * make the outline.
 */
import type { Hand } from '../../src/components/abacuses/demonstration/groupCommands'
import { handLayout, mirrored } from '../../src/components/abacuses/demonstration/handLayout'
import type { Drawing } from '../hand/drawing'
import { fill, form, move, stroke, turn } from '../hand/light'
import { palette } from '../hand/palette'
import { circle, ellipse, polygon, type Point } from '../hand/shapes'

const { skin, orange, paper, pink } = palette

/* The hands that work the abacus, seen from above. The right one comes from the right. */

interface Limb {
  from: Point
  to: Point
  /** How far its middle is above the straight line. */
  arch: number
  /** Half of its width at both ends. */
  thickness: [from: number, to: number]
}

const STEPS = 24

/** A point of the limb, `part` of the way along it, with its direction there. */
function along({ from, to, arch, thickness }: Limb, part: number) {
  const [width, height] = [to[0] - from[0], to[1] - from[1]]
  // The derivative of the curve in `at` below, so the two must change together. The arch term is
  // greatest at the middle, where 4 * 0.5 * 0.5 lifts the point by exactly `arch`; a negative arch
  // makes it sag.
  const slope = height - 4 * arch * (1 - 2 * part)
  // This would be zero for a straight limb whose ends coincide, and the direction then not a
  // number, so `from` and `to` must differ.
  const length = Math.hypot(width, slope)
  const direction: Point = [width / length, slope / length]
  return {
    at: [from[0] + width * part, from[1] + height * part - 4 * arch * part * (1 - part)] as Point,
    half: thickness[0] + (thickness[1] - thickness[0]) * part,
    direction,
  }
}

/** A finger's outline: round at both ends, and bent. */
function limb(shape: Limb): string {
  // A point on the rim: angle 0 is on one side of the limb, half a turn on the other, a quarter
  // turn straight ahead and three quarters straight behind.
  const point = (part: number, angle: number) => {
    const { at, half, direction } = along(shape, part)
    const [ahead, across] = [half * Math.sin(angle), half * Math.cos(angle)]
    const x = at[0] + ahead * direction[0] - across * direction[1]
    const y = at[1] + ahead * direction[1] + across * direction[0]
    return `${x.toFixed(2)} ${y.toFixed(2)}`
  }
  const steps = Array.from({ length: STEPS + 1 }, (_, i) => i / STEPS)
  // Once around without a jump: out along one side, around the tip, back along the other side and
  // around the root. Each run starts where the previous one ended.
  const points = [
    ...steps.map((part) => point(part, 0)),
    ...steps.map((part) => point(1, part * Math.PI)),
    ...steps.map((part) => point(1 - part, Math.PI)),
    ...steps.map((part) => point(0, (1 + part) * Math.PI)),
  ]
  return `M${points.join('L')}Z`
}

type Pose = 'down' | 'up' | 'rest'

const thickness = { fore: [27, 16], thumb: [30, 18] } satisfies Record<string, Limb['thickness']>

/** It pushes from behind: beads that go down from above, and those that go up from below. */
function finger(hand: Hand, name: 'fore' | 'thumb', pose: Pose): Drawing {
  const { width, height, knuckle, tip, y } = handLayout.finger
  const place = (x: number): Point => [mirrored(hand, x, width), y]
  const isCurled = pose === 'rest'
  const shape: Limb = {
    from: place(knuckle),
    to: place(isCurled ? knuckle - 56 : tip),
    arch: { down: 36, up: -26, rest: 0 }[pose],
    thickness: isCurled ? [22, 19] : thickness[name],
  }
  const outline = limb(shape)

  // The nail follows the direction at the tip, so it stays in line with the finger when the arch
  // changes.
  const end = along(shape, 1)
  const angle = (Math.atan2(end.direction[1], end.direction[0]) * 180) / Math.PI
  const nail = move(end.at[0], end.at[1], turn(angle, fill(ellipse(3, 0, 10, 9), pink.light)))
  // A short line at right angles to the finger, half as long as the finger is wide there.
  const crease = (part: number) => {
    const { at, half, direction } = along(shape, part)
    const [x, y] = [direction[1] * half * 0.5, direction[0] * half * 0.5]
    return stroke(`M${at[0] - x} ${at[1] + y}L${at[0] + x} ${at[1] - y}`, skin.dark, 3)
  }
  return {
    size: [width, height],
    body:
      form(outline, skin, 4, 7) +
      (isCurled ? '' : crease(0.6) + crease(0.65) + nail) +
      // No edge parts it from the hand.
      fill(circle(...shape.from, shape.thickness[0] + 1), skin.mid),
  }
}

function palm(hand: Hand): Drawing {
  const { width, height, x, y } = handLayout.palm
  const at = (offset: number, down: number): Point => [mirrored(hand, x + offset, width), y + down]
  // The two fingers that do no work. The back of the hand is painted after them and hides their
  // roots.
  const curled = (from: Point, to: Point) =>
    form(limb({ from: at(...from), to: at(...to), arch: 0, thickness: [19, 17] }), skin, 4, 7)
  const back = polygon(
    [at(-46, -56), at(20, -78), at(120, -40), at(120, 44), at(30, 72), at(-46, 44)],
    40,
  )
  const sleeve = polygon([at(108, -48), at(170, -56), at(170, 60), at(108, 52)], 14)
  // Painted last, because it covers the seam where the sleeve, from 108, overlaps the back of the
  // hand, which ends at 120.
  const cuff = polygon([at(98, -52), at(120, -54), at(120, 58), at(98, 56)], 10)
  return {
    size: [width, height],
    body:
      curled([0, -58], [-30, -62]) +
      curled([0, -36], [-44, -42]) +
      form(back, skin, 5, 8) +
      form(sleeve, orange, 5, 8) +
      form(cuff, paper, 4, 7),
  }
}

/** By the names of their files. */
export const hands = Object.fromEntries(
  (['left', 'right'] as const).flatMap((hand) => [
    [`${hand}_palm`, palm(hand)],
    ...(['fore', 'thumb'] as const).flatMap((name) =>
      (['down', 'up', 'rest'] as const).map((pose) => [
        `${hand}_${name}_${pose}`,
        finger(hand, name, pose),
      ]),
    ),
  ]),
) as Record<string, Drawing>
