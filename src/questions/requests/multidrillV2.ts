/*
 * Translates the settings of the multiplication drill into bodies for the drill service and runs
 * such bodies as an exercise. Each builder reads one record of the settings, sends the whole
 * settings along as `params`, and names the request in `multidrillApis` by `apiName`. Two builders
 * share `placeMultipliApi`. Only `synthesisMultipli` checks its settings, and it throws before
 * there is a body.
 */
import type { ExerciseConfig } from '../types/exerciseConfig'
import { toNumbers } from './toNumbers'
import { multidrillApis } from './drillApis'
import type { MultidrillV2Params } from './multidrillV2Params'
import { countedIn, runDrill } from './runDrill'

/**
 * `fillValue` is sent even when `fill` is false; `isFill` tells whether it counts.
 */
export function jiujiuFormula(totalCount: number, params: MultidrillV2Params) {
  const { formulas, fill, fillTypes } = params.nineNineFormula
  return {
    apiParams: {
      params,
      formula: toNumbers(formulas),
      isFill: fill,
      fillValue: fillTypes,
      totalCount,
    },
    apiName: 'jiujiuFormulaApi',
  }
}

/**
 * The fields of both types go out together, and `questionType` tells which apply.
 */
export function dislocationAdd(totalCount: number, params: MultidrillV2Params) {
  const { formulas, type, strokes, oneProductDigit, oneProductStroke } = params.offsidePlus
  return {
    apiParams: {
      params,
      formula: toNumbers(formulas),
      questionType: type,
      questionCount: strokes,
      placeCount: oneProductDigit,
      penCount: oneProductStroke,
      totalCount,
    },
    apiName: 'dislocationAddApi',
  }
}

export function oneMultipliTwo(totalCount: number, params: MultidrillV2Params) {
  const { multiplier, carry } = params.oneDigitMultiTwoDigit
  return {
    apiParams: { params, formula: toNumbers(multiplier), carryType: carry, totalCount },
    apiName: 'oneMultipliTwoApi',
  }
}

/** "1位数乘" is type 1, "2位数乘" type 2. */
export function placeMultipli(placeType: number, totalCount: number, params: MultidrillV2Params) {
  // Any `placeType` but 1 reads `twoDigitMulti`, yet the number itself goes out unchanged. The
  // names cross over: the digits of the form's multiplicand become `multiplierCount`, and the
  // multiplier's values become `formula`.
  const { multiplier, multiplicand, multiplicandType, includeZeroNum } =
    placeType === 1 ? params.oneDigitMulti : params.twoDigitMulti
  return {
    apiParams: {
      params,
      formula: toNumbers(multiplier),
      multiplierCount: multiplicand,
      keepZero: multiplicandType,
      zeroCount: includeZeroNum,
      placeType,
      totalCount,
    },
    apiName: 'placeMultipliApi',
  }
}

/**
 * Much like the body of `onetick`, but with no `placeType`, and with `zeroCount` taken from the
 * multiplicand instead of the multiplier.
 */
export function behindMultipli(totalCount: number, params: MultidrillV2Params) {
  const { multiplicand, multiplier } = params.unitLastCarry
  return {
    apiParams: {
      params,
      formula: toNumbers(multiplier.value),
      multiplierCount: multiplicand.digits,
      keepZero: multiplicand.type,
      zeroCount: multiplicand.includeZeroNum,
      totalCount,
    },
    apiName: 'behindMultipliApi',
  }
}

/** "单积一口清" goes out as a "1位数乘". */
export function onetick(totalCount: number, params: MultidrillV2Params) {
  const { multiplicand, multiplier } = params.onetick
  return {
    apiParams: {
      params,
      formula: toNumbers(multiplier.value),
      multiplierCount: multiplicand.digits,
      keepZero: multiplicand.type,
      zeroCount: multiplier.includeZeroNum,
      placeType: 1,
      totalCount,
    },
    apiName: 'placeMultipliApi',
  }
}

type Synthesis = MultidrillV2Params['multiSynthesis']

/** Why the settings of "乘算综合" can't be met; the first reason counts. */
function refusal({ multiplicand, multiplier, answerRetain }: Synthesis) {
  // `places` counts the digits on both sides of the decimal point, and `type` 1 means that the
  // factor contains zeros.
  const factors = [multiplicand, multiplier].map(({ digits, frac, type }, index) => ({
    name: `乘算${index + 1}`,
    places: digits + frac,
    isOneAndOne: digits === 1 && frac === 1,
    hasZeros: type === 1,
  }))
  // Order matters: a factor of 0 places that should contain zeros breaks two rules, and the
  // missing digits are to be named first. One digit with one decimal makes 2 places, which passes
  // the rule for zeros and needs the separate `isOneAndOne`. Rules that hold leave false, so
  // without any breach `find` returns undefined.
  const reasons = [
    ...factors.map(({ name, places }) => places === 0 && `${name}和小数位数不能同时为0`),
    ...factors.map(({ name, places }) => places > 12 && `${name}和小数总位数小于等于12`),
    ...factors.flatMap(({ name, places, isOneAndOne, hasZeros }) => [
      hasZeros && places < 2 && `含“0”必须要${name}和小数总位数大于等于2`,
      hasZeros && isOneAndOne && `${name}和小数都为1时不能含0`,
    ]),
    answerRetain > 4 && '答案保留最大4位',
  ]
  return reasons.find((reason) => reason !== false)
}

/**
 * `zeroCount` is 1 whatever the `type`; this form has no setting for it.
 */
const toFactor = ({ digits, frac, type }: Synthesis['multiplier']) => ({
  numberCount: digits,
  decimalCount: frac,
  keepZero: type,
  zeroCount: 1,
})

export function synthesisMultipli(totalCount: number, params: MultidrillV2Params) {
  const { multiplicand, multiplier, answerRetain, alternate } = params.multiSynthesis
  // Checked first, so refused settings never become a body. The caller gets the reason as the
  // message of the error.
  const reason = refusal(params.multiSynthesis)
  if (reason) throw new Error(reason)
  return {
    apiParams: {
      params,
      // The generator calls the first factor of a product its multiplier, the form its multiplicand.
      multiplierConfig: toFactor(multiplicand),
      multiplicandConfig: toFactor(multiplier),
      answerDecimalCount: answerRetain,
      isInterchange: alternate,
      totalCount,
    },
    apiName: 'synthesisMultipliApi',
  }
}

/**
 * `totalCount` must match the count field of the builders above.
 */
export const getMultidrillV2Qa = (config: ExerciseConfig) =>
  runDrill(config, { title: '乘算训练', apis: multidrillApis, ...countedIn('totalCount') })
