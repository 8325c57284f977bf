/*
 * Translates the settings of the division drill into bodies for the drill service and runs such
 * bodies as an exercise. Each builder takes a count and the whole settings, reads the one record
 * for its kind of question, and returns `apiParams` together with the `apiName` under which
 * `dividedrillApis` holds the request. The settings go along whole as `params`, beside the fields
 * in the service's own naming. `getDividedrillV2Qa` works from a config that already holds such a
 * body, and `convert` adjusts the questions that come back.
 */
import { numberToFormat } from '@/utils/numberText'
import type { ItemConverter } from '../converters/item'
import { BLANK } from '../converters/operation'
import { questionsOf } from '../converters/questionsOf'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { toNumbers } from './toNumbers'
import type { DividedrillV2Params, TwoWays } from './dividedrillV2Params'
import { dividedrillApis } from './drillApis'
import { countedIn, runDrill } from './runDrill'

/** The generator takes choices as flags. */
const flag = (isChosen: boolean) => (isChosen ? 1 : 0)

/**
 * `kind` picks the settings record and `apiName` the request; the body has the same shape for both
 * kinds.
 */
const fillIn = (apiName: string, kind: 'nineNineFill' | 'remainderFill') => {
  return (question_count: number, params: DividedrillV2Params) => ({
    apiParams: {
      params,
      counting_options: toNumbers(params[kind].formulas),
      filling_options: params[kind].fill,
      question_count,
    },
    apiName,
  })
}

export const jiujiuFillGap = fillIn('jiujiuFillGapApi', 'nineNineFill')
export const fillInRemainder = fillIn('fillInRemainderApi', 'remainderFill')

/**
 * Both lists become flags, so nothing is left out of `options`: a `type1` of only "big" goes out
 * as `big: 1, small: 0`. Empty lists aren't refused here and give five zeros.
 */
export function appraiser(question_count: number, params: DividedrillV2Params) {
  const { dividend, divisor, type1, type2 } = params.guessfisrtquotient
  return {
    apiParams: {
      params,
      bcs_count: dividend,
      cs_count: divisor,
      options: {
        big: flag(type1.includes('big')),
        small: flag(type1.includes('small')),
        csgs: flag(type2.includes('csgs')),
        csgs_1: flag(type2.includes('csgs1')),
        csgs_2: flag(type2.includes('csgs2')),
      },
      question_count,
    },
    apiName: 'appraiserApi',
  }
}

/**
 * `line_count` has two sources: `strokes` for type 1, `cStrokes` for any other. `cs_count` and
 * `cs_list` are both sent whatever the type, and `model` tells which applies.
 */
export function dislocationMinus(question_count: number, params: DividedrillV2Params) {
  const { type, strokes, cStrokes, cDigit, formulas } = params.offsideMinus
  return {
    apiParams: {
      params,
      model: type,
      line_count: type === 1 ? strokes : cStrokes,
      cs_count: cDigit,
      cs_list: toNumbers(formulas),
      question_count,
    },
    apiName: 'dislocationMinusApi',
  }
}

/** What both ways have in common, the chosen way's divisor, and its cases as flags. */
function twoWays<Divisor>({ mode, diy1, diy2 }: TwoWays<Divisor>) {
  // Any mode but 1 takes `diy2`. The dividend still comes from `diy1` and the quotient from `diy2`
  // in both modes: long division with a dividend of 4 and a quotient of 2 sends both numbers, and
  // `model` tells them apart. `type2` is a single choice, so at most one of its three flags is 1,
  // while `type1` can set both of its own.
  const { divisor, type1, type2 } = mode === 1 ? diy1 : diy2
  return {
    common: {
      model: mode,
      bcs_count: diy1.dividend,
      options: {
        big: flag(type1.includes('big')),
        small: flag(type1.includes('small')),
        zero: flag(type2 === 'zero'),
        no_zero: flag(type2 === 'noZero'),
        random: flag(type2 === 'random'),
      },
    },
    divisor,
    quotient: diy2.quotient,
  }
}

/**
 * The divisor is a list of digits here, hence `cs_list`; the long divisions send a number as
 * `cs_count`. The quotient's field also differs: `quotient` here, `quotient_count` there.
 */
export function oneDigitDivision(question_count: number, params: DividedrillV2Params) {
  const { common, divisor, quotient } = twoWays(params.oneDigitDivide)
  return {
    apiParams: { params, ...common, cs_list: toNumbers(divisor), quotient, question_count },
    apiName: 'oneDigitDivisionApi',
  }
}

const longDivision = (apiName: string, kind: 'multidigitDivide' | 'remainderDivide') => {
  return (question_count: number, params: DividedrillV2Params) => {
    const { common, divisor, quotient } = twoWays(params[kind])
    return {
      apiParams: {
        params,
        ...common,
        cs_count: divisor,
        quotient_count: quotient,
        question_count,
      },
      apiName,
    }
  }
}

export const multiDigitDivision = longDivision('multiDigitDivisionApi', 'multidigitDivide')
export const remainderDivision = longDivision('remainderDivisionApi', 'remainderDivide')

/**
 * With mode 2, a quotient of 2 and a divisor of 1, the body has `bcs_count: 1`, `cs_count: 1` and
 * `quotient_count: 2`. `single_choice` is read from `diy1` in both modes, since `diy2` has no
 * `type`.
 */
export function divisionQuestions(question_count: number, params: DividedrillV2Params) {
  const { mode, diy1, diy2 } = params.divideSynthesis
  const isFirstWay = mode === 1
  const { divisor, divisorFrac } = isFirstWay ? diy1 : diy2
  return {
    apiParams: {
      params,
      model: mode,
      // With the quotient set, the generator expects 1 here and 0 in the other unused fields.
      bcs_count: isFirstWay ? diy1.dividend : 1,
      cs_count: divisor,
      quotient_count: isFirstWay ? 0 : diy2.quotient,
      dividend_decimal: isFirstWay ? diy1.dividendFrac : 0,
      divisor_decimal: divisorFrac,
      quotient_decimal: isFirstWay ? 0 : diy2.quotientFrac,
      answer_decimal: isFirstWay ? diy1.answerRetain : 0,
      single_choice: {
        cj: flag(diy1.type === 'cj'),
        cbj: flag(diy1.type === 'cbj'),
        zc: flag(diy1.type === 'zc'),
      },
      question_count,
    },
    apiName: 'divisionQuestionsApi',
  }
}

/**
 * Where the working is left for a remainder, the line says so: "59÷7=" would ask for the quotient.
 * Contests keep the short line.
 */
const convert: ItemConverter<never> = (item, config) => {
  // `info.format` is lengthened in place, so converting the same `info` twice would add the ending
  // twice. With a `tt` of 8, "59÷7=" gets "8......" and the blank. Questions without `info` stay
  // as they are.
  const made = questionsOf(item, config)
  for (const { info } of made) {
    if (!info?.isDislocation || !info.fillCol.f) continue
    info.format += `${numberToFormat(info.fillCol.tt)}......${BLANK}`
  }
  return made
}

/**
 * The name given to `countedIn` must be the field in which the builders above put their count.
 */
export const getDividedrillV2Qa = (config: ExerciseConfig) =>
  runDrill(config, {
    title: '除算训练',
    apis: dividedrillApis,
    convert,
    ...countedIn('question_count'),
  })
