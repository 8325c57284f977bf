/*
 * Pairs each practice with a finished card: its written name, the tones of its ground and the
 * picture standing on it. The cards are built once, when the module loads. Subjects are made for
 * the card's square of 200, and `answering` is first shifted and enlarged to suit it.
 */
import { move } from '../hand/light'
import { palette } from '../hand/palette'
import { answering } from './contestDay'
import {
  alarmClock,
  blackboard,
  book,
  certificate,
  hundred,
  pair,
  staircase,
  target,
  twoThoughts,
  weights,
} from './exercises'
import { practiceCard } from './practiceCard'
import { column, plusMinus, quarters, rowsOfBeads, sameNumber, timesDivided } from './sums'
import { trophy } from './trophy'

/**
 * There are more cards than tones, so tones repeat, but no two cards that follow each other in the
 * list share one.
 */
const { blue, cyan, green, lime, orange, pink, violet, yellow } = palette

/** By the names of their routes. */
export const practiceMenu = {
  ltjj: practiceCard('例题讲解', lime, blackboard),
  plminCalc: practiceCard('加减算', yellow, plusMinus),
  multiDivisCalc: practiceCard('乘除算', pink, timesDivided),
  levelSpecial: practiceCard('级别专项', violet, staircase),
  expertSpecial: practiceCard('能手专项', cyan, target),
  levelIdentify: practiceCard('等级鉴定', blue, certificate),
  expertIdentify: practiceCard('能手鉴定', violet, trophy.body),
  dsjj: practiceCard('定数加减', orange, sameNumber),
  dbz: practiceCard('打百子', lime, hundred),
  yxllk: practiceCard('影像连连看', cyan, pair),
  abacus: practiceCard('算盘', blue, move(-15, -13, answering, 1.15)),
  sz: practiceCard('时钟', yellow, alarmClock),
  twins: practiceCard('一脑双算', pink, twoThoughts),
  formulasV2: practiceCard('口诀训练', orange, book),
  plminusV2: practiceCard('加减综合', green, column),
  multidrillV2: practiceCard('乘算训练', yellow, rowsOfBeads),
  dividedrillV2: practiceCard('除算训练', violet, quarters),
  leveldrillV2: practiceCard('级别训练', cyan, weights),
}
