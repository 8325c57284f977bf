import type { DrillTask, DrillTaskMode, OralTask } from '../../src/api/schoolTypes'
import { initDivisDIY1, initPlminParams } from '../../src/questions/generators/freshParams'
import { getExerciseQa } from '../../src/questions/generators/getExerciseQa'
import type { PlminCfg } from '../../src/questions/generators/plmin/plminCfg'
import type { SavedExercise } from '../../src/questions/savedExercise'
import { getExerciseTitle } from '../../src/questions/types/exerciseTitle'
import { newQa } from '../../src/questions/types/qa'

/** The tab on which a task was made, and what it set there. */
export interface TaskSettings {
  mode: DrillTaskMode
  data: SavedExercise
}

const common = { gameType: 'practice', duration: 2, lifeNumbers: 3 } as const

/** The settings of the modes that show a calculation. */
const displays = {
  watchheartcal: {
    imagestrokes: 0,
    rollupdirect: 'default',
    columnRow: 'row',
    rollupduration: 5,
    answerduration: 2,
    showanswer: false,
  },
  lightningcal: {
    showImage: false,
    columnRow: 'row',
    imagestrokes: 0,
    twins: false,
    rollupduration: 1,
    stayduration: 1,
    duration: 1.5,
    disturb: 'none',
    answerduration: 1,
    showanswer: false,
  },
  watchbeadcal: { columnRow: 'row' },
}

const whole = (digits: number) => ({ digits, frac: '0' })

const sumsOf = (mode: PlminCfg['mode'], digits: PlminCfg['digits']) => ({
  calc: '加减算' as const,
  plmin: { ...initPlminParams(), mode, digits: { ...initPlminParams().digits, ...digits } },
})

/** Sums of so many rows with two digits. */
export const sums = (
  rows: number,
  calcType: keyof typeof displays = 'watchheartcal',
  options = {},
): TaskSettings => ({
  mode: 'zzct',
  data: {
    ...common,
    exerciseMode: 'settopic',
    calcType,
    numberOfQuestion: 5,
    options: { ...displays[calcType], ...options },
    params: sumsOf('plmin', { digit1: 1, digit2: rows - 1 }),
  },
})

export const twoAtOnce = (rows: number) => sums(rows, 'lightningcal', { twins: true })

export const products = (digits: number): TaskSettings => ({
  mode: 'zzct',
  data: {
    ...common,
    exerciseMode: 'settopic',
    calcType: 'watchbeadcal',
    numberOfQuestion: 5,
    options: displays.watchbeadcal,
    params: {
      calc: '乘算',
      multi: {
        mode: 'diy',
        diy: { multiplicand: whole(digits), multiplier: whole(1), isMultiSwitch: false },
      },
    },
  },
})

export const quotientsWithRemainder = (): TaskSettings => ({
  mode: 'zzct',
  data: {
    ...common,
    exerciseMode: 'settopic',
    calcType: 'watchheartcal',
    numberOfQuestion: 5,
    options: displays.watchheartcal,
    params: {
      calc: '除算',
      divis: {
        mode: 'diy1',
        diy1: {
          ...initDivisDIY1(),
          dividend: whole(2),
          divisor: whole(1),
          quotient: 'indivisible',
          visibleType: 'rem',
        },
      },
    },
  },
})

export const drawnBeads = (): TaskSettings => ({
  mode: 'drawbead',
  data: {
    ...common,
    exerciseMode: 'drawbead',
    calcType: 'drawbead',
    numberOfQuestion: 3,
    options: { duration: 0 },
    params: sumsOf('plus', { digit1: 1, digit2: 2 }),
  },
})

export const numbersToWrite = (digits: number): TaskSettings => ({
  mode: 'basic',
  data: {
    ...common,
    exerciseMode: 'basic',
    calcType: 'timer',
    numberOfQuestion: 5,
    options: { min: digits, max: digits, duration: 2, speed: 1, isDisturb: false, answer: false },
  },
})

export const sameNumber = (destiny: number): TaskSettings => ({
  mode: 'dsjj',
  data: {
    ...common,
    exerciseMode: 'dsjj',
    calcType: 'dsjj',
    numberOfQuestion: 1,
    options: {
      bType: 'kd',
      plminus: 'plus',
      plus: { destiny, count: 10, startNumber: 0 },
      minus: { destiny, count: 10, startNumber: destiny * 10 },
      speed: 'middle',
      duration: 1,
      intervalDuration: 0.2,
    },
  },
})

export const hundredBeads = (end: number): TaskSettings => ({
  mode: 'dbz',
  data: {
    ...common,
    exerciseMode: 'dbz',
    calcType: 'dbz',
    numberOfQuestion: 1,
    options: {
      bType: 'kd',
      nType: 'sbz',
      plminus: 'plus',
      plus: { start: 1, end, basics: 0 },
      minus: { start: 1, end, basics: 5050 },
      speed: 'middle',
      duration: 1,
      intervalDuration: 0.2,
    },
  },
})

export const levelTraining = (level: number, ...spacial: string[]): TaskSettings => ({
  mode: 'jbct',
  data: {
    ...common,
    exerciseMode: 'leveldrill',
    calcType: 'watchbeadcal',
    numberOfQuestion: 10,
    options: displays.watchbeadcal,
    params: { standard: '珠心算等级鉴定(2020)', mode: '级别专项', level, spacial },
  },
})

const abacusConfig = {
  abacusFinger: '1',
  abacusStyle: 'blue',
  abacusSpeed: 'middle',
  abacusMulti: 'frontMulti',
}

/** The task as the publishing screen hands it over: named, and with its questions. */
export const asTask = ({ mode, data }: TaskSettings): DrillTask => ({
  title: getExerciseTitle(data),
  mode,
  data: { ...data, abacusConfig },
  status: 'normal',
  exercise: getExerciseQa(data),
})

export const oralTask = (text: string): OralTask => ({
  title: '口述作业',
  mode: 'kszy',
  data: { options: { text } },
  status: 'normal',
  exercise: newQa(),
})
