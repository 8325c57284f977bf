/*
 * Lists the pictures of the classroom scenes by binding each drawing to a file and a width in
 * pixels. folder() makes pictures out of records: a key becomes the file name, so renaming a key
 * renames the file. Most beads and all steppers come from a few functions called with different
 * tones, so one change of shape reaches every colour. The two large abacuses stand alone because
 * their widths differ. The steppers go out as SVG, the others as PNG.
 */
import { elevenRods, nineRods } from '../drawings/abacusFrame'
import { dotted, doubleCone, plain, striped } from '../drawings/beads'
import { beadStyle } from '../drawings/beadStyles'
import { pause, play } from '../drawings/controls'
import { lightBeam } from '../drawings/ending'
import { cherry, grape, peach, pineapple, strawberry, uprightPineapple } from '../drawings/fruit'
import { ringedDot, unitDot } from '../drawings/practice'
import { stepper } from '../drawings/steppers'
import { basketball, dinosaur, football } from '../drawings/toys'
import { palette } from '../hand/palette'
import { folder, type Picture } from './picture'

/**
 * Each of these is a set of light, mid and dark, not a single colour; where one flat colour is
 * wanted, as in the steppers below, .mid picks it.
 */
const { blue, brown, cyan, green, lime, orange, pink, red, slate, violet, yellow } = palette

/**
 * A relative path, so it counts from the directory the program runs in. With point and red_point
 * it gives src/scenes/classroom/point/red_point.png.
 */
const scenes = 'src/scenes/classroom'

/**
 * Yellow and orange pass brown.mid as a third argument, as lime does in the next record; the other
 * colours leave it to the default of stepper.
 */
const plusMinus = {
  btn_red_plusminus: stepper(red, 'plusMinus'),
  btn_blue_plusminus: stepper(blue, 'plusMinus'),
  btn_green_plusminus: stepper(green, 'plusMinus'),
  btn_yellow_plusminus: stepper(yellow, 'plusMinus', brown.mid),
  btn_orange_plusminus: stepper(orange, 'plusMinus', brown.mid),
}
/**
 * Spread into one record with plusMinus further down, where a key found in both would silently
 * replace the earlier one; the endings keep them apart.
 */
const direction = {
  btn_blue_direction: stepper(blue, 'direction'),
  btn_green_direction: stepper(green, 'direction'),
  btn_violetblue_direction: stepper(violet, 'direction'),
  btn_lightgreen_direction: stepper(lime, 'direction', brown.mid),
}

/** Controls of the practice modes, and the abacuses. */
export const classroom: Picture[] = [
  ...folder(`${scenes}/zhuzi`, 160, {
    ananas: pineapple,
    ananas_1: uprightPineapple,
    strawberry,
    dinosaur,
    basketball,
    grape,
    peach,
    cherry,
    football,
  }),
  ...folder(`${scenes}/zhuzi`, 194, {
    basic_set_ic_bead: plain(orange),
    'basic_set_ic_bead-2': striped,
    'basic_set_ic_bead-3': doubleCone,
    'basic_set_ic_bead-4': dotted,
    zhuzi_ic_nor: plain(slate),
    zhuzi_ic_sel_cyan: plain(cyan),
    zhuzi_ic_sel_red: plain(red),
  }),
  ...folder(`${scenes}/zizhuchuti_skill`, 194, {
    zizhuchuti_tingxinsuan_ic_cyanBead: plain(cyan),
    zizhuchuti_tingxinsuan_ic_redBead: plain(red),
  }),
  ...folder(`${scenes}/point`, 48, {
    red_point: unitDot(red),
    red_point_1: ringedDot,
    pink_point: unitDot(pink),
  }),
  {
    file: `${scenes}/zhifayanshi_skill/zhifayanshi_bg_nine_abacus.png`,
    width: 1633,
    content: nineRods,
  },
  {
    file: `${scenes}/zhifayanshi_skill/zhifayanshi_bg_eleven_abacus.png`,
    width: 1626,
    content: elevenRods,
  },
  ...folder(`${scenes}/zhifayanshi_skill`, 112, {
    zhifayanshi_ic_bead_cyan: plain(cyan, 70, 30),
    zhifayanshi_ic_bead_green: plain(green, 70, 30),
    zhifayanshi_ic_bead_purple: plain(violet, 70, 30),
    zhifayanshi_ic_bead_yellow: plain(yellow, 70, 30),
    zhifayanshi_ic_bead_red: plain(red, 70, 30),
  }),
  // All of them travel with every form. As texts so alike they weigh next to nothing.
  ...folder(`${scenes}/inputNumber`, 180, { ...plusMinus, ...direction }, 'svg'),
  ...folder(`${scenes}/zhifayanshi_skill`, 364, {
    zhifayanshi_ic_beadsCombination_cyan: beadStyle(cyan),
    zhifayanshi_ic_beadsCombination_yellow: beadStyle(yellow),
    zhifayanshi_ic_beadsCombination_purple: beadStyle(violet),
    zhifayanshi_ic_beadsCombination_green: beadStyle(green),
  }),
  ...folder(`${scenes}/basic_skill`, 160, { basic_btn_stop: pause, basic_btn_play: play }),
  ...folder(scenes, 700, { lightBeam }),
]
