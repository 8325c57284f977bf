import type { ExerciseConfig } from '../types/exerciseConfig'
import { newQa, type Qa } from '../types/qa'
import type { DeviceSource } from '../types/sources'
import { genFormulas } from '../formulas/formulaExercise'
import { ownEntry } from '@/utils/ownEntry'
import { genBasicQa } from './basic'
import { genDbzQa, genDsjjQa } from './chains'
import { genqFn } from './divis'
import { madeSet, type MadeQuestion } from './madeSet'
import { newGenqFn } from './multi'
import { New2022Plmin } from './plmin/new2022Plmin'
import { NewPlmin } from './plmin/newPlmin'
import { genQGroup } from '../levels/levelPapers'
import { genTwinsQa } from './twinSums'
import { makeEach } from './untilFound'

/** A question set in the making. */
export interface Exercise extends Qa {
  exerciseMode: string
  /** The calculation, in the modes that offer several. */
  exerciseSubMode: string
  /** What the generator reads. It may change from question to question. */
  exerciseParams?: unknown
  exerciseQuantity?: number
  displayParams?: ExerciseConfig
}

/** Gives the lists that change. */
type Generator = (exercise: Exercise) => Partial<Qa>

const wholeSet =
  <Params>(generate: (params: Params, count?: number) => Partial<Qa>): Generator =>
  ({ exerciseParams, exerciseQuantity }) =>
    generate(exerciseParams as Params, exerciseQuantity)

/** Questions made one by one join those that are there. One without rows is left out. */
const oneByOne =
  <Params>(make: (params: Params) => MadeQuestion): Generator =>
  ({ exerciseParams, exerciseQuantity = 0, questions, answers }) => {
    const made = makeEach(exerciseQuantity, () => make(exerciseParams as Params))
    const added = madeSet(made.filter(({ q }) => q.length > 0))
    return {
      questions: [...questions, ...added.questions],
      answers: [...answers, ...added.answers],
    }
  }

function find(table: Record<string, Generator>, name: string): Generator {
  const generator = ownEntry(table, name)
  if (!generator) throw new Error('无效参数')
  return generator
}

const calculations: Record<string, Generator> = {
  plmin: wholeSet(NewPlmin),
  plmin2: wholeSet(New2022Plmin),
  multi: oneByOne(newGenqFn),
  divis: oneByOne(genqFn),
}
const calculate: Generator = (exercise) => find(calculations, exercise.exerciseSubMode)(exercise)

const generators: Record<DeviceSource, Generator> = {
  settopic: calculate,
  drawbead: calculate,
  formulas: wholeSet(genFormulas),
  leveldrill: wholeSet(genQGroup),
  expertdrill: wholeSet(genQGroup),
  basic: wholeSet(genBasicQa),
  dbz: oneByOne(genDbzQa),
  dsjj: oneByOne(genDsjjQa),
  twins: wholeSet(genTwinsQa),
}

/** Makes the questions of an exercise and keeps them with what they are made from. */
export function createExerciseHelperFromParams(params: Partial<Exercise>) {
  const exercise: Exercise = { exerciseMode: '', exerciseSubMode: '', ...newQa(), ...params }

  const checklength = () =>
    [exercise.answers, exercise.userAnswers].every(
      ({ length }) => length === exercise.questions.length,
    )

  return {
    exercise,
    checklength,
    genQA() {
      Object.assign(exercise, find(generators, exercise.exerciseMode)(exercise))
    },
    /** The questions with their answers, once all are answered. */
    qalist() {
      if (!checklength()) throw new Error('题目和答案长度不一致')
      return exercise.questions.map((question, index) => ({
        question,
        answer: exercise.answers[index],
        userAnswer: exercise.userAnswers[index],
      }))
    },
  }
}
