/*
 * Turns a table of practice modes, each with a question and an answer, into the options that start
 * an exercise. Each entry becomes one exercise with a single question, and the settings in the
 * table go over the common ones.
 */
import type { CalcOptions } from '../../src/questions/types/calcOptions'
import type { ExerciseConfig } from '../../src/questions/types/exerciseConfig'

/**
 * 98765432 - 87654321 is 11111111, and with 76543210 added it makes 87654321.
 */
const [SUM, TOTAL] = ['98765432 -87654321 76543210', '87654321']
const shown = { duration: 0.5, intervalDuration: 0.5, bType: 'kd' }
const still = { rollupdirect: 'default', columnRow: 'column' }

/** Every practice mode with a long question, its rows parted by blanks, and what is typed. */
const questions: [Partial<ExerciseConfig>, question: string, answer: string][] = [
  [{ calcType: 'lightningcal', options: { stayduration: 0.5, duration: 0.5 } }, SUM, TOTAL],
  [{ calcType: 'timer', options: { duration: 0.5 } }, '9876543210', '9876543210'],
  [{ calcType: 'kanzhuxieshu', options: { duration: 1, graph: 'cherry' } }, '98765432', '98765432'],
  [{ calcType: 'watchheartcal', options: still }, SUM, TOTAL],
  [{ calcType: 'marathon', exerciseMode: 'multidrill' }, '98765 x4321', '426763565'],
  [{ calcType: 'watchbeadcal', exerciseMode: 'dividedrill' }, '987654 ÷321', '3076.8'],
  [{ calcType: 'dbz', options: shown }, SUM, TOTAL],
  [{ calcType: 'dsjj', options: shown }, SUM, TOTAL],
  [{ calcType: 'twins', options: { speed: 0.5 } }, SUM, TOTAL],
  [{ calcType: 'listenheartcal', options: { speechspeed: 4, duration: 0.5 } }, '987 -876', '111'],
  [{ calcType: 'tingshuxieshu', options: { speed: 4 } }, '98765', '98765'],
  [{ calcType: 'tingshubozhu', options: { speed: 4, duration: 1 } }, '98765', ''],
  [{ calcType: 'drawbead' }, '12 34', ''],
]

export const exercises = questions.map(([config, question, answer]) => {
  // Blanks part the rows, so '98765 x4321' is one question of two rows: ['98765', 'x4321'].
  const qa = { questions: [question.split(' ')], answers: [answer], userAnswers: [] }
  const isPair = config.calcType === 'twins'
  // Twins shows two sums, so it gets the same question twice; the other modes get empty lists.
  const { questions, answers } = isPair ? qa : { questions: [], answers: [] }
  // config is spread last, so 'multidrill' replaces 'settopic' where a mode brings its own.
  return {
    title: '练习',
    data: { exerciseMode: 'settopic', gameType: 'emigrated', lifeNumbers: 3, ...config },
    qa: { ...qa, questions1: questions, answers1: answers, userAnswers1: [] },
  } as CalcOptions
})
