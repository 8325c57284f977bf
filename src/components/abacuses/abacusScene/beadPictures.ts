/*
 * Ties each skin name to the picture of its bead, for setSkin in the scene to load. The red bead
 * is exported apart because it is no skin: marked beads keep it whichever skin is chosen.
 */
import cyan from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_bead_cyan.png'
import green from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_bead_green.png'
import purple from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_bead_purple.png'
import yellow from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_bead_yellow.png'

export { default as markedBead } from '@/scenes/classroom/zhifayanshi_skill/zhifayanshi_ic_bead_red.png'

/** The bead of each skin. */
export const beadPictures = {
  zhifayanshi_ic_bead_cyan: cyan,
  zhifayanshi_ic_bead_green: green,
  zhifayanshi_ic_bead_purple: purple,
  zhifayanshi_ic_bead_yellow: yellow,
}

export type BeadSkin = keyof typeof beadPictures
