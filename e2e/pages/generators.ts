import { questionCovert } from '@/utils/exercise/questionCovert'
import { drawQuestions } from '@/utils/formulas/drawQuestions'
import { rulesOf } from '@/utils/formulas/formulasConfig2'
import { getExerciseQa } from '@/utils/generators/getExerciseQa'

/* The makers of questions, without a screen. */

const generators = { drawQuestions, getExerciseQa, questionCovert, rulesOf }
window.generators = generators

declare global {
  interface Window {
    generators: typeof generators
  }
}
