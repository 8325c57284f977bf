import { demonstration } from '../drawings/abacusFrame'
import { hands } from '../drawings/hands'
import type { Picture } from './picture'

/** Pixels for each length of the scene: as many as a page of 2560 × 1440 shows. */
const SHARPNESS = 1.6

/** The abacus that shows how it is done. */
export const finger: Picture[] = Object.entries({
  'components/zhifayanshi_bg_abacus': demonstration,
  ...Object.fromEntries(Object.entries(hands).map(([name, hand]) => [`finger/${name}`, hand])),
}).map(([name, content]) => ({
  file: `src/scenes/${name}.png`,
  width: Math.ceil(content.size[0] * SHARPNESS),
  content,
}))
