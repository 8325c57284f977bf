/*
 * Lists the pictures of the student scenes. Full grounds become JPEGs in a loop of their own,
 * everything else PNGs through folder(). Several files are called bg_card.png and are told apart
 * by their folders alone.
 */
import { card, titlePlate, woodenCard } from '../drawings/boards'
import { back, down, goldenLock, swap, up } from '../drawings/controls'
import { morning } from '../drawings/morning'
import { practiceMenu } from '../drawings/practiceMenu'
import { earned, notEarned, notPassed, passed } from '../drawings/stages'
import {
  autumn,
  evenfall,
  examination,
  pairs,
  spring,
  summer,
  sunrise,
} from '../drawings/studentGrounds'
import { challenge, games, homework, practice, settings } from '../drawings/studentMenu'
import { folder, type Picture } from './picture'

const scenes = 'src/scenes/student'

/**
 * These differ in name and drawing only, so width and quality are set once, below. folder() can't
 * take them, as it makes just PNG and SVG.
 */
const grounds = {
  bg_login: morning,
  bg_setting: evenfall,
  bg_spring: spring,
  bg_summer: summer,
  bg_autumn: autumn,
  bg_sz: sunrise,
  bg_yxllk: pairs,
  jianding_bg: examination,
}

/**
 * The numbers given to card and woodenCard belong to the drawing; the one before the record is the
 * width of the file in pixels, such as 2080 for card(1734, 986).
 */
export const student: Picture[] = [
  ...Object.entries(grounds).map(([name, content]) => ({
    file: `${scenes}/${name}.jpg`,
    width: 1920,
    content,
    quality: 84,
  })),
  ...folder(scenes, 120, { 'arrow-left-circle': back }),
  ...folder(`${scenes}/main`, 160, {
    myWork_ic: homework,
    oneLessonOnePractice_ic: challenge,
    abacusApplication_ic: practice,
    intellectGame_ic: games,
    set_ic: settings,
  }),
  ...folder(`${scenes}/OneLessonOnePractice`, 545, { OneLessonOnePractice_title_bg: titlePlate }),
  ...folder(`${scenes}/OneLessonOnePractice`, 144, {
    lock: goldenLock,
    tick_sel: passed,
    tick_nor: notPassed,
    star: earned,
    star_gray: notEarned,
  }),
  ...folder(`${scenes}/set`, 2080, { bg_card: card(1734, 986) }),
  ...folder(`${scenes}/twins`, 1922, { bg_card: card(1602, 780) }),
  ...folder(`${scenes}/sz`, 1922, { bg_card: woodenCard(1602, 940) }),
  ...folder(`${scenes}/multiDivisCalc`, 120, { replace: swap }),
  ...folder(`${scenes}/AbacusApplication`, 372, practiceMenu),
  ...folder(`${scenes}/zizhuchuti_skill`, 105, {
    zizhuchuti_btn_up: up,
    zizhuchuti_btn_down: down,
  }),
]
