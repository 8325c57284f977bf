import { beadOutline } from './bead'
import { face } from './face'
import { fill, form, move, stroke } from './light'
import type { Tones } from './palette'
import { ellipse } from './shapes'

interface Pose {
  mood: Parameters<typeof face>[2]
  /** Lines from the body's middle, which is 200 wide and 160 high. */
  arms?: string
  legs?: string
}

export const standing = 'M-34 70V112M34 70V112'
export const cheering: Pose = {
  mood: 'joyful',
  arms: 'M-88 10L-124 -48M88 10L124 -48',
  legs: standing,
}

/** A bead that came off its rod to be with the child. */
export const friend = (
  x: number,
  y: number,
  tones: Tones,
  { mood, arms = '', legs = '' }: Pose,
  scale = 1,
) =>
  move(
    x,
    y,
    stroke(legs, tones.dark, 17) +
      stroke(arms, tones.dark, 17) +
      form(beadOutline(200, 160), tones, 7, 12) +
      fill(ellipse(0, -68, 26, 6), tones.dark) +
      face(0, -16, mood, 0.9),
    scale,
  )
