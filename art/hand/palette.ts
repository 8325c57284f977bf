/** A colour as the light shows it: towards the light, facing us, turned away. */
export interface Tones {
  light: string
  mid: string
  dark: string
}

const tones = (light: string, mid: string, dark: string): Tones => ({ light, mid, dark })

export const palette = {
  /** Screens and grounds. */
  night: tones('#3b4a63', '#2b3445', '#222a39'),
  slate: tones('#7288b5', '#52668f', '#3d4e70'),
  blue: tones('#b3c6f4', '#839bd8', '#5c74b3'),
  /** Choice. */
  orange: tones('#ffd995', '#ffb549', '#ea8a24'),
  /** Going on. */
  green: tones('#7ed39a', '#3aa35e', '#2a7f48'),
  /** Loss, and taking away. */
  red: tones('#f9aca1', '#e16c64', '#b94a47'),
  /** Beads, fruit, friends and their things. */
  yellow: tones('#fff1a8', '#ffd84f', '#e3a52f'),
  lime: tones('#d8ee9c', '#a5d055', '#75a035'),
  cyan: tones('#a9e8ea', '#4dbbc5', '#2f8a97'),
  violet: tones('#cfc0fa', '#9b80e0', '#6f57b2'),
  pink: tones('#ffd0d3', '#f898a4', '#d4667b'),
  wood: tones('#fff3dc', '#f6d9ab', '#dcae73'),
  /** Text and signs on wood. */
  brown: tones('#8c4a3c', '#5a2420', '#411614'),
  paper: tones('#ffffff', '#f7f3ea', '#d9d3c6'),
  skin: tones('#ffe9d6', '#fdd3b0', '#eeb088'),
}
