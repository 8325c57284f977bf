/*
 * Puts the functions that make and convert questions on the window, so that a test can call them
 * in a browser and look at the results.
 */
import { questionCovert } from '../../src/questions/converters/questionCovert'
import { drawQuestions } from '../../src/questions/formulas/drawQuestions'
import { rulesOf } from '../../src/questions/formulas/teachingOrders'
import { getExerciseQa } from '../../src/questions/generators/getExerciseQa'

/* The makers of questions, without a screen. */

const generators = { drawQuestions, getExerciseQa, questionCovert, rulesOf }
window.generators = generators

declare global {
  interface Window {
    generators: typeof generators
  }
}
